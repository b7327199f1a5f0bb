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
    public int skillDamageBonus;  // per 10000

    public int GetKey() => TypeId;
}

public sealed class NecklaceSkillConfigTable : BaseConfigTable<NecklaceSkillConfigTable, NecklaceSkillConfig>;
