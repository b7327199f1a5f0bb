/*
 * Checks the battle pass through a client: level rewards, tasks, the purchase, extra boxes and the
 * change of season. EnterPass opens the module and sets the experience, from which the server
 * works out the level. Small config rows give the rewards and tasks, and Server.Clock is moved to
 * cross the end of a season or a week. Claims are judged by the reply or tip and then by the
 * season info or the player's items.
 */
using System.Net;

namespace Kestrune.Tests.Server;

public class PassRulesTests : RuleTest
{
    /// <summary>
    /// For 1201 the theme is 1201 / 1000 = 1, the track 1201 / 100 % 10 = 2 and the level 1201 %
    /// 100 = 1. Track 1 is free, track 2 needs the purchase.
    /// </summary>
    private const int FreeAtLevel1 = 1101, BoughtAtLevel1 = 1201, FreeAtLevel2 = 1102, OfNextTheme = 2101;
    private const int LoginTask = 1, BoughtTask = 4;

    protected override IEnumerable<IConfig> Rows =>
    [
        Reward(FreeAtLevel1, "90002_300"), Reward(BoughtAtLevel1, "90002_900"), Reward(FreeAtLevel2, "90003_60"),
        Reward(1202, "90003_180"), Reward(1130, "90002_1"), Reward(OfNextTheme, "90002_1"),
        new BattlePassTaskConfig { TypeId = LoginTask, CompleteId = $"{(int)Goal.DaysPlayed}", CompleteValue = "1", Exp = 25 },
        new BattlePassTaskConfig
        {
            TypeId = BoughtTask, CompleteId = $"{(int)Goal.DaysPlayed}", CompleteValue = "1", Exp = 30, IsSenior = 1,
        },
    ];

    /// <summary>
    /// With 99 experience the player is one point short of level 2. So 1201 fails only for the
    /// missing purchase, 1102 for its level, 2101 for its theme, and -1 names no reward at all.
    /// </summary>
    [Theory]
    [InlineData(FreeAtLevel1, (int)Tip.AlreadyTaken)]
    [InlineData(BoughtAtLevel1, (int)PassTip.NotBought)]
    [InlineData(FreeAtLevel2, (int)Tip.NotFulfilled)]
    [InlineData(OfNextTheme, (int)Tip.NotFulfilled)]
    [InlineData(-1, (int)Tip.NotFulfilled)]
    public async Task A_reward_that_is_not_due_gets_no_reply_and_pays_nothing(int reward, int tip)
    {
        await using var client = await EnterPass(exp: 99);
        await client.Ask<S2CRewardBattlepass>(Game.BattlepassLevelReward, new C2SRewardBattlepass { RewardId = FreeAtLevel1 });

        Assert.Equal(tip, await client.Refused(Game.BattlepassLevelReward, new C2SRewardBattlepass { RewardId = reward }));
        Assert.Equal([FreeAtLevel1], (await Season(client)).GainedRewardIds);
        // The one message with this code is the answer to the first claim, so the refusal sent no
        // reply of that kind.
        Assert.Single(client.Codes, code => code == Game.BattlepassLevelReward);
        Server.Act(client, player => Assert.Equal(300, player.Count(ItemId.Diamond)));
    }

    [Fact]
    public async Task A_task_gives_experience_and_the_golden_ones_wait_for_the_purchase()
    {
        await using var client = await EnterPass(exp: 80);
        await client.Ask<S2CQuestReward>(Game.QuestModuleReward, Claim(LoginTask));
        // 80 + 25 = 105, and a level takes 100, so the claim also lifts the player from level 1 to
        // 2.
        Assert.Equal((105, 2, false), await Progress());
        Assert.Equal((int)PassTip.NotBought, await client.Refused(Game.QuestModuleReward, Claim(BoughtTask)));

        // Both orders are made while the pass is still unbought, so that the second can be paid
        // after the first has already bought it.
        S2CCreateDOrder first = await Order(), second = await Order();
        await Server.Pay(first.GameOrderId, first.PrepareId);
        Assert.Equal((105, 2, true), await Progress());
        // A pass can't be bought twice: the second payment meets a conflict, and the next progress
        // told is that of the task claimed below.
        Assert.Equal(HttpStatusCode.Conflict, await Server.Pay(second.GameOrderId, second.PrepareId));
        await client.Ask<S2CQuestReward>(Game.QuestModuleReward, Claim(BoughtTask));
        Assert.Equal((135, 2, true), await Progress());

        async Task<(int, int, bool)> Progress()
        {
            var told = await client.Next<S2CBattlepassProgress>(Game.BattlepassProgressUpdate);
            return (told.BattlepassExp, told.Level, told.IsVipBattlePass);
        }

        Task<S2CCreateDOrder> Order() => client.Order(ChargeConfigTable.BattlePass);
    }

