namespace Kestrune.Server;

/// <summary>What was wrong with a store.</summary>
public enum StoreDamage
{
    /// <summary>The file, or it was gone.</summary>
    File,

    /// <summary>The file, and parts of its copy, too.</summary>
    FileAndCopy,

    /// <summary>Some players. The others keep all.</summary>
    Players,

    /// <summary>The journal of a program that was killed: its last saves are lost.</summary>
    Journal,
}

/// <summary>What a server did at its start about a store that was damaged or gone.</summary>
/// <param name="SetAside">Where the damaged state lies now; none when there was no file.</param>
/// <param name="CopyTime">When the copy was made that play goes on from; none when there was no sound one.</param>
public sealed record StoreRepair(string? SetAside, DateTime? CopyTime, StoreDamage Damage = StoreDamage.File)
{
    public override string ToString() => Damage == StoreDamage.Journal ? "has a damaged journal; the last saves are lost"
        : (SetAside == null ? "was missing" : $"was damaged{(Damage == StoreDamage.Players ? " in parts" : "")} and is now {SetAside}") +
            (CopyTime, Damage) switch
            {
                ({ } time, StoreDamage.File) => $"; play goes on from the copy of {time:yyyy-MM-dd HH:mm}",
                ({ } time, StoreDamage.Players) => $"; those players go on from the copy of {time:yyyy-MM-dd HH:mm}",
                ({ } time, _) => $"; play goes on from what can be read of the copy of {time:yyyy-MM-dd HH:mm}",
                (null, StoreDamage.File) => "; there is no sound copy, so all begin anew",
                _ => "; there is no sound copy of them, so they go on with what can be read",
            };
}
