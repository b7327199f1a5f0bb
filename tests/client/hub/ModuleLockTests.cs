/*
 * Checks when modules unlock, by replacing conditions in the shared module table and feeding hero,
 * stage and progress events to the client. A condition is a list of type:value pairs joined by
 * "|". ModuleLockMgr judges a module at the first question and remembers the answer, so Given has
 * to come before the first IsOpen for that module. Later progress events can open it, and those
 * openings are collected in _opened. Dispose puts the table back after each test.
 */
namespace Kestrune.Tests.Client.Hub;

public sealed class ModuleLockTests : ClientTest, IDisposable
{
    private const int HeroLevel = 1;

    private readonly Dictionary<ModuleConfig, string> _before = [];
    private readonly List<int> _opened = [];

    public ModuleLockTests()
    {
        // Both managers are fetched before a test sends anything, so that they are there to take
        // the messages.
        _ = (HeroMgr.Ins, ModuleLockMgr.Ins);
        EventDispatcher.AddEventListener<int>(EventID.MODULE_UNLOCK, _opened.Add);
    }

    public void Dispose()
    {
        foreach ((ModuleConfig row, string condition) in _before) row.Condition = condition;
    }

    /// <summary>What a module waits for, instead of what the table says.</summary>
    private void Given(int module, string condition)
    {
        ModuleConfig row = ModuleConfigTable.Ins.GetConfigItemById(module)!;
        // TryAdd keeps the first value stored for a row. If a test sets the same module twice,
        // Dispose still restores the table's condition and not the test's earlier one.
        _before.TryAdd(row, row.Condition);
        row.Condition = condition;
    }

    /// <summary>
    /// Heroes get consecutive ids from 100001, so HeroesHave(10) describes one hero, 100001, at
    /// level 10.
    /// </summary>
    private static void HeroesHave(params int[] levels) => Receive(Game.HeroInfoList, new S2CHeroList
    {
        Dresses = 100001,
        Heros = { levels.Select((level, i) => new HeroItem { ItemConfigId = 100001 + i, Level = level }) },
    });

    private static bool IsOpen(int module) => ModuleLockMgr.Ins.IsOpen(module);
    private static void Progress(int type) => EventDispatcher.TriggerEvent(EventID.MODULE_CHECK_UNLOCK, type);

    [Fact]
    public void A_lock_is_judged_when_first_asked_and_then_only_on_its_own_kind_of_progress()
    {
        Given(20, "1:30|9:3");
        Assert.False(IsOpen(20));
        // This first list raises the level to 30 but does not open the module, since the
        // remembered answer stands until progress of kind 1 is reported. Progress of kind 2 leaves
        // it locked too.
        HeroesHave(30);
        Assert.False(IsOpen(20));
        Progress(2);
        Assert.False(IsOpen(20));
        Progress(HeroLevel);
        Assert.True(IsOpen(20));
        Assert.Equal([20], _opened);

        // Once open it stays so; asked for the first time it is judged by what is true now.
        HeroesHave(1);
        Progress(HeroLevel);
        Given(21, "1:30");
        Assert.Equal((true, false), (IsOpen(20), IsOpen(21)));
        ModuleLockMgr.Ins.ResetData();
        Assert.False(IsOpen(20));
    }

    [Fact]
    public void A_level_gained_opens_what_waits_for_it()
    {
        Given(20, "1:2");
        HeroesHave(1);
        Assert.False(IsOpen(20));
        // Unlike a first list, a later one that raises a known hero from 1 to 2 opens the module
        // without a separate progress event.
        HeroesHave(2);
        Assert.True(IsOpen(20));
    }

    [Fact]
    public void A_stage_opens_one_thing_when_it_is_cleared_and_another_when_it_is_reached()
    {
        const int Cleared = 300005;
        _ = MainStageMgr.Ins;
        // Kind 2 looks at the cleared stage, 300005, and kind 3 at the one reached, 300006. So
        // 2:300005 and 3:300006 are met, while 2:300006 and 3:300007 are each one stage too far.
        Receive(Game.StageMainProgress, new S2CFightStage { CurrentStageId = Cleared + 1, Round = 1, TopStageId = Cleared });
        Given(20, $"2:{Cleared}");
        Given(21, $"2:{Cleared + 1}");
        Given(22, $"3:{Cleared + 1}");
        Given(23, $"3:{Cleared + 2}");
        Assert.Equal([true, false, true, false], new[] { 20, 21, 22, 23 }.Select(IsOpen));
    }

    [Fact]
    public void A_place_waits_for_the_one_before_and_opens_with_it()
    {
        Given(25, "1:30");
        Given(26, "1:5|17:25");
        Given(33, "1:30");
        Given(34, "0:0|17:33");  // no progress of its own will come
        Given(40, "1:5|17:25");
        // Level 10 already satisfies 1:5, so modules 26 and 40 are held back by 17:25 alone, that
        // is, by module 25 still being locked.
        HeroesHave(10);
        // The later ones stand in the list first, and have been judged when the place before them opens.
        Assert.Equal((false, false, false, false), (IsOpen(26), IsOpen(40), IsOpen(25), IsOpen(34)));
        HeroesHave(30);
        Assert.Equal((true, true, true), (IsOpen(25), IsOpen(26), IsOpen(34)));
        // Module 26 can be reached twice, by the hero progress and by the opening of 25, yet its
        // unlocking must be announced once.
        Assert.Equal(_opened.Count, _opened.Distinct().Count());
        Assert.Contains(26, _opened);
    }

    [Fact]
    public void Modules_that_wait_for_each_other_stay_locked()
    {
        // 38 and 39 wait for each other and 40 waits for itself. Judging them has to come to an
        // end instead of going round in circles, and the answer is locked.
        Given(38, "1:0|17:39");
        Given(39, "1:0|17:38");
        Given(40, "1:0|17:40");
        Assert.Equal((false, false, false), (IsOpen(38), IsOpen(39), IsOpen(40)));
        Progress(HeroLevel);
        Assert.Empty(_opened);
    }

    [Theory]
    [InlineData("0", true)]
    [InlineData("0:0", true)]
    [InlineData("10:0", false)]  // no rule
    [InlineData("99:0", false)]
    [InlineData("4:0", false)]   // no quest has come
    [InlineData("5:0", false)]   // no dungeon has come
    [InlineData("16:0", false)]
    public void A_condition_that_nobody_can_judge_is_not_met(string condition, bool open)
    {
        Given(44, condition);
        Assert.Equal(open, IsOpen(44));
    }

    [Fact]
    public void A_module_without_a_row_is_locked_and_says_nothing()
    {
        ExpectError("987654");
        Assert.Equal("", ModuleLockMgr.Ins.GetModuleLock(987654, out bool open, out bool shown));
        Assert.Equal((false, false), (open, shown));
        Progress(0);
        // The unknown id gets an entry of its own beside those of the table, hence the one extra.
        Assert.Equal(ModuleConfigTable.Ins.GetConfigItemCount() + 1, ModuleLockMgr.Ins.GetModuleLockDic().Count);
    }
}
