namespace Kestrune.Data;

/// <summary>Where a player stands in the league's season.</summary>
public enum SeasonProgress
{
    Over = -1,  // its result waits to be collected
    NotSignedUp = 0,
    Running = 1,
}
