namespace Kestrune.Server;

/// <summary>What a server did at its start about a store that was damaged or gone.</summary>
/// <param name="SetAside">Where the damaged state lies now; none when there was no file.</param>
/// <param name="CopyTime">When the copy was made that play goes on from; none when there was no sound one.</param>
/// <param name="KeepsOthers">Only some players were damaged. Without a copy they go on with what can be read.</param>
public sealed record StoreRepair(string? SetAside, DateTime? CopyTime, bool KeepsOthers = false)
{
    public override string ToString() =>
        (SetAside == null ? "was missing" : $"was damaged{(KeepsOthers ? " in parts" : "")} and is now {SetAside}") + (CopyTime, KeepsOthers) switch
        {
            ({ } time, false) => $"; play goes on from the copy of {time:yyyy-MM-dd HH:mm}",
            ({ } time, true) => $"; those players go on from the copy of {time:yyyy-MM-dd HH:mm}",
            (null, false) => "; there is no sound copy, so all begin anew",
            _ => "; there is no sound copy of them, so they go on with what can be read",
        };
}
