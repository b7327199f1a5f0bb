/*
 * Walks one account through the week of sign-in rewards by moving the clock, logging in and
 * claiming. Each digit of a week is one day's state: 0 not yet reached, 1 ready to claim, 2 taken.
 */
namespace Kestrune.Tests.Server;

public class SignInRulesTests : RuleTest
{
    [Fact]
    public async Task Each_visit_on_a_later_day_pays_the_next_of_seven_once()
    {
        await using (var first = await Enter())
        {
            // While the feature is locked, a claim is answered but pays nothing.
            Assert.Empty(await Claim(first, 1));
            Server.Act(first, player => player.Open(ModuleId.SignIn));
        }

        (int DaysLater, string Week)[] visits =
        [
            (0, "1000000"), (0, "2000000"), (1, "2100000"), (-1, "2200000"), (9, "2210000"),
            (1, "2221000"), (1, "2222100"), (1, "2222210"), (1, "2222221"), (0, "2222222"), (1, "1000000"),
        ];
        // Nine days away open only the next day, a clock set back opens none, and a full week
        // starts over on the following day.
        foreach ((int daysLater, string week) in visits)
        {
            Server.Clock.Now += TimeSpan.FromDays(daysLater);
            await using var client = await Enter();
            Assert.Equal(week,
                string.Concat(client.Last<S2CWeekSignInfo>(Game.WeekSignInInfo).WeekSignDtos.Select(day => day.Status)));

            // With no 1 in the week this is 0, and claiming day 0 must pay nothing either.
            int due = week.IndexOf('1') + 1;
            Assert.Empty(await Claim(client, due + 1));
            Assert.Equal(due > 0 ? 1 : 0, (await Claim(client, due)).Count);
            Assert.Empty(await Claim(client, due));
        }
    }

    private static async Task<IList<ShowItem>> Claim(TestClient client, int day) =>
        (await client.Ask<S2CWeekSignReward>(Game.WeekSignInReward, new C2SWeekSignReward { ConfigId = day })).Rewards;
}
