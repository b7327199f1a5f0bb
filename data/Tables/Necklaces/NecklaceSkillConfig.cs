/*
 * Tells which skill a necklace boosts at a given level and by how much. The lookups share one key
 * made of item id and level, and a missing row reads as skill 0 and bonus 0.
 */
using MessagePack;

namespace Kestrune.Data;

/// <summary>The skill that a necklace boosts.</summary>
[MessagePackObject(true)]
public sealed class NecklaceSkillConfig : IConfig
{
    public int TypeId;            // necklace and three digits of level
    [RefersTo<ItemConfig>] public int necklaceItemId;
    public int level;
    [RefersTo<SkillDetailConfig>] public int skill;
    /// <summary>
    /// 1500 adds 15 percent.
    /// </summary>
    public int skillDamageBonus;  // per 10000

    public int GetKey() => TypeId;
}

public sealed class NecklaceSkillConfigTable : BaseConfigTable<NecklaceSkillConfigTable, NecklaceSkillConfig>
{
    public static int GetKey(int itemId, int level) => LevelKey.Of(itemId, level);

    public NecklaceSkillConfig? GetConfigByLevel(int itemId, int level) => Find(GetKey(itemId, level));
    public int GetSkillId(int itemId, int level) => GetConfigByLevel(itemId, level)?.skill ?? 0;
    public int GetSkillDamage(int itemId, int level) => GetConfigByLevel(itemId, level)?.skillDamageBonus ?? 0;
}
