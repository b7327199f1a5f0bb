/*
 * Drives the main screen with simulated server messages, clock steps and pointer input, then reads
 * back what the player would see. Open starts the client and hands over to Login, which feeds in a
 * player message built from _levels, lets 0.1 s pass and shows the screen. The lookup helpers go
 * through Main at the moment of the call, so they follow the screen across logins and reopenings.
 * Buying a level is a request: PlayerMgr.CurState leaves 0 when it goes out, and the test itself
 * must play the server and Receive the answer.
 */
using System.Numerics;
using Kestrune.Tests.Client.Battle;

namespace Kestrune.Tests.Client.Hub;

public class MainScreenTests : BattleTest
{
    /// <summary>
    /// Most costs are 5, so a purse of "4" is one coin short and "5" is just enough. CritRateLevel
    /// starts at 27 because the double-hit row unlocks at level 30, three purchases away.
    /// </summary>
    private readonly AttrsLevel _levels = new()
    {
        AttrSet = new AttrSet { Attack = 10, Hp = 1000, AtkSpeed = 10000, CritRate = 100, CritDmgPercent = 15000 },
        AtkLevel = 1, AtkUpCost = "5", HpLevel = 1, HpUpCost = "5", RestoreHpLevel = 1, RestoreHpUpCost = "5",
        AtkSpeedLevel = 1, AtkSpeedUpCost = "5", CritRateLevel = 27, CritRateUpCost = "5",
        CritDamageLevel = 1, CritDamageUpCost = "5000", TwoHitRateLevel = 1, TwoHitRateUpCost = "5",
        TriHitRateLevel = 1, TriHitRateUpCost = "5",
    };

    private static MainUIView Main => UIRoot.GetSingleUI<MainUIView>()!;
    private static T Find<T>(string name) where T : class => Part<T>(Main, name);
    /// <summary>
    /// ActiveInHierarchy also covers hidden parents: a part that is switched on inside a hidden one
    /// counts as not shown.
    /// </summary>
    private static bool IsShown(string name) => Main.transform!.Find(name)!.GameObject.ActiveInHierarchy;
    private static AttrItem Row(string name) => Find<AttrItem>(name);

    private void Open(string coins)
    {
        Begin();
        Login(coins);
    }

    /// <summary>
    /// Tests call this a second time to log in again without restarting the client. The message
    /// carries a clone of _levels, so a test can change the field between two logins without
    /// touching what was already delivered.
    /// </summary>
    private void Login(string coins = "0")
    {
        Receive(Game.GtPlayerInfo,
            new S2CPlayerInfo { PlayerInfo = new PlayerInfo { PlayerId = 1, Coin = coins }, AttrsLevel = _levels.Clone() });
        Play(0.1f);
        Main.Show();
        SeeIt();
    }

    /// <summary>A server that sells a level to whoever asks, for as long as a finger stays where it is.</summary>
    private static int Hold(string row, float seconds)
    {
        // The row must be on screen, since the press goes to the centre of its canvas area. The
        // finger is not lifted here; the caller has to call PointerInput.Release if it wants the
        // hold to end.
        AttrItem it = Row(row);
        int level = PlayerMgr.Ins.GetAttrLevelByAttrKey(it.AttrKey), bought = 0;
        PointerInput.Press(it.Rect.CanvasArea.Center);
        // Steps of 0.02 s give about 50 rounds for one second. A request is answered in the round
        // in which it is noticed, so the next purchase is not kept waiting by the server.
        for (float time = 0; time < seconds; time += 0.02f)
        {
            Play(0.02f);
            // Zero means that no purchase is waiting for an answer, so this round sells nothing
            // and bought stays as it is.
            if (PlayerMgr.Ins.CurState == 0) continue;
            bought++;
            // AttrKey doubles as the JSON field name, which lets one line fill the right attribute
            // for whichever row is held. The value is a new total, not an increase: 1010 after the
            // first purchase, 1020 after the second.
            AttrSet total = AttrSet.Parser.ParseJson($$"""{ "{{it.AttrKey}}": {{1000 + 10 * bought}} }""");
            Receive(Game.CharacterAttrLevelUp,
                new S2CAttrLevelUp { AttrKey = it.AttrKey, NewLevel = ++level, NextLevelCost = "5", AddAttrs = total });
        }
        return bought;
    }

