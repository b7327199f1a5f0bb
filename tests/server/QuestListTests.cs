/*
 * Tests a quest board from inside, without a server or a network. The constructor builds a
 * rulebook, registers one board with it and begins a player's day. A test then puts quests into
 * _quests, reports progress through Act, and asks for states or rewards through the request
 * handlers that the rulebook holds. Days pass only when a test moves the clock.
 */
using Google.Protobuf;

namespace Kestrune.Tests.Server;

/// <summary>What a list of quests may ask of the mechanism, on a rulebook that has no other feature.</summary>
public sealed class QuestListTests : StrictTest, IDisposable
{
    private readonly TestClock _time = new();
    private readonly Store _store = new(null);
    private readonly Rulebook _rules;
    private readonly Player _player;
    private readonly QuestBoard _board;
    /// <summary>
    /// The board reads this field through a lambda, so a test may set or change the quests long
    /// after the constructor has run.
    /// </summary>
    private Quest[] _quests = [];

    public QuestListTests()
    {
        var tables = TestServer.TablesWith([]);
        _rules = new Rulebook(tables, new GameClock(_time, tables), new Random(1));
        _ = new QuestRules(_rules);
        // A quest pays as many diamonds as its id. With ids 1, 2, 4 and 8 the sum of a claim tells
        // which quests paid: 3 can only be 1 + 2.
        _board = new QuestBoard(QuestSource.HeroDiary, _ => _quests, (player, id) => player.Give(ItemId.Diamond, id));
        _rules.QuestLists.Add(_board.Source, _board);
        _player = new Player(_store.FindOrCreate([1], 0).Id, _store, _rules);
        Act(_player.BeginDay);
    }

    public void Dispose() => _store.Dispose();

    private static Quest Turns(int id, int target = 1) => new(id, Goal.WheelTurns, 0, target);

    private void Act(Action act)
    {
        act();
        _player.Commit();
    }

    /// <summary>
    /// The request passes through bytes and Decode, as if it had been received. A refusal is thrown
    /// before Commit is reached.
    /// </summary>
    private T Ask<T>(Game code, IMessage request) where T : IMessage
    {
        var reply = (T)_rules.Requests[code].Decode(request.ToByteArray()).Answer(_player)!;
        _player.Commit();
        return reply;
    }

    private int[] States() =>
    [
        .. Ask<S2CQuestTypeInfo>(Game.QuestModuleList, new C2SQuestTypeInfo { SourceType = { _board.Source } })
            .QuestTypeDtos.Single().QuestDtos.Select(quest => quest.State),
    ];

    private long ClaimAll() =>
        Ask<S2CQuestReward>(Game.QuestModuleReward, new C2SQuestReward { SourceType = _board.Source, QuestId = QuestSource.AllQuests })
            .Rewards.Single().Count;

    [Fact]
    public void Taking_all_leaves_what_runs_or_is_held_back()
    {
        _quests = [Turns(1), Turns(2), Turns(4, target: 5), Turns(8) with { IsHeldBack = true }];
        Act(() => _player.Report(Goal.WheelTurns));
        Assert.Equal(1 + 2, ClaimAll());
        Assert.Equal([3, 3, 1, 1], States());
        Assert.Throws<Refusal>(() => ClaimAll());

        // No new turn is reported: the quest is claimable (2) at once because its progress counted
        // while it was held back.
        _quests[3] = Turns(8);
        Assert.Equal([3, 3, 1, 2], States());
    }

    [Theory]
    [InlineData(1, new[] { 1, 3, 3 })]
    [InlineData(5, new[] { 1, 1, 3 })]  // from Wednesday to Monday
    public void A_quest_comes_again_with_its_period(int days, int[] states)
    {
        _quests = [Turns(1) with { Period = Period.Day }, Turns(2) with { Period = Period.Week }, Turns(3)];
        // One turn completes all three quests, and the claim takes them to 3. A 1 afterwards, not
        // a 2, shows that the progress was reset along with the claim.
        Act(() => _player.Report(Goal.WheelTurns));
        ClaimAll();
        _time.Now += TimeSpan.FromDays(days);
        Act(_player.BeginDay);
        Assert.Equal(states, States());
    }

    [Fact]
    public void A_tester_adds_progress()
    {
        _quests = [Turns(1, target: 5)];
        // 2 turns reported and 3 added reach the target of 5 exactly, so the act must add to the
        // progress and not replace it.
        Act(() => _player.Report(Goal.WheelTurns, 2));
        var parameters = new Dictionary<string, string> { ["questType"] = "3", ["questId"] = "1", ["progress"] = "3" };
        Act(() => _rules.GmActs["addQuestProgress"](_player, parameters.GetValueOrDefault));
        Assert.Equal([QuestState.Claimable], States());
    }

    [Fact]
    public void Every_goal_of_the_main_line_can_be_met()
    {
        var line = _rules.Tables.Get<MainQuestConfigTable>().Rows;
        var limits = _rules.Tables.Get<AttributeLevelConfigTable>().Rows[0];
        var all = new Rulebook(_rules.Tables, _rules.Clock, _rules.Chance).WithAllFeatures();
        foreach (var row in line)
        {
            var quest = new Quest(row.TypeId, row.CompleteId, row.CompleteCondition, row.CompleteValue);
            // A goal is followed if it is a count or if some feature offers a state for it, hence
            // the rulebook with all features.
            bool isFollowed = quest.Goal.IsCount() || all.States.Any(state => state.Goal == quest.Goal);
            Assert.True(isFollowed, $"nothing measures {quest}");
            if (quest.Goal is Goal.AttackLevel or Goal.HealthLevel) Assert.InRange(quest.Target, 1, limits.atkMaxLevel);
        }
        Assert.Equal(("90006_50", "300075"), (line[91 - 1].Reward, line[100 - 1].CompleteCondition));
    }
}
