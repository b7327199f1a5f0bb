namespace Kestrune.Data;

/// <summary>How a league fight ended.</summary>
public enum LeagueOutcome
{
    Win = 1,
    Loss = 2,
    Escape = 3,
}
