/*
 * Drives the testers' panel by typing into its fields and tapping its buttons, then compares the
 * client's managers, and in places the server's player, with what should have arrived. The
 * constructor installs the driver's GmSettings, enters the game, holds the fight and opens the
 * panel, so each test starts on the open panel. Most tests then go through Send or Tap and read
 * the result straight afterwards. GmSettings.Current is static, so the former value is put back at
 * the end.
 */
using System.Numerics;

namespace Kestrune.Tests.Client.Core;

/// <summary>Every button of the testers' panel, against the real server.</summary>
public sealed class GmPanelTests : GameTest, IDisposable
{
    private readonly GmSettings? _settings = GmSettings.Current;

    public GmPanelTests()
    {
        GmSettings.Current = Driver.Gm;
        EnterGame();
        HoldFight();
        Tap("OpenGM");
    }

    /// <summary>
    /// Naming IDisposable again on the class makes disposal through the interface arrive here. The
    /// plain Dispose() inside means the inherited method, as an explicit implementation cannot be
    /// called by its simple name, so this does not recurse.
    /// </summary>
    void IDisposable.Dispose()
    {
        GmSettings.Current = _settings;
        Dispose();
    }

    [Fact]
    public void Typed_amounts_arrive_and_what_is_no_number_is_not_sent()
    {
        // 10 to the 25th is far above the largest long, about 9.2 times 10 to the 18th, so a coin
        // amount that passes through a long anywhere would fail the sum below.
        BigInteger coins = PlayerMgr.Ins.GetCoinCountBigInt(), huge = BigInteger.Pow(10, 25);
        long diamonds = PlayerMgr.Ins.DiamonCount;
        Send("AddCoinBtn", ("CoinField", $" {huge} "));
        // If this text were pasted into a request, it could bring a parameter of its own. The sum
        // below leaves room only for the 7 diamonds of the next Send and for no extra coin.
        Send("AddDaimonBtn", ("DaimonField", "5&coin=1"));
        Send("AddDaimonBtn", ("DaimonField", "7"));
        Assert.Equal((coins + huge, diamonds + 7), (PlayerMgr.Ins.GetCoinCountBigInt(), PlayerMgr.Ins.DiamonCount));

        Send("AddItemBtn2", ("ItemIdInput", $"{ItemConfigTable.MINE}"), ("ItemNumInput2", "3"));
        // A dropdown's value is a position and not an item id, so the position is looked up in the
        // list of all item configs.
        Sight.Find("ItemDropDown").GetComponent<Dropdown>()!.Value =
            ItemConfigTable.Ins.GetAllItemConfigList().FindIndex(item => item.TypeId == ItemConfigTable.MINE);
        Send("AddItemBtn", ("ItemNumInput", "20"));
        string address = Driver.Gm.Address(PeltoSDKMgr.url, LoginMgr.Ins.OpenId);
        Send("SendGmBtn", ("GmLabel", $"{address}&act=addItem&items={ItemConfigTable.MINE}_100"));
        // Three ways of adding the same item sum up: 3 by typed id, 20 by dropdown and 100 by the
        // typed request. The total of 123 also relies on the player starting with none.
        Assert.Equal(123, ItemMgr.Ins.GetCount(ItemConfigTable.MINE));
    }

    [Fact]
    public void The_ranges_arrive_whole()
    {
        long drills = ItemMgr.Ins.GetCount(ItemConfigTable.DRILL);
        foreach (string button in (string[])["GetAllEquipBtn", "GetAllAorBtn", "GetAllSkillBtn", "GetAllCompBtn", "GetAllMineToolBtn"])
            Tap(button);

        // The second argument of Range is a count: 10001 to 10031 here, and 20001 to 20031 in the
        // next line.
        Assert.All(Enumerable.Range(10001, 31), id => Assert.True(EquipMgr.Ins.ExistEquip(id)));
        Assert.All(Enumerable.Range(20001, 31), id => Assert.True(EquipMgr.Ins.ExistEquip(id)));
        Assert.All(IdsOf(ItemConfigTable.Category_Skill), id => Assert.True(SkillMgr.Ins.ExistSkill(id)));
        Assert.All(IdsOf(ItemConfigTable.Category_Companion), id => Assert.True(CompanionMgr.Ins.ExistCompanion(id)));
        Assert.Equal(drills + 100, ItemMgr.Ins.GetCount(ItemConfigTable.DRILL));
    }

