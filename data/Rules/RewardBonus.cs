using static Kestrune.Data.AttrSource;

namespace Kestrune.Data;

/// <summary>The attributes that change what a player gets. The client shows them and the server pays by them.</summary>
public static class RewardBonus
{
    private const int One = PerTenThousand.One;

    /// <summary>A factor per 10000, or pickaxes for <see cref="AttrId.HoeMaxAdd"/>. None for any other attribute.</summary>
    /// <param name="from">What one system grants of this attribute.</param>
    public static long? Of(int attrId, Func<AttrSource, long> from) => attrId switch
    {
        AttrId.CoinAddPercent => from(Necklace) + from(PromotionTalents)
            + (One + from(Blessings)) * (One + from(Heroes)) / One * (One + from(CommonTalents)) / One * (One + from(Traits)) / One,
        AttrId.IdleRewardPercent => One + from(CommonTalents),
        AttrId.HeroExpPercent => One + from(CommonTalents) + from(PromotionTalents),
        AttrId.HoeAddSpPercent or AttrId.OrePileSpPercent or AttrId.OreAddPercent => One + from(Research),
        AttrId.HoeMaxAdd => from(Research),
        _ => null,
    };
}
