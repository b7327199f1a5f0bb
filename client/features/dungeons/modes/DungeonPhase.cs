namespace Kestrune.GamePlay;

/// <summary>Where a dungeon's fight stands.</summary>
public enum DungeonPhase
{
    WaitStart,
    Battle,
    Win,
    Lose,

    /// <summary>The zombie's result is on the screen.</summary>
    Reward,
}
