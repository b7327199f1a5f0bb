/*
 * Feeds quest lists and single updates to QuestMgr and checks what it keeps for each source. The
 * sources follow different rules: the main quest survives an empty list, daily quests are merged,
 * the star mine ignores older quests, and the pass is replaced as a whole. List and Update build
 * the two server messages, and QuestMgr is fetched in the constructor so that it exists before
 * they arrive.
 */
namespace Kestrune.Tests.Client.Hub;

public class QuestMgrTests : ClientTest
{
    private readonly QuestMgr _quests;

    public QuestMgrTests() => _quests = QuestMgr.Ins;

    private static QuestDto Quest(int source, int id, int state) => new() { SourceType = source, Id = id, State = state };

    private static void List(int source, params (int Id, int State)[] quests) => Receive(Game.QuestModuleList, new S2CQuestTypeInfo
    {
        QuestTypeDtos =
            { new QuestTypeDto { SourceType = source, QuestDtos = { quests.Select(it => Quest(source, it.Id, it.State)) } } },
    });

    private static void Update(int source, int id, int state) =>
        Receive(Game.QuestInstanceUpdate, new S2CQuestUpdate { QuestDtos = { Quest(source, id, state) } });

    [Fact]
    public void Only_updates_of_the_main_quest_have_the_gates_looked_at()
    {
        var checks = new List<ConditionTypes>();
        EventDispatcher.AddEventListener<int>(EventID.MODULE_CHECK_UNLOCK, type => checks.Add((ConditionTypes)type));
        // Before any list has come, the main quest reads as id 0 in state 1.
        Assert.Equal((0, 1), (_quests.GetMainQuestId(), _quests.GetMainQuestState()));
        List(QuestSource.Main, (4, 1), (5, 1));
        List(QuestSource.Main);
        Assert.Equal(4, _quests.GetMainQuestId());

        // Two lists and four updates lead to just two checks, FinishQuest before HasQuest.
        foreach ((int id, int state) in new[] { (4, 1), (4, 2), (4, 3), (5, 2) }) Update(QuestSource.Main, id, state);
        Assert.Equal([ConditionTypes.FinishQuest, ConditionTypes.HasQuest], checks);
    }

    [Fact]
    public void A_daily_list_keeps_old_quests_but_counts_only_its_own()
    {
        List(QuestSource.Daily, (1, 2), (2, 1));
        // Quest 1 stays in the dictionary, making two entries, but the count covers quest 2 alone,
        // because it is taken from the latest list.
        List(QuestSource.Daily, (2, 2));
        Assert.Equal((2, 1), (_quests.dailyQuestDic.Count, _quests.dailyFinishCount));
        Update(QuestSource.Daily, 3, 2);
        // The repeated update must not count quest 3 twice. Moving quest 2 on to state 3 then
        // takes it out of the count: 2 becomes 1.
        Update(QuestSource.Daily, 3, 2);
        Assert.Equal(2, _quests.dailyFinishCount);
        Update(QuestSource.Daily, 2, 3);
        Assert.Equal(1, _quests.dailyFinishCount);
    }

    [Fact]
    public void The_star_mine_never_goes_back_and_the_pass_is_replaced()
    {
        List(QuestSource.StarMine, (3, 1), (2, 2));
        Update(QuestSource.StarMine, 2, 3);
        Assert.Equal((3, 1), (_quests.StarMineQuestId, _quests.StarMineQuestState));

        List(QuestSource.Pass, (1, 1));
        // Quest 1 is gone after the second list, and of the two entries for quest 2 the later one,
        // in state 2, wins.
        List(QuestSource.Pass, (2, 1), (2, 2), (3, 1));
        Assert.Equal([(2, 2), (3, 1)], _quests.PassportQuestDic.Values.Select(quest => (quest.Id, quest.State)));
    }

    /// <summary>
    /// [V0] is a target and [P0] a progress. A placeholder without a number behind it stays as
    /// written: there is one goal, so [P1] remains, and two targets, so [V2] remains. For "30" the
    /// share is 12/30 = 0.4; a target of 0 gives 0 instead of a division by zero.
    /// </summary>
    [Theory]
    [InlineData("[V0] [P0]/[V0]", "30", "30 12/30", 0.4f)]
    [InlineData("[P1] [V1] [V2]", "10,14", "[P1] 14 [V2]", 0.5f)]
    [InlineData("[P0]", "0", "12", 0f)]
    public void A_goal_is_told_with_its_numbers(string description, string targets, string text, float share)
    {
        var quest = new QuestDto { GoalDtos = { new GoalDto { Progress = 12 } } };
        Assert.Equal((text, share), (QuestText.Goal(description, targets, quest), QuestText.Share(targets, quest)));
    }
}
