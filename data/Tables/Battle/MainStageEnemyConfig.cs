using MessagePack;

namespace Kestrune.Data;

/// <summary>The numbers of the campaign's enemies.</summary>
[MessagePackObject(true)]
public sealed class MainStageEnemyConfig : IConfig
{
    public int TypeId;         // stage and one digit of kind, 1 for its common enemy
    public int EnemyId;
    public int EnemyType;      // 1 common, else a boss
    public string HP;
    public string Attack;
    public int AtkSpeed;       // attacks a second, times 10000
    public int MoveSpeed;      // steps of the world a second, times 10000; the rear ranks are slower (Formation)
    public string GoldAbtain;  // coins the kill is worth
    [RefersTo<EnemyConfig>] public List<int> EnemyRescId;  // one of these looks
    public int Scale;          // percent

    public int GetKey() => TypeId;
}

public sealed class MainStageEnemyConfigTable : BaseConfigTable<MainStageEnemyConfigTable, MainStageEnemyConfig>;
