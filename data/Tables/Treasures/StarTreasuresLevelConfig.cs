using MessagePack;

namespace Kestrune.Data;

/// <summary>A treasure at a level.</summary>
[MessagePackObject(true)]
public sealed class StarTreasuresLevelConfig : IConfig
{
    public int TypeId;      // treasure and three digits of level
    [RefersTo<StarTreasuresDetailConfig>] public int StarTreasureId;
    public int Level;
    [RefersTo<SkillLevelConfig>] public int SkillId;  // skill and three digits of level
    public string BronzeLevelCost;
    public string SilverLevelCost;
    public string GoldLevelCost;
    public int atkPercent;  // per 10000
    public int hpPercent;   // per 10000

    public int GetKey() => TypeId;
}

public sealed class StarTreasuresLevelConfigTable()
    : KeepsakeLevelTable<StarTreasuresLevelConfigTable, StarTreasuresLevelConfig>(row => row.SkillId);
