namespace Kestrune.Client;

/// <summary>The phases of a league fight.</summary>
public enum LeagueStage
{
    WaitStart,  // before each wave
    Battle,
    Lose,
    Win,
    Reward,     // the report is on its way
    Escape,
}
