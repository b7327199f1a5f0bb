namespace Kestrune.Tests.Client.Battle;

/// <summary>The server's bound on kills against the real fight: a faster hero or shorter waves must not cost anybody coins.</summary>
public class KillPaceTests : GameTest
{
    [Fact]
    public void The_strongest_hero_going_round_the_first_stage_at_full_speed_uses_less_than_half_of_his_time()
    {
        const long second = TimeSpan.MillisecondsPerSecond;
        const int seconds = 40;
        EnterGame(Sample.Top);
        OnServer(player => (player.Get<Campaign>().Stage, player.Get<Campaign>().InCycle) = (Campaign.FirstStage, true));
        Restart();
        MainStageMgr.Ins.DoubleSpeed(true);

        long start = 0;
        OnServer(player => start = player.Get<KillPace>().UsedUntil = player.Clock.Now * second);
        Play(seconds);

        OnServer(player => Assert.InRange(player.Get<KillPace>().UsedUntil - start, second, seconds / 2 * second));
    }
}
