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
}
