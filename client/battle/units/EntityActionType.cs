/*
 * Shared names for callers of PlayAnimation; EscortAI also tests them with IsPlayingAnimation, so
 * that a running animation is not started again.
 */
namespace Kestrune.GamePlay;

/// <summary>The animations that every unit's model has.</summary>
public static class EntityActionType
{
    public const string Idle = "idle";
    public const string Attack = "attack";
    public const string Behit = "behit";
    public const string Walk = "walk";
    public const string Death = "death";
    public const string MoveAttack = "walkattack";
    public const string Birth = "birth";
}
