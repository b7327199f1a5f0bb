namespace Kestrune.Data;

/// <summary>The systems whose attributes count in a <see cref="RewardBonus"/>.</summary>
public enum AttrSource
{
    Heroes,
    Necklace,
    CommonTalents,
    PromotionTalents,
    Traits,
    Blessings,
    Research,
}
