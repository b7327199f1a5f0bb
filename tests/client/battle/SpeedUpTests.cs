/*
 * Follows the faster fight from its button to the hero's time scale. One test earns it with an
 * advert and lets the half hour run out across a restart, the other owns the card that needs no
 * advert and uses the button as a switch.
 */
namespace Kestrune.Tests.Client.Battle;

/// <summary>The faster fight, from the button to the units.</summary>
public class SpeedUpTests : GameTest
{
    private const float Fast = 1.25f;

    [Fact]
    public void An_advert_speeds_the_fight_up_for_half_an_hour_and_no_longer()
    {
        EnterGame();
        Assert.Equal((1, true), (Hero.TimeScale, Sees("speedUpAdIcon")));
        Tap("SpeedUp");
        Tap("WatchAd");
        WatchAdvert();
        Assert.Equal((Fast, true, false), (Hero.TimeScale, Sees("speedUpAddIcon"), Sees("speedUpAdIcon")));
        Assert.Equal("30:00", TextOf("speedUpTimeText"));
        // While the time is running, another tap must not offer a second advert.
        Tap("SpeedUp");
        Assert.False(IsOpen<WatchAdUIView>());

        // 30 minutes less 20.5 leave 9.5, hence a text that starts with 9. The ten minutes that
        // follow go past the end.
        Restart(away: TimeSpan.FromMinutes(20.5));
        Assert.Equal(Fast, Hero.TimeScale);
        Assert.StartsWith("9:", TextOf("speedUpTimeText"));

        Pass(TimeSpan.FromMinutes(10));
        Play(1.5f);
        Assert.Equal((1, true, false), (Hero.TimeScale, Sees("speedUpAdIcon"), Sees("speedUpTimeText")));
    }

    [Fact]
    public void The_owner_of_the_advert_free_card_switches_it_as_he_likes()
    {
        EnterGame();
        Give(ItemId.AdvertFreeCard, 1);
        Assert.Equal((Fast, false), (Hero.TimeScale, Sees("speedUpTimeText")));
        Tap("SpeedUp");
        Assert.Equal(1, Hero.TimeScale);
        Tap("SpeedUp");
        Assert.Equal((Fast, true), (Hero.TimeScale, Sees("speedUpAddIcon")));
    }
}
