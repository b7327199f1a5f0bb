/*
 * Tests the player, the rulebook and the item texts with a small feature of its own, BeachRules,
 * whose state is the part Beach. The constructor registers the feature, creates a player and
 * commits his entering, so the tests start with nothing left to send. Most of them go through Act,
 * which runs a change, commits it with a reply and returns the codes of the frames in the order
 * they would leave. The feature ties shells, quest and gates into a loop, where a change of one
 * can set off the next.
 */
namespace Kestrune.Tests.Server;

/// <summary>What every feature builds on, seen through a made-up one.</summary>
public sealed class PlayerTests : StrictTest, IDisposable
{
    /// <summary>
    /// Shell is an item and the others are modules, so the equal numbers of Shell and First do not
    /// clash.
    /// </summary>
    private const int Shell = 1, First = 1, Second = 2, Shut = 3;
    private const Game ShellList = Game.HeroInfoList, OtherList = Game.GuideInfoList, Note = Game.TipsInfo, Reply = Game.AdWatched;

    /// <summary>
    /// Second comes before First although its condition names First, so the gates cannot all be
    /// opened by one pass down the table.
    /// </summary>
    private static readonly ConfigTables Tables = TestServer.TablesWith(
    [
        new ModuleConfig { TypeId = Second, ModuleName = "", Condition = $"0:0|17:{First}" },
        new ModuleConfig { TypeId = First, ModuleName = "", Condition = "12:2" },
        new ModuleConfig { TypeId = Shut, ModuleName = "", Condition = "12:99" },
    ]);

    private readonly TestClock _time = new();
    private readonly Store _store = new(null);
    private readonly Rulebook _rules;
    private readonly Player _player;

    public PlayerTests()
    {
        _rules = new Rulebook(Tables, new GameClock(_time, Tables), new Random(1));
        // The object can be dropped, since its constructor has registered all it does with the
        // rulebook.
        _ = new BeachRules(_rules);
        _player = new Player(_store.FindOrCreate([1], 0).Id, _store, _rules);
        _player.Enter();
        // Sends off what entering has queued. Otherwise those frames would show up in the first
        // Act of a test.
        _player.Commit();
        _player.HasEntered = true;
    }

    public void Dispose() => _store.Dispose();

    private Game[] Act(Action<Player> act)
    {
        act(_player);
        return [.. _player.Commit(new Frame(Reply, new S2CTips())).Select(frame => frame.Code)];
    }

    [Fact]
    public void Counts_leave_first_and_each_list_once_on_its_side_of_the_reply()
    {
        // The calls below are made in another order than the frames leave. Two gifts of shells
        // lead to one ShellList, and it precedes OtherList, as it does in the constructor of
        // BeachRules.
        Assert.Equal([Game.PlayerInfoUpdate, Note, ShellList, OtherList, Reply], Act(player =>
        {
            player.Resend(OtherList);
            player.Give($"{Shell}_1,{Shell}_2,{ItemId.Coin}_5");
            player.Push(Note, new S2CTips());
        }));
        // Give asks for ShellList too, by way of Add, but the list still leaves once and stays
        // behind the reply.
        Assert.Equal([Reply, Note, ShellList], Act(player =>
        {
            player.ResendAfterReply(ShellList);
            player.Give(Shell, 1);
            player.PushAfterReply(Note, new S2CTips());
        }));
        Assert.Equal([Reply], Act(_ => { }));
    }

    [Fact]
    public void A_keeper_counts_and_is_paid_from()
    {
        Act(player => player.Give(Shell, 1));
        // Both refusals leave the count at 1: one asks for more than there is, the other for a
        // negative number.
        Assert.Throws<Refusal>(() => _player.Pay(Shell, 2));
        Assert.Throws<Refusal>(() => _player.Pay(Shell, -1));
        Assert.Equal(1, _player.Count(Shell));

        Act(player => player.Pay(Shell, 1));
        Assert.Equal(0, _player.Count(Shell));
        // Shells live in Beach, as BeachRules keeps them, so the bag never gets an entry for them.
        Assert.Empty(_player.Get<Bag>().Items);
    }

    [Theory]
    [InlineData(ItemId.Coin, "999", false)]
    [InlineData(ItemId.Coin, "1000", true)]
    [InlineData(ItemId.Diamond, "1000", false)]
    [InlineData(ItemId.Diamond, "9223372036854775808", true)]
    public void Many_coins_are_told_as_a_large_count(int item, string count, bool isLarge)
    {
        ShowItem told = ItemText.Parse($"{item}_{count}").Single();
        // The number is parsed only where the count is small. The last row is one more than a long
        // can hold and would overflow.
        Assert.Equal((isLarge, isLarge ? count : "", isLarge ? 0 : long.Parse(count)), (told.HasLargeCount, told.LargeCount, told.Count));
        Assert.Equal(count, $"{told.Amount}");
    }

    [Fact]
    public void A_forgotten_act_counts_for_nothing_and_tells_nothing()
    {
        _player.Report(Goal.WheelTurns);
        _player.Give(Shell, 1);
        _player.Forget();
        // Neither the gift nor its list is left over for the next commit.
        Assert.Equal([Reply], Act(_ => { }));
        Assert.Equal(0, _player.Progress(Goal.WheelTurns));
    }

