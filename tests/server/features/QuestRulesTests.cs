/*
 * Checks the main quest line and the daily quests from hand-out to reward. Server.Act reports
 * goals or opens modules, the server pushes updates or whole lists, and Read reduces them to id,
 * state and progress for comparison. Pushed messages are awaited in the order in which they are
 * expected, so moving a step changes which message the next wait receives.
 */
namespace Kestrune.Tests.Server;

public class QuestRulesTests : RuleTest
{
    private const int Running = QuestState.Running, Claimable = QuestState.Claimable, Taken = QuestState.Taken;

    /// <summary>
    /// Main quests 1 and 2 share a goal, which shows whether enemies beyond the first target carry
    /// over. Daily quest 2 needs an advert, and quest 3 appears only with the Wheel module.
    /// </summary>
    protected override IEnumerable<IConfig> Rows =>
    [
        MainRow(1, Goal.EnemiesDefeated, 3), MainRow(2, Goal.EnemiesDefeated, 2), MainRow(3, Goal.AttributeLevelsBought, 1),
        DailyRow(1, Goal.EnemiesDefeated, advert: 0), DailyRow(2, Goal.DaysPlayed, advert: 1),
        DailyRow(3, Goal.WheelTurns, 0, $"{ModuleId.Wheel}"),
    ];

    private static MainQuestConfig MainRow(int id, Goal goal, int target) => new()
    {
        TypeId = id, OrderDescription = "", QuestDescription = "", CompleteId = $"{(int)goal}", CompleteValue = $"{target}",
        Reward = "90002_10",
    };

    private static DaliyQuestConfig DailyRow(int id, Goal goal, int advert, string? module = null) => new()
    {
        TypeId = id, QuestDescription = "", CompleteId = $"{(int)goal}", CompleteValue = "1", Reward = "90002_7",
        QuestType = advert, Condition = module,
    };

    /// <summary>
    /// Only the first goal of a quest is read; the rows here have just one.
    /// </summary>
    private static (int Id, int State, long Progress)[] Read(IEnumerable<QuestDto> quests) =>
        [.. quests.Select(quest => (quest.Id, quest.State, quest.GoalDtos[0].Progress))];

    private static async Task<(int, int, long)[]> Update(TestClient client) =>
        Read((await client.Next<S2CQuestUpdate>(Game.QuestInstanceUpdate)).QuestDtos);

    private static async Task<(int, int, long)[]> List(TestClient client, int source) =>
        Read((await client.Ask<S2CQuestTypeInfo>(Game.QuestModuleList,
            new C2SQuestTypeInfo { SourceType = { source } })).QuestTypeDtos[0].QuestDtos);

    private static Task<S2CQuestReward> Claim(TestClient client, int source, int id) =>
        client.Ask<S2CQuestReward>(Game.QuestModuleReward, new C2SQuestReward { SourceType = source, QuestId = id });

    private static async Task<Tip> Refused(TestClient client, int source, int id) =>
        (Tip)await client.Refused(Game.QuestModuleReward, new C2SQuestReward { SourceType = source, QuestId = id });

    [Fact]
    public async Task The_main_line_pays_each_quest_once_and_hands_out_the_next_as_an_update()
    {
        await using var client = await Enter();
        Assert.Equal([1, 2, 3], client.Last<S2CQuestTypeInfo>(Game.QuestModuleList).QuestTypeDtos.Select(list => list.SourceType));
        Assert.Equal(Tip.NotFulfilled, await Refused(client, QuestSource.Main, 1));

        // Reported long before quest 3 is handed out. It must still count, as quest 3 is claimed
        // below without another report.
        Server.Act(client, player => player.Report(Goal.AttributeLevelsBought));
        Server.Act(client, player => player.Report(Goal.EnemiesDefeated, 10));
        // Progress stops at the target: 10 enemies show as 3 of 3.
        Assert.Equal([(1, Claimable, 3)], await Update(client));
        // A quest not yet handed out, a claim for all quests on the main line and an unknown
        // source must each be refused with a tip other than Failed.
        foreach ((int source, int id) in new[] { (QuestSource.Main, 3), (QuestSource.Main, QuestSource.AllQuests), (9, 1) })
            Assert.NotEqual(Tip.Failed, await Refused(client, source, id));

        // Clears what came before, so that Codes shows just the messages of the claim: first the
        // changed player info, then the reply. The quest updates follow them.
        client.Received.Clear();
        Assert.Equal(10, (await Claim(client, QuestSource.Main, 1)).Rewards.Single().Count);
        Assert.Equal([Game.PlayerInfoUpdate, Game.QuestModuleReward], client.Codes);
        Assert.Equal([(1, Taken, 3)], await Update(client));
        // Enemies count from the hand-out, all else over the whole life.
        Assert.Equal([(2, Running, 0)], await Update(client));
        Assert.Equal(Tip.AlreadyTaken, await Refused(client, QuestSource.Main, 1));

        Server.Act(client, player => player.Report(Goal.EnemiesDefeated, 2));
        await Claim(client, QuestSource.Main, 2);
        await Claim(client, QuestSource.Main, 3);
        await using var again = await Enter();
        // After the last quest the main line still lists it as taken, and the earlier ones are
        // gone. Three rewards of 10 make the 30 diamonds below.
        Assert.Equal([(3, Taken, 1)], await List(again, QuestSource.Main));
        Server.Act(again, player => Assert.Equal(30, player.Count(ItemId.Diamond)));
    }

    [Fact]
    public async Task Daily_quests_come_with_their_features_and_anew_each_day()
    {
        await using var client = await Enter();
        Assert.Empty(await List(client, QuestSource.Daily));
        Server.Act(client, player =>
        {
            player.Open(ModuleId.DailyQuests);
            player.Report(Goal.EnemiesDefeated);
        });
        var pushed = await client.Next<S2CQuestTypeInfo>(Game.QuestModuleList);
        // Quest 3 is missing because Wheel is still closed. Quest 2 is claimable at once, as today
        // counts as a day played.
        Assert.Equal([(1, Claimable, 1), (2, Claimable, 1)], Read(pushed.QuestTypeDtos.Single().QuestDtos));

        await Claim(client, QuestSource.Daily, 1);
        Assert.Equal(Tip.AlreadyTaken, await Refused(client, QuestSource.Daily, 1));
        // The state Claimable covers the goal only; the advert is checked when the reward is asked
        // for.
        Assert.Equal(Tip.NotFulfilled, await Refused(client, QuestSource.Daily, 2));  // no advert was watched
        Assert.Equal([(1, Taken, 1), (2, Claimable, 1)], await List(client, QuestSource.Daily));

        Server.Clock.Now += TimeSpan.FromDays(1);
        // The client stays connected overnight, and the heartbeat gives the server the occasion to
        // notice the new day and push the list.
        await client.Send(Game.GtPlayerHeartbeat, new C2SHeartbeat());
        pushed = await client.Next<S2CQuestTypeInfo>(Game.QuestModuleList);
        // The enemies of yesterday no longer count, while the new day itself fulfils quest 2
        // again.
        Assert.Equal([(1, Running, 0), (2, Claimable, 1)], Read(pushed.QuestTypeDtos.Single(list => list.SourceType == 2).QuestDtos));

        // A module opened during the day adds its quest to the list at once, without waiting for
        // the next day.
        Server.Act(client, player => player.Open(ModuleId.Wheel));
        pushed = await client.Next<S2CQuestTypeInfo>(Game.QuestModuleList);
        Assert.Equal([1, 2, 3], pushed.QuestTypeDtos.Single(list => list.SourceType == 2).QuestDtos.Select(quest => quest.Id));
    }
}
