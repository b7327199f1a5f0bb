namespace Kestrune.Server;

/// <summary>What a server did at its start about a store that was damaged or gone.</summary>
/// <param name="SetAside">Where the damaged file lies now; none when there was no file.</param>
/// <param name="CopyTime">When the copy was made that play goes on from; none when there was no sound one.</param>
public sealed record StoreRepair(string? SetAside, DateTime? CopyTime)
{
    public override string ToString() =>
        (SetAside == null ? "was missing" : $"was damaged and is now {SetAside}") +
        (CopyTime == null
            ? "; there is no sound copy, so all begin anew"
            : $"; play goes on from the copy of {CopyTime:yyyy-MM-dd HH:mm}");
}
