namespace Kestrune.Tests.Whole;

/// <summary>What can befall a player at any moment.</summary>
public enum Upheaval
{
    /// <summary>The link breaks, and the session is resumed.</summary>
    Cut,

    NewDay,
    NewWeek,

    /// <summary>So many days that the league's season, the pass and the diary are over.</summary>
    NewSeason,

    /// <summary>The link stays away until the server has given the session up; he logs in again.</summary>
    LongCut,

    /// <summary>The program ends without a word and is started again.</summary>
    Kill,

    /// <summary>The server ends and starts again from its files, while the client runs on.</summary>
    ServerRestart,
}
