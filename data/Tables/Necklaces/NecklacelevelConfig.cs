/*
 * Gives the attack and health bonus of a necklace, which depends on its grade and level and not on
 * its item id.
 */
using MessagePack;

namespace Kestrune.Data;

/// <summary>Bonus of a necklace.</summary>
[MessagePackObject(true)]
public sealed class NecklacelevelConfig : IConfig
{
    public int TypeId;      // 300000 + LevelKey.Of(grade, level)
    [RefersTo<GradeConfig>] public int grade;
    public int level;       // level and strengthening together
    public int atkPercent;  // per 10000
    public int hpPercent;   // per 10000

    public int GetKey() => TypeId;
}

public sealed class NecklacelevelConfigTable : BaseConfigTable<NecklacelevelConfigTable, NecklacelevelConfig>
{
    /// <summary>
    /// AttrKey1 names the attribute that GetAttrVal1 returns, AttrKey2 that of GetAttrVal2; keep
    /// the pairs together.
    /// </summary>
    public const int AttrKey1 = AttrId.AtkPercent, AttrKey2 = AttrId.HpPercent;

    public static int GetKey(int grade, int level) => 300000 + LevelKey.Of(grade, level);

    /// <summary>
    /// The level here is the sum of level and strengthening, so callers add the two first.
    /// </summary>
    public NecklacelevelConfig? GetConfigByLevel(int grade, int level) => Find(GetKey(grade, level));
    public int GetAttrVal1(int grade, int level) => GetConfigByLevel(grade, level)?.atkPercent ?? 0;
    public int GetAttrVal2(int grade, int level) => GetConfigByLevel(grade, level)?.hpPercent ?? 0;
}
