using System.Numerics;
using MessagePack;

namespace Kestrune.Data;

/// <summary>The zombie boss at a level.</summary>
[MessagePackObject(true)]
public sealed class ZombieBossConfig : IConfig
{
    [RefersTo<ZombieStageConfig>(DropDigits = 3)] public int TypeId;  // stage id and three digits of level
    public int level;
    public string Hp;
    public string atk;
    public int aspeed;                 // attacks a second, times 10000
    public List<string>? traitPoint;   // "item_count": what a fight that ends on this level pays
    public List<string>? otherReward;  // the same

    public int GetKey() => TypeId;

    public string? FindFault() => BigInteger.TryParse(Hp, out BigInteger hp) && hp > 0 ? null : "needs an Hp of at least 1";
}

public sealed class ZombieBossConfigTable : BaseConfigTable<ZombieBossConfigTable, ZombieBossConfig>;
