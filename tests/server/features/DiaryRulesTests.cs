namespace Kestrune.Tests.Server;

public class DiaryRulesTests : RuleTest
{
    private static readonly C2SQuestReward ClaimAll = new() { SourceType = QuestSource.HeroDiary, QuestId = QuestSource.AllQuests };

    protected override IEnumerable<IConfig> Rows =>
    [
        Login(1, day: 1, "90003_1"), Login(2, day: 1, "90003_2"), Login(3, day: 2, "90003_4"),
        new HeroDiaryProgressConfig { TypeId = 1, Progress = 10, Reward = "90002_10" },
        new HeroDiaryProgressConfig { TypeId = 2, Progress = 15, Reward = "90002_20" },
    ];

    [Fact]
    public async Task Only_the_quests_of_days_that_have_come_count_towards_a_milestone()
    {
        await using var client = await EnterOpen(ModuleId.SevenDays);
        Assert.Equal(3, (await client.Ask<S2CQuestReward>(Game.QuestModuleReward, ClaimAll)).Rewards.Single().Count);
        Assert.Equal(10, (await client.Next<S2CHeroDiaryInfo>(Game.HeroDiaryInfo)).Progress);

        await client.Ask<S2CHeroDiaryReward>(Game.HeroDiaryReward, Milestone(1));
        Assert.Equal([1], (await client.Next<S2CHeroDiaryInfo>(Game.HeroDiaryInfo)).ReceiveTypeIds);
        foreach ((int id, Tip tip) in new[] { (1, Tip.AlreadyTaken), (2, Tip.NotFulfilled), (9, Tip.NotFulfilled) })
            Assert.Equal((int)tip, await client.Refused(Game.HeroDiaryReward, Milestone(id)));
        Server.Act(client, player => Assert.Equal(10, player.Count(ItemId.Diamond)));

        Server.Clock.Now += TimeSpan.FromDays(1);
        await using var tomorrow = await Enter();
        Assert.Equal(2, tomorrow.Last<S2CHeroDiaryInfo>(Game.HeroDiaryInfo).Day);
        Assert.Equal(4, (await tomorrow.Ask<S2CQuestReward>(Game.QuestModuleReward, ClaimAll)).Rewards.Single().Count);
    }

    [Fact]
    public async Task At_its_end_what_was_earned_comes_by_mail_and_nothing_else_is_paid()
    {
        await using var client = await EnterOpen(ModuleId.SevenDays);
        Server.Clock.Now = DateTimeOffset.FromUnixTimeSeconds(client.Last<S2CHeroDiaryInfo>(Game.HeroDiaryInfo).CloseTime - 1);
        await using var late = await Enter();
        Assert.Equal(7, late.Last<S2CHeroDiaryInfo>(Game.HeroDiaryInfo).Day);

        foreach (TimeSpan later in new[] { TimeSpan.FromSeconds(1), TimeSpan.FromDays(1) })
        {
            Server.Clock.Now += later;
            await using var after = await Enter();
            Assert.Equal((int)Tip.Ended, await after.Refused(Game.HeroDiaryReward, Milestone(1)));
            await after.Refused(Game.QuestModuleReward, ClaimAll);
            Server.Act(after, player => Assert.Equal("90002_30,90003_7", LeftoverMail.Of(player, 11001)));
        }
    }

    [Fact]
    public async Task It_waits_for_a_player_who_left_before_its_gate_opened()
    {
        await using (var early = await Enter()) await early.Refused(Game.QuestModuleReward, ClaimAll);
        Server.Clock.Now += TimeSpan.FromDays(10);
        await using var client = await EnterOpen(ModuleId.SevenDays);
        Assert.Equal(1, client.Last<S2CHeroDiaryInfo>(Game.HeroDiaryInfo).Day);
        Assert.Equal(3, (await client.Ask<S2CQuestReward>(Game.QuestModuleReward, ClaimAll)).Rewards.Single().Count);
    }

    private static C2SHeroDiaryReward Milestone(int id) => new() { TypeId = id };

    private static HeroDiaryQuestConfig Login(int id, int day, string reward) => new()
    {
        TypeId = id, DayCount = day, Reward = reward, progress = 5,
        QuestDescription = "", CompleteId = $"{(int)Goal.DaysPlayed}", CompleteValue = "1",
    };
}
