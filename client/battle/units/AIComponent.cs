namespace Kestrune.GamePlay;

/// <summary>Decides once a step where a unit walks and whom it attacks.</summary>
public abstract class AIComponent(AITypes type)
{
    public AITypes aiType => type;

    public abstract void Simulate();

    protected static HeroEntity? Hero => GameRules.player?.heroEntity;
}
