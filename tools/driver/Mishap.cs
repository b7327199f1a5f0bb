namespace Kestrune.Driver;

/// <summary>How a request can fail though nothing is wrong with it.</summary>
public enum Mishap
{
    /// <summary>The server can store nothing of it.</summary>
    FullDisk,

    /// <summary>It goes down with the link.</summary>
    LostLink,

    /// <summary>It is done, but the answer goes down with the link.</summary>
    LostAnswer,
}