    [Fact]
    public void Holding_a_card_goes_on_buying_and_tells_the_whole_gain_once()
    {
        Open("1000");
        // The fighting strength is taken before the hold, because the tip at the end must tell the
        // difference over the whole series and not that of the last level.
        BigInteger before = GameRules.player!.Fight;
        int bought = Hold("attackItem", 1);
        // A range is used because the count depends on the pace of the repeat. The level check
        // below follows the real count: 7 purchases from level 1 must read Lv.8.
        Assert.InRange(bought, 5, 12);
        Assert.Equal($"Lv.{1 + bought}", Row("attackItem").level.Content);
        Assert.Null(UIRoot.GetSingleUI<FlyTipsUIView>());

        // The tip is absent while the finger is down and appears once it is lifted, so the order
        // of these steps is what is being tested.
        PointerInput.Release(PointerInput.Position);
        Play(0.1f);
        var gain = Part<Text>(UIRoot.GetSingleUI<FlyTipsUIView>()!, "value_1").Content;
        Assert.EndsWith(AttrUtil.ConverBigAttrToDisplay(GameRules.player.Fight - before, 1, 10), gain);
        Assert.Equal(AttrUtil.Short(GameRules.player.Fight), TextOf("fighting"));
    }

    [Fact]
    public void A_row_that_opens_under_the_finger_ends_the_hold()
    {
        Open("1000");
        Assert.True(Row("doubleHitRateItem").isLock);
        // Three levels open the double hits; the finger stays much longer.
        Assert.Equal(3, Hold("critRateItem", 2));
        Assert.False(Row("doubleHitRateItem").isLock);
        Assert.Null(AnimatedButtonEx.curLongPress);
        PointerInput.Release(PointerInput.Position);
    }

    [Fact]
    public void What_one_player_has_opened_is_locked_for_the_next()
    {
        Open("0");
        // Level 30 meets the condition of the double-hit row. The login with level 1 that follows
        // must lock it again, so the lock has to be worked out from the new data and not kept from
        // the earlier login.
        _levels.CritRateLevel = 30;
        Login();
        Assert.False(Row("doubleHitRateItem").isLock);
        _levels.CritRateLevel = 1;
        Login();
        Assert.True(Row("doubleHitRateItem").isLock);
    }

    [Fact]
    public void What_cannot_be_paid_or_is_locked_says_so()
    {
        Open("4");
        Tap(Row("attackItem"));
        Play(0.1f);
        Assert.Equal("金币不足", Sight.Tip);
        // CurState 0 shows that the refused tap sent no purchase.
        Assert.Equal((0, false), (PlayerMgr.Ins.CurState, Row("attackItem").canBuy.ActiveSelf));
        Tap(Row("doubleHitRateItem"));
        Play(0.1f);
        Assert.Equal("暴击率达到Lv.30时解锁", Sight.Tip);
        Assert.False(Row("doubleHitRateItem").canBuy.ActiveSelf);

        // The balance now equals the cost exactly, which must be enough: 5 coins for a price of 5.
        // The row has to react to the balance message alone, without a new login.
        Receive(Game.PlayerInfoUpdate, new S2CUpdatePlayer { PlayerInfo = new PlayerInfo { PlayerId = 1, Coin = "5" } });
        Assert.True(Row("attackItem").canBuy.ActiveSelf);
        Tap(Row("attackItem"));
        Assert.Equal(1, PlayerMgr.Ins.CurState);
    }

    [Fact]
    public void The_last_level_moves_a_row_behind_those_that_can_be_bought()
    {
        Open("1000");
        // The cost "MAX" in place of a number marks the last level. The 1000 coins rule out lack
        // of money as the reason why the later tap buys nothing.
        Receive(Game.CharacterAttrLevelUp, new S2CAttrLevelUp
        {
            AttrKey = "attack", NewLevel = 2, NextLevelCost = "MAX",
            AddAttrs = new AttrSet { Attack = 20 }
        });
        Assert.True(Row("attackItem").Transform.SiblingIndex > Row("critDamageItem").Transform.SiblingIndex);
        Assert.True(Row("attackItem").maxRoot.ActiveSelf);
        Play(0.02f);
        Tap(Row("attackItem"));
        Assert.Equal(0, PlayerMgr.Ins.CurState);
    }

