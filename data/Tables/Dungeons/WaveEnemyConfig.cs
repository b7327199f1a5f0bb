namespace Kestrune.Data;

/// <summary>An enemy of a dungeon that is fought in waves.</summary>
public abstract class WaveEnemyConfig : IConfig
{
    public int TypeId;
    public int EnemyType;  // 1 common, else a boss
    public string HP;
    public string Attack;
    public int AtkSpeed;   // attacks a second, times 10000
    public int MoveSpeed;  // steps of the world a second, times 10000; the rear ranks are slower (Formation)
    [RefersTo<EnemyConfig>] public List<int> EnemyRescId;  // one of these looks
    public int Scale;      // percent

    public int GetKey() => TypeId;
}