    [Fact]
    public void Progress_completes_a_quest()
    {
        Assert.Equal(QuestState.Running, QuestMgr.Ins.GetMainQuestState());
        Send("SetQuestProgressBtn", ("QuestIdLabel", $"{QuestMgr.Ins.GetMainQuestId()}"), ("QuestProgressLabel", "1000"));
        Assert.NotEqual(QuestState.Running, QuestMgr.Ins.GetMainQuestState());
    }

    [Fact]
    public void Unlocking_opens_both_ends_and_the_star_mine_then_takes_experience()
    {
        Tap("UnlockModule");
        int[] modules = [.. ModuleConfigTable.Ins.Rows.Select(module => module.TypeId)];
        Assert.All(modules, id => Assert.True(ModuleLockMgr.Ins.IsOpen(id)));
        // The client's answer alone could be right while the server still has a module locked, so
        // both are asked about the same ids.
        OnServer(player => Assert.All(modules, id => Assert.True(player.IsOpen(id))));

        // The new places for skills have shown themselves, instead of all other windows.
        Open<DebugGMUIView>();
        // Level and experience are compared as a pair, so a gain that turns into a level counts as
        // well as one that only raises the experience.
        var before = (StarMineMgr.Ins.MineLevel, StarMineMgr.Ins.MineExp);
        Tap("AddStarMineExpBtn");
        Assert.NotEqual(before, (StarMineMgr.Ins.MineLevel, StarMineMgr.Ins.MineExp));
    }

    [Fact]
    public void The_switches_switch()
    {
        Tap("RemoveAdBtn");
        Assert.True(AdMgr.Ins.IsRemoveAd);
        Tap("CancelAdBtn");
        Assert.False(AdMgr.Ins.IsRemoveAd);

        // The list is emptied first, so that the numbers 100 to 132 found afterwards can only have
        // come after the tap.
        OnServer(player => player.Get<Kestrune.Server.Guide>().Finished.Clear());
        Tap("RemoveGuideBtn");
        OnServer(player => Assert.Equal(Enumerable.Range(100, 33), player.Get<Kestrune.Server.Guide>().Finished));

        Tap("shibeisu");
        // Double speed is switched on after the button was tapped, and the speed must read 10 all
        // the same.
        MainStageMgr.Ins.DoubleSpeed(true);
        Assert.Equal(10, MainStageMgr.Ins.BattleSpeed);
    }

    [Fact]
    public void Open_attributes_can_be_bought_and_show_in_the_dump()
    {
        Give(ItemId.Coin, BigInteger.Pow(10, 9));
        // One tap for each attribute, and the dump must then show level 2 for all six.
        foreach (string name in (string[])["att", "hp", "restoreHp", "atkSpeed", "critRate", "critDamage"]) Tap($"attrUp_{name}");
        Tap("showPlayer");
        Assert.Contains("AtkLevel:2\tHpLevel:2\nRestoreHpLevel:2\tAtkSpeedLevel:2\nCritRateLevel:2\tCritDamageLevel:2\n",
            Part<Text>(UIRoot.GetSingleUI<DebugGMUIView>()!, "information").Content);
    }

    [Fact]
    public void After_the_logout_one_tap_leads_in_again()
    {
        Tap("loginOutBtn");
        Assert.False(IsOpen<DebugGMUIView>());
        Tap("StartBtn");
        Until("the main screen is back", IsOpen<MainUIView>);
    }

    private static List<int> IdsOf(int category) => ItemConfigTable.Ins.GetItemIdsByCategory(category)!;

    /// <summary>
    /// Fields are filled in the given order before the tap, because the button reads what stands in
    /// them at that moment.
    /// </summary>
    private static void Send(string button, params (string Field, string Text)[] entries)
    {
        foreach ((string field, string text) in entries) Type(field, text);
        Tap(button);
    }
}