    [Theory]
    [InlineData(-3, 7, 7, 1)]  // a clock that is set back begins nothing anew
    [InlineData(0, 7, 7, 1)]
    [InlineData(4, 0, 7, 2)]   // Sunday
    [InlineData(5, 0, 0, 2)]
    [InlineData(7, 0, 0, 2)]
    public void Counts_run_over_the_day_the_week_and_the_life(int daysAfterWednesday, long day, long week, long daysPlayed)
    {
        // The runs are 3 + 4 = 7 in all, but only 3 of them are of the first kind, which is asked
        // for by itself below.
        Act(player => player.Report(Goal.DungeonRuns, 3, of: DungeonConfigTable.Boss));
        Act(player => player.Report(Goal.DungeonRuns, 4, of: DungeonConfigTable.Money));
        _time.Now += TimeSpan.FromDays(daysAfterWednesday);
        Act(player => player.Enter());

        // The periods come in the order life, day, week. Kind 0 takes all kinds together, and the
        // sum over the life is 7 whatever the clock says.
        Assert.Equal([7, day, week], Enum.GetValues<Period>().Select(period => _player.Progress(Goal.DungeonRuns, 0, period)));
        Assert.Equal(3, _player.Progress(Goal.DungeonRuns, DungeonConfigTable.Boss));
        // Only days on which the player enters are counted: a week later there are 2, not 8.
        Assert.Equal(daysPlayed, _player.Progress(Goal.DaysPlayed));
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(2, 10)]
    [InlineData(3, 0)]
    [InlineData(0, 11)]
    public void The_shares_of_a_state_add_up_for_a_quest_that_takes_any(int category, long owned)
    {
        Act(player => player.Give(Shell, 1));
        // One shell is measured for category 1 and a fixed 10 for category 2. Category 3 has no
        // measure and gives 0, and category 0 adds up to 11.
        Assert.Equal(owned, _player.Progress(Goal.ItemsOwned, category));
    }

    [Fact]
    public void Gates_open_in_the_act_that_meets_them_and_never_close()
    {
        Assert.Equal((int)Tip.Locked, Assert.Throws<Refusal>(() => _player.Require(First)).TipId);

        // The shell moves the quest, the quest opens a gate, that one the next, and its gift moves the quest again.
        Act(player => player.Give(Shell, 2));
        Assert.Equal((true, true, false), (_player.IsOpen(First), _player.IsOpen(Second), _player.IsOpen(Shut)));
        // Two shells make the quest 2, which opens First and then Second. The gift of Second adds
        // a shell, so both shells and quest end at 3.
        Assert.Equal(3, _player.Get<Beach>().Quest);

        Act(player => player.Pay(Shell, 3));
        Act(player => player.OpenAll());
        _player.Require(First);
        _player.Require(Shut);
        // OpenAll did not hand out the gift of Second again, as that gate was already open.
        Assert.Equal(0, _player.Count(Shell));
    }

    [Fact]
    public void Coin_bonuses_add_and_multiply_as_the_client_shows_them()
    {
        // Each source adds 5000, which is half of 10,000. Four that multiply give 10,000 * 1.5^4 =
        // 50,625, and two that are added give 5,000 each.
        foreach (var source in Enum.GetValues<AttrSource>())
            _rules.Attributes.Add(source, _ => new AttrSet { CoinAddPercent = 5000 });

        // Four systems multiply, two are added, research has no say.
        Assert.Equal(50625 + 10000, _player.Boosted(10000, AttrId.CoinAddPercent));
    }

    [Fact]
    public void Weighted_draws_follow_their_weights()
    {
        var drawn = Enumerable.Range(0, 4000).CountBy(_ => _rules.Chance.Pick([0, 1, 3], weight => weight)).ToDictionary();
        Assert.DoesNotContain(0, drawn);
        // Weight 3 of 4 in all should take about 3000 of the 4000 draws. The limits leave room for
        // chance, and the weight 0 must never be drawn.
        Assert.InRange(drawn[3], 2850, 3150);
    }

    private sealed class Beach : IPart
    {
        public static string Key => "Beach";

        /// <summary>
        /// Quest is only set after a change, from Shells, so within an act it can lag behind.
        /// </summary>
        public int Shells, Quest;
    }

    private sealed class BeachRules : Feature, IKeeper
    {
        public BeachRules(Rulebook rules) : base(rules)
        {
            Lists(ShellList, _ => new S2CHeroList());
            Lists(OtherList, _ => new S2CGuideList());
            // Makes this object the one that is asked to count, add and take shells.
            KeepsItem(Shell, this);
            Measures(Goal.ItemsOwned, of: 1, player => player.Get<Beach>().Shells);
            Measures(Goal.ItemsOwned, of: 2, _ => 10);
            // Runs again when the gift of a gate changes the shells, which is how the quest gets
            // from 2 to 3.
            AfterChange(player => player.Get<Beach>().Quest = player.Get<Beach>().Shells);
            Reaches(ConditionTypes.HasQuest, player => player.Get<Beach>().Quest);
            OnOpen(Second, player => player.Give(Shell, 1));
        }

        public long Count(Player player, int itemId) => player.Get<Beach>().Shells;

        public List<ShowItem> Add(Player player, int itemId, int count)
        {
            player.Get<Beach>().Shells += count;
            player.Resend(ShellList);
            return [ShowItem.Of(itemId, count)];
        }

        /// <summary>
        /// Takes without checking what is there. The refusals of Pay come before this is called.
        /// </summary>
        public void Take(Player player, int itemId, int count) => player.Get<Beach>().Shells -= count;
    }
}