    /// <summary>
    /// Round 5 shows the boss whether or not the stage is in its cycle. In round 3 the flag
    /// decides: rounds without it, the boss button and cycle icon with it.
    /// </summary>
    [Theory]
    [InlineData(3, false, "roundRoot")]
    [InlineData(3, true, "btnBoss cycleIcon")]
    [InlineData(5, false, "bossRoot")]
    [InlineData(5, true, "bossRoot")]
    public void The_display_shows_rounds_or_the_boss_or_the_way_to_him(int round, bool inCycle, string shown)
    {
        Open("0");
        Main.ShowStageView(true);
        Main.ShowStage("1-1", round, 0.5f, inCycle);
        // The visible names are joined in the order of this array, so "btnBoss cycleIcon" in the
        // test data depends on that order. Comparing the whole string also proves that the other
        // parts are hidden.
        Assert.Equal(shown, string.Join(' ', new[] { "roundRoot", "bossRoot", "btnBoss", "cycleIcon" }.Where(IsShown)));
        Assert.Equal(shown.StartsWith("btnBoss"), TextOf("bossTips").StartsWith("首领太强"));
    }

    /// <summary>
    /// Seconds are rounded up, so 5.1 reads 6, and a value below zero reads 0. The warning begins
    /// at exactly 5, hence the neighbouring cases 5.1 and 5.
    /// </summary>
    [Theory]
    [InlineData(5.1f, "6秒", false)]
    [InlineData(5, "5秒", true)]
    [InlineData(-0.1f, "0秒", true)]
    public void The_last_five_seconds_of_a_boss_warn(float left, string text, bool warns)
    {
        Open("0");
        Main.ShowBossSeconds(left);
        Text seconds = Find<Text>("bossSeconds");
        Assert.Equal((text, warns), (seconds.Content, seconds.Color != Color.White));
    }

    [Fact]
    public void The_lock_screen_tells_where_the_fight_is_and_what_it_has_earned()
    {
        Open("1230");
        Receive(Game.StageMainProgress, new S2CFightStage { CurrentStageId = 300008, Round = 1, TopStageId = 300010 });
        UIRoot.ShowUI<IdleUIView>();
        Play(0.1f);
        // The 1230 coins appear in short form as 1.23A, and the stage name comes from the table
        // row for stage 300008, round 1.
        Assert.Equal((MainStageConfigTable.Ins.Find(300008, 1)!.StageName, "1.23A"), (TextOf("curLevelTxt"), TextOf("coinCount")));
    }

    [Fact]
    public void Tabs_close_each_other_and_themselves()
    {
        // ToDictionary runs at once, so the old conditions are stored before the loop overwrites
        // them. The table is reached through a shared instance, which is why the finally block has
        // to put them back for other tests.
        var rows = new[] { 43, 49 }.Select(id => ModuleConfigTable.Ins.GetConfigItemById(id)!)
            .ToDictionary(row => row, row => row.Condition);
        // The condition "0" counts as met. It is set before Open because a lock is judged when it
        // is first asked about.
        foreach (ModuleConfig row in rows.Keys) row.Condition = "0";
        try
        {
            Open("0");
            Main.OpenDungeon();
            Assert.True(IsShown("dungeonEntrance"));
            Main.OpenGameModeEntrance();
            Assert.Equal((false, true), (IsShown("dungeonEntrance"), IsShown("gameModeEntrance")));
            // A second call leaves the page open. It is the tap on the menu, 140 units beside its
            // centre, that closes it.
            Main.OpenGameModeEntrance();
            Assert.True(Main.IsOverlaps());
            Play(0.4f);
            Tap(Find<RectTransform>("menuRoot").CanvasArea.Center + new Vector2(140, 0));
            Play(0.4f);
            Assert.False(Main.IsOverlaps());
        }
        finally
        {
            foreach ((ModuleConfig row, string condition) in rows) row.Condition = condition;
        }
    }

