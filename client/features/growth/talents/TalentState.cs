namespace Kestrune.Client;

/// <summary>How far the player is with a node of a talent tree.</summary>
public enum TalentState
{
    Locked,
    Open,
    Learning,
    Mastered,
}
