using MessagePack;

namespace Kestrune.Data;

/// <summary>The breakthrough steps of a hero.</summary>
[MessagePackObject(true)]
public sealed class HeroStarConfig : IConfig
{
    public int TypeId;             // the star reached
    public int Level;              // hero level at which the step is taken
    public string coinCost;
    public int heroPromotionCost;  // growth stones
    public string atkPercent;      // "quality_bonus,...", bonus per 10000

    public int GetKey() => TypeId;
}

public sealed class HeroStarConfigTable : BaseConfigTable<HeroStarConfigTable, HeroStarConfig>;
