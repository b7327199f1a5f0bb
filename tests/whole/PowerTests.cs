using System.Numerics;

namespace Kestrune.Tests.Whole;

/// <summary>The power tells what the player owns, not what the fight is doing.</summary>
public class PowerTests : WholeGameTest
{
    private const int Berserk = 70012;

    [Fact]
    public void A_buff_that_passes_is_no_part_of_it()
    {
        EnterGame(Sample.Week);
        HeroEntity hero = GameRules.player!.heroEntity!;
        hero.skillComp!.AddSkill(Berserk, 1);
        BigInteger power = GameRules.CalculateFight(false);
        float speed = hero.GetAtkSpeed();

        hero.skillComp.ForceDeploySkill(Berserk);
        Until("he strikes faster", () => hero.GetAtkSpeed() > speed);
        Assert.Equal(power, GameRules.CalculateFight(false));
    }

    /// <summary>What a treasure grants to its owner and to its wearer is computed in steps.</summary>
    [Fact]
    public void Raising_what_is_worn_tells_the_whole_change()
    {
        EnterGame(Sample.Week);
        foreach (int coin in (int[])[TreasureMgr.TongItem, TreasureMgr.YinItem, TreasureMgr.JinItem]) Give(coin, 1_000_000);
        foreach (int worn in TreasureMgr.Ins.Dresses.Values.Where(id => id > 0).ToList())
        {
            Play(3);
            BigInteger before = GameRules.player!.Fight;
            TreasureMgr.Ins.ReqLevelupTreasure(worn);
            Until("the change is told", () => Sight.Tip != null);
            Play(0.3f);
            BigInteger now = GameRules.player.Fight;
            Assert.Equal($"{AttrUtil.Short(now)} ▲{AttrUtil.Short(now - before)}", Sight.Tip);
        }
    }
}
