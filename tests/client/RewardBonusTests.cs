namespace Kestrune.Tests.Client;

/// <summary>The client shows these factors and the server pays by them; each asks the features for itself.</summary>
public sealed class RewardBonusTests : GameTest
{
    [Fact]
    public void Both_ends_count_the_same_sources()
    {
        EnterGame(Sample.Top);
        int[] bonuses =
        [
            AttrId.CoinAddPercent, AttrId.IdleRewardPercent, AttrId.HeroExpPercent,
            AttrId.HoeAddSpPercent, AttrId.OrePileSpPercent, AttrId.OreAddPercent,
        ];
        Assert.Equal(bonuses.Select(id => GameRules.player!.GetRewardBonus(id)),
            bonuses.Select(id => (long)Driver.Read(player => player.Boosted(PerTenThousand.One, id))));
    }
}