    /// <summary>
    /// Level 30 begins at 2900 experience, and each box takes another 100: the first is due at
    /// 3000, the second at 3100. With 99999 many more would be covered, but after 50 boxes no
    /// further one is given.
    /// </summary>
    [Theory]
    [InlineData(2999, 0, false)]
    [InlineData(3000, 0, true)]
    [InlineData(3099, 1, false)]
    [InlineData(3100, 1, true)]
    [InlineData(99999, 50, false)]
    public async Task A_box_takes_a_levels_worth_past_the_top(int exp, int taken, bool isGiven)
    {
        await using var client = await EnterPass(exp);
        Server.Act(client, player => player.Get<BattlePass>().Boxes = taken);

        Assert.Equal(isGiven, (await client.Ask<S2CRewardBox>(Game.BattlepassBoxReward, new C2SRewardBox())).Success);
        Assert.Equal(isGiven ? taken + 1 : taken, (await Season(client)).GainedExtraBoxes);
        Server.Act(client, player => Assert.Equal(isGiven, player.Count(ItemId.Diamond) > 0));
    }

    /// <summary>
    /// At 100 experience levels 1 and 2 are reached, and 1101 is already taken. With the purchase
    /// 1201, 1102 and 1202 are left, 900 of 90002 and 60 + 180 = 240 of 90003; without it only the
    /// 60 of 1102. Row 1130 is out of reach in both cases.
    /// </summary>
    [Theory]
    [InlineData(true, "90002_900,90003_240")]
    [InlineData(false, "90003_60")]
    public async Task The_next_season_begins_empty_and_what_was_left_comes_by_mail(bool isBought, string leftovers)
    {
        await using var client = await EnterPass(exp: 100);
        Server.Act(client, player => (player.Get<BattlePass>().IsBought, player.Get<BattlePass>().Taken) = (isBought, [FreeAtLevel1]));
        long end = (await Season(client)).EndTime;

        // EndTime is in Unix seconds and is the first second of the next season, so one second
        // earlier the old season must still stand unchanged.
        Server.Clock.Now = DateTimeOffset.FromUnixTimeSeconds(end - 1);
        await using var late = await Enter();
        Assert.Equal((1, 100, isBought, end), Facts(await Season(late)));

        Server.Clock.Now += TimeSpan.FromSeconds(1);
        await using var next = await Enter();
        // The new season starts without experience or purchase and ends 28 days after the old one.
        Assert.Equal((2, 0, false, end + 28 * TimeSpan.SecondsPerDay), Facts(await Season(next)));
        Server.Act(next, player => Assert.Equal(leftovers, LeftoverMail.Of(player, 8001)));

        static (int, int, bool, long) Facts(S2CBattlepassInfo it) =>
            (it.ActivityType, it.BattlepassExp, it.IsVipBattlePass, it.EndTime);
    }

    [Fact]
    public async Task A_season_that_turns_in_mid_week_pays_the_weeks_tasks_no_second_time()
    {
        await using var client = await EnterPass(exp: 0);
        // One day before the end, so that the season turns while the week of the claimed task is
        // still running.
        Server.Clock.Now = DateTimeOffset.FromUnixTimeSeconds((await Season(client)).EndTime) - TimeSpan.FromDays(1);
        await client.Ask<S2CQuestReward>(Game.QuestModuleReward, Claim(LoginTask));
        Server.Clock.Now += TimeSpan.FromDays(1);
        // The client stays connected over the turn here. Tuple parts are evaluated from left to
        // right, so the info is asked for before the stored season is read.
        Assert.Equal((0, 2), ((await Season(client)).BattlepassExp, Held(client, player => player.Get<BattlePass>().Season)));
        Assert.Equal((int)Tip.AlreadyTaken, await client.Refused(Game.QuestModuleReward, Claim(LoginTask)));

        // Seven days later a new week has begun, and the same task pays its 25 again, now into the
        // new season.
        Server.Clock.Now += TimeSpan.FromDays(7);
        await client.Ask<S2CQuestReward>(Game.QuestModuleReward, Claim(LoginTask));
        Assert.Equal(25, (await Season(client)).BattlepassExp);
    }

    [Fact]
    public async Task Before_its_gate_the_pass_has_an_end_ahead_but_pays_nothing()
    {
        await using var client = await Enter();
        Assert.True((await Season(client)).EndTime > Server.Clock.Now.ToUnixTimeSeconds());
        Assert.Equal((int)Tip.Locked,
            await client.Refused(Game.BattlepassLevelReward, new C2SRewardBattlepass { RewardId = FreeAtLevel1 }));
        // A product id of 0 in the reply means that no order was made.
        Assert.Equal(0, (await client.Order(ChargeConfigTable.BattlePass)).ChargeProductId);
    }

    private async Task<TestClient> EnterPass(int exp)
    {
        var client = await Enter();
        Server.Act(client, player =>
        {
            player.Open(ModuleId.Pass);
            player.Get<BattlePass>().Exp = exp;
        });
        // Opening the module pushes an info under the same code that Season asks for. It is taken
        // here so that it is not left over when a test starts asking.
        await client.Next<S2CBattlepassInfo>(Game.BattlepassInfoDetail);
        return client;
    }

    /// <param name="id">Its digits are theme, track and level.</param>
    private static BattlePassRewardsConfig Reward(int id, string reward) =>
        new() { TypeId = id, ActivityType = id / 1000, BattlePassType = id / 100 % 10, Level = id % 100, Reward = reward };

    private static C2SQuestReward Claim(int task) => new() { SourceType = QuestSource.Pass, QuestId = task };

    private static Task<S2CBattlepassInfo> Season(TestClient client) =>
        client.Ask<S2CBattlepassInfo>(Game.BattlepassInfoDetail, new C2SCBattlepassInfo());
}
