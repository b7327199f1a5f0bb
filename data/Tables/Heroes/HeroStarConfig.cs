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

public sealed class HeroStarConfigTable : BaseConfigTable<HeroStarConfigTable, HeroStarConfig>
{
    /// <summary>What stars add to.</summary>
    public const int AttrId = Data.AttrId.AtkPercent;

    public int MostStars => Rows.Max(row => row.TypeId);

    public HeroStarConfig? GetConfig(int star) => Find(star);

    /// <summary>The level at which a hero waits for this star; 0 past the last.</summary>
    public int RequiredLevel(int star) => Find(star)?.Level ?? 0;

    /// <summary>The bonus of a hero of this grade with so many stars, per 10000.</summary>
    public int GetAttrValue(int star, int quality) => PairText.CountOf(Find(star)?.atkPercent, quality);
}
