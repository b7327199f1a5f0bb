namespace Kestrune.GamePlay;

/// <summary>Decides once a step where a unit walks and whom it attacks.</summary>
public abstract class AIComponent
{
    public abstract void Simulate();

    protected static HeroEntity? Hero => GameRules.player?.heroEntity;

    /// <summary>Walks or stands with the hero; a blow under way is not disturbed.</summary>
    protected static void PlayOnce(Combat unit, string animation)
    {
        if (!unit.IsPlayingAnimation(animation)) unit.PlayAnimation(animation, 1);
    }
}
