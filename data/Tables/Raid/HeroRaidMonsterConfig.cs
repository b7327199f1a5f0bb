using MessagePack;

namespace Kestrune.Data;

/// <summary>Enemies of the hero raid.</summary>
[MessagePackObject(true)]
public sealed class HeroRaidMonsterConfig : IConfig
{
    public int TypeId;
    public int EnemyType;  // 1 common, else a boss
    public int AtkSpeed;   // attacks a second, times 10000
    public int MoveSpeed;  // steps of the world a second, times 10000; the rear ranks are slower (Formation)
    [RefersTo<EnemyConfig>] public List<int> EnemyRescId;  // one of these looks
    public int Scale;      // percent

    public int GetKey() => TypeId;

    public string? FindFault() => EnemyRescId is { Count: > 0 } ? null : "needs an EnemyRescId";
}

public sealed class HeroRaidMonsterConfigTable : BaseConfigTable<HeroRaidMonsterConfigTable, HeroRaidMonsterConfig>;
