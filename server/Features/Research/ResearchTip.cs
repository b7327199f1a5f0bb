namespace Kestrune.Server;

/// <summary>The refusals that only the rules of the research have.</summary>
internal enum ResearchTip
{
    Busy = 51001,
    FathersFirst = 51002,
    NotRunning = 51003,
}