    [Fact]
    public void A_screen_that_was_put_away_comes_back_whole()
    {
        // With the cache in place a closed screen is put away and handed out again, which the
        // Assert.Same below relies on.
        SpriteUtil.PrecacheUIGameObject(null);
        Open("5");
        GameObject first = Main.transform!.GameObject;
        Main.OpenDungeon();
        Transform tab = first.GetComponent<MainUIBingding>()!.donwItems[2].Transform;
        Assert.True(tab.GetChild(1).GameObject.ActiveSelf);
        // The screen is closed 0.2 s after the tab was opened. On return the tab must show its
        // resting look, first child on and second off, with its layout weight back at 1.
        Play(0.2f);
        Main.Close(true);
        Play(0.1f);
        UIRoot.ShowUI<MainUIView>();
        Play(0.1f);
        Assert.Same(first, Main.transform!.GameObject);
        Assert.Equal((true, false), (tab.GetChild(0).GameObject.ActiveSelf, tab.GetChild(1).GameObject.ActiveSelf));
        Assert.Equal(1, tab.GetComponent<LayoutItem>()!.Grow);

        // One tap must raise the event once. A button whose handler was attached again on
        // reopening would count 2.
        int calls = 0;
        EventDispatcher.AddEventListener(EventID.MAINSTAGE_ENTER_BOSS, () => calls++);
        Main.ShowStageView(true);
        Main.ShowStage("1-1", 1, 0, true);
        SeeIt();
        Tap(Find<FlagButton>("btnBoss"));
        Assert.Equal(1, calls);
        Tap(Row("attackItem"));
        Assert.Equal(1, PlayerMgr.Ins.CurState);
    }

    [Fact]
    public void What_does_not_exist_yet_is_locked_or_hidden()
    {
        Open("0");
        Tap(Find<RectTransform>("menuRoot").CanvasArea.Center);
        Play(0.1f);
        // The centre of the menu belongs to module 43, so the tip must be that row's own unlock
        // text.
        Assert.Equal(ModuleConfigTable.Ins.GetConfigItemById(43)!.UnlockDesc, Sight.Tip);
        Assert.False(Main.IsOverlaps());
        // No endpoint for commands, no seven-day event.
        Assert.Equal((false, false), (IsShown("GMBtn"), IsShown("SevenDayBtn")));
    }

    [Fact]
    public void The_club_opens_its_door_on_the_way_through_the_campaign()
    {
        Open("0");
        Receive(Game.StageMainProgress, new S2CFightStage { CurrentStageId = 300008, Round = 4, TopStageId = 300007 });
        Assert.False(IsShown("clubVipBtn"));
        // Ending round 5 of stage 300008 must bring up the button straight away; no further
        // progress message is received in between.
        MainStageMgr.Ins.ReqEndRound(300008, 5, wasBeated: false, inCycle: false);
        Assert.True(IsShown("clubVipBtn"));
        SeeIt();
        Tap(Find<RectTransform>("clubVipBtn").CanvasArea.Center);
        Play(0.1f);
        Assert.NotNull(UIRoot.GetSingleUI<ClubVipUIView>()?.transform);
    }

    [Fact]
    public void Icons_fly_to_the_counters_of_the_screen_that_is_open()
    {
        Open("0");
        Assert.Equal(Main.CoinTr().CanvasArea.Center, FlyIconPool.GetGeneralEndPos(90001));
        Assert.Equal(Main.HeroMenuBtnTr().CanvasArea.Center, FlyIconPool.GetGeneralEndPos(90003));

        int landed = 0;
        // The two flights differ in their fourth argument alone. One has landed after 0.1 s and
        // both after 1.8 s, each calling back once.
        FlyIconBattle.Fly(90001, Vector2.Zero, FlyIconPool.MainCoinPos, 60, () => landed++);
        FlyIconBattle.Fly(90001, Vector2.Zero, FlyIconPool.MainCoinPos, 0, () => landed++);
        Play(0.1f);
        Assert.Equal(1, landed);
        Play(1.7f);
        Assert.Equal((2, 50), (landed, FlyIconBattle.Ins.Transform.ChildCount));

        Main.Close(true);
        // With the main screen closed there is no counter to fly to, and the target falls back to
        // zero.
        Assert.Equal(Vector2.Zero, FlyIconPool.GetGeneralEndPos(90001));
    }
}
