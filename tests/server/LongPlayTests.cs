/*
 * Lets a player who claims nothing live through many days, one heartbeat a day, and compares the
 * size of his stored parts at two times.
 */
namespace Kestrune.Tests.Server;

public class LongPlayTests : StrictTest
{
    [Fact]
    public void What_the_days_bring_to_one_who_claims_nothing_does_not_pile_up_in_his_save()
    {
        var clock = new TestClock();
        using var store = new Store(null);
        var idler = new BarePlayer(store, clock);
        idler.Act(player =>
        {
            player.Enter();
            player.OpenAll();
            player.Profile.IsMember = true;
        });

        // Both on the same day of a season of the pass, whose leftovers lie in the mail for a while.
        int season = BarePlayer.Tables.Constants.GetIntValue(ConstantId.PassSeasonDays);
        // The second call goes on where the first stopped, so the later size is taken after 13
        // seasons in all.
        int afterAQuarter = SizeAfter(days: 3 * season), afterAYear = SizeAfter(days: 10 * season);
        // A save of 10,000 characters may grow to 10,500 at most. The lower limit rules out an
        // empty one.
        Assert.InRange(afterAYear, 1, afterAQuarter * 1.05);

        int SizeAfter(int days)
        {
            Session session = idler.LogIn();
            for (int day = 0; day < days; day++)
            {
                clock.Now += TimeSpan.FromDays(1);
                session.Heartbeat();
            }
            return idler.Stored().Values.Sum(json => json.Length);
        }
    }
}
