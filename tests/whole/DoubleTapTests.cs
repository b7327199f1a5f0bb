/*
 * Taps faster than the game answers and counts the requests that leave. Note is attached to
 * NetProxy.MessagePassed for the life of a test and writes each sent message into _sent. A test
 * usually enters a window, fixes a place, clears _sent so that the way in does not count, taps,
 * and then counts one kind of request. DoubleClick makes two clicks with a pause, TapOn a whole
 * row of them, and TapTwice two taps on a slow line. Other tests guard the opposite: taps that are
 * meant must all count.
 */
using System.Numerics;
using Kestrune.Network;

namespace Kestrune.Tests.Whole;

/// <summary>What costs something is asked for once, however impatient the player and however slow the line.</summary>
public class DoubleTapTests : WholeGameTest
{
    private const string LeagueShop = "OpenActivity EnterLeague OpenShop";

    /// <summary>
    /// In the order of sending, repeats included. What counts is what has come since the last
    /// Clear.
    /// </summary>
    private readonly List<Game> _sent = [];

    public DoubleTapTests() => NetProxy.MessagePassed += Note;

    public override void Dispose()
    {
        // Taken off before the base cleans up. A handler left on would keep this instance alive
        // and go on writing.
        NetProxy.MessagePassed -= Note;
        base.Dispose();
    }

    [Theory]
    [InlineData(Sample.Top, "fight dungeonItems[0]/btnEnterGreen", "btnEnter", Game.StageEnterDungeon)]
    [InlineData(Sample.Top, "fight dungeonItems[0]/btnEnterGreen btnSaodan", "btnSweep", Game.StageSweepDungeon)]
    [InlineData(Sample.Top, "shop equipmentPanel/summon_11_Btn", "SummonRewardsUIView/Summon_11", Game.SummonLottery)]
    [InlineData(Sample.Top, "OpenActivity EnterLeague", "StartDiamond", Game.LeaguesSeasonEnterFight)]
    [InlineData(Sample.Top, LeagueShop, "BuyItem", Game.ShopBuy)]
    [InlineData(Sample.Top, LeagueShop, "RefreshShop", Game.ShopRefresh)]
    [InlineData(Sample.Week, "shop OpenDailyShop", "免费", Game.ShopBuy)]
    [InlineData(Sample.Week, "OpenBook", "_upgradeBtn", Game.CollectionUpgrade)]
    public void The_second_tap_sends_nothing(Sample sample, string way, string button, Game request)
    {
        EnterGame(sample);
        Enter(way);
        // Longer than the two seconds after which he means what he sees, so the first tap has to
        // count.
        Play(3);
        TapTwice(button);
        // Exactly one entry must equal the request; other messages in between, such as heartbeats,
        // do no harm.
        Assert.Single(_sent, request);
    }

    /// <summary>No window holds him for so long, and a line can do it before it counts as lost.</summary>
    [Theory]
    [InlineData("shop equipmentPanel/summon_11_Btn", "SummonRewardsUIView/Summon_11", Game.SummonLottery)]
    [InlineData("hero trait", "TraitsUIView/ChangeBtn", Game.TraitRefresh)]
    public void Who_taps_on_while_the_line_stalls_pays_once(string way, string button, Game request)
    {
        EnterGame(Sample.Week);
        Enter(way);
        Play(6);
        // Fixed before the first tap, because the button may be covered while an answer is
        // awaited.
        RectTransform place = Sight.Find(button).Rect;
        _sent.Clear();
        Driver.Line.Delay = 15;
        // 28 taps half a second apart take 14 seconds, less than the delay of 15, so no answer
        // comes in between.
        for (int taps = 0; taps < 28; taps++, Play(0.5f)) Tap(place);
        Assert.Single(_sent, request);

        Driver.Line.Delay = 0;
        // By now 22 seconds have gone by, and the answer due after 15 is in. The next tap must
        // send the second request, or the button would have stayed dead.
        Play(8);
        Tap(button);
        Assert.Equal(2, _sent.Count(it => it == request));
    }

    /// <summary>The next heartbeats leave before the first is answered.</summary>
    [Theory]
    [InlineData(3, 9)]
    [InlineData(9, 3)]
    [InlineData(12, 3)]
    public void Who_taps_on_over_a_slow_line_pays_once_for_each_answer(float delay, int times)
    {
        EnterGame(Sample.Week);
        // Enough for each refresh, so that the line alone limits their number and not a refusal.
        Give(ItemId.Diamond, 10_000);
        Enter(LeagueShop);
        Play(6);
        RectTransform place = Sight.Find("RefreshShop").Rect;
        _sent.Clear();
        Driver.Line.Delay = delay;
        // A new request can leave only when the last one is answered. In 27 seconds a delay of 3
        // allows 9, a delay of 9 allows 3, and a delay of 12 also 3, at about 0, 12 and 24.
        for (double end = Time.UnscaledNow + 27; Time.UnscaledNow < end; Play(0.2f)) Tap(place);
        Assert.Equal(times, _sent.Count(it => it == Game.ShopRefresh));
    }

    /// <summary>A request that a second click on what comes under the pointer would send, and how many the first one sends.</summary>
    public static TheoryData<Sample, string, string, Game, int, float> DoubleClicks()
    {
        (Sample Sample, string Way, string Button, Game Request, int Clicked)[] clicks =
        [
            (Sample.Week, "OpenActivity EnterLeague", "StartLeague", Game.LeaguesSeasonFightEnd, 0),
            (Sample.Top, "OpenActivity EnterLeague", "StartDiamond", Game.LeaguesSeasonFightEnd, 0),
            (Sample.Top, "OpenActivity EnterLeague", "OpenShop", Game.ShopBuy, 0),
            (Sample.Week, LeagueShop, "RefreshShop", Game.ShopRefresh, 1),
            (Sample.Top, "hero WeaponBtn", "ZhaoHuanBtn", Game.SummonLottery, 0),
            (Sample.Top, "institute", "_entranceBtns[0]", Game.MiningExcavateBlock, 0),
            (Sample.Top, "fight dungeonItems[4]/btnEnterGreen btnEnter", "BtnEnter", Game.SdkChargeCreateDravokOrder, 0),
        ];
        // Seven clicks with three pauses each give 21 cases.
        return new(
            from click in clicks
            from pause in (float[])[0.1f, 0.3f, 0.5f]
            select (click.Sample, click.Way, click.Button, click.Request, click.Clicked, pause));
    }

    [Theory]
    [MemberData(nameof(DoubleClicks))]
    public void A_double_click_does_no_more_than_a_click(
        Sample sample, string way, string button, Game request, int clicked, float pause)
    {
        EnterGame(sample);
        Enter(way);
        Play(1);
        _sent.Clear();
        DoubleClick(button, pause);
        // Where the request belongs to what appears under the pointer, clicked is 0. RefreshShop
        // itself sends one, so there a second would be the mistake.
        Assert.Equal(clicked, _sent.Count(it => it == request));
    }

    /// <summary>The game itself opens the shop there. His finger lies so far from the middle of the button.</summary>
    [Theory]
    [InlineData(1280, "hero skill", "ZhaoHuanBtn", 96, Game.SummonLottery)]
    [InlineData(1680, "OpenBenediction", "BuyBenedcition", 0, Game.SdkChargeCreateDravokOrder)]
    public void Who_taps_on_at_a_way_to_the_shop_pays_nothing(int height, string way, string button, float aside, Game payment)
    {
        EnterGame(Sample.Week);
        // Resized before the way in, since the height decides what comes to lie under the finger.
        Screen.Resize(720, height);
        Give(ItemId.Diamond, 10_000);
        foreach (float pause in (float[])[0.1f, 0.2f, 0.35f, 0.5f])
        {
            Enter(way);
            _sent.Clear();
            // Fixed while the first page is open; the taps then stay there, whatever the shop puts
            // in that place.
            Vector2 at = Sight.Find(button).Rect.CanvasArea.Center + new Vector2(aside, 0);
            TapOn(at, pause);
            Assert.DoesNotContain(payment, _sent);
            // What lies there can be had once he has paused.
            Tap(at);
            Play(0.5f);
            // Shows that the paying button really lies at this place. Otherwise the check before
            // could pass on an empty spot.
            Assert.Contains(payment, _sent);
            GoHome();
        }
    }

    /// <summary>As after a boss who has opened a slot.</summary>
    [Theory]
    [InlineData(0.15f)]
    [InlineData(0.3f)]
    [InlineData(0.45f)]
    public void Who_taps_on_as_a_page_opens_by_itself_changes_nothing_there(float pause)
    {
        EnterGame(Sample.Week);
        Enter("friend");
        // The centres of the slots' buttons, noted while their page is open, to be used after it
        // has closed.
        Vector2[] places = [.. Sight.Tappable().Where(part => part.Name == "state").Select(part => part.Rect.CanvasArea.Center)];
        Enter("");
        // Needs a place that also hits something on the screen he is back on, for the tapping has
        // to begin before the page opens. First throws if there is none.
        Vector2 at = places.First(place => PointerInput.TargetAt(place) != null);
        int[] worn = [.. CompanionMgr.Ins.Dresses];
        Tap(at);
        // Sets off the unlocking by hand, for the module two after that of the first slot. The
        // taps before and after it go to the same place.
        EventDispatcher.TriggerEvent(EventID.MODULE_UNLOCK, CompanionMgr.Ins.Kind.FirstSlotModule + 2);
        TapOn(at, pause);
        Assert.True(IsOpen<CompanionUIView>());
        Assert.Equal(worn, CompanionMgr.Ins.Dresses);
    }

    /// <summary>What a click has opened would be closed by the next one on the same button.</summary>
    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.3f)]
    public void A_double_click_on_a_tab_opens_its_page_and_another_closes_it(float pause)
    {
        EnterGame(Sample.Week);
        DoubleClick("friend", pause);
        Assert.True(IsOpen<CompanionUIView>());
        // DoubleClick ends with two seconds of rest, so this pair stands for a new wish and is not
        // taken for more of the first.
        DoubleClick("friend", pause);
        Assert.False(IsOpen<CompanionUIView>());
    }

    /// <summary>The plus of a companion becomes his minus.</summary>
    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.3f)]
    public void A_double_click_puts_a_companion_on_and_another_takes_it_off(float pause)
    {
        EnterGame(Sample.Week);
        Enter("friend");
        int worn = Worn();
        DoubleClick("CompanionUIView/state", pause);
        Assert.Equal(worn + 1, Worn());
        DoubleClick("CompanionUIView/state", pause);
        Assert.Equal(worn, Worn());

        // Only ids above 0 are companions; an empty slot does not count.
        static int Worn() => CompanionMgr.Ins.Dresses.Count(id => id > 0);
    }

    [Fact]
    public void A_double_click_locks_a_trait()
    {
        EnterGame(Sample.Week);
        Enter("hero trait");
        bool wasLocked = TraitsMgr.Ins.LockStates[0];
        DoubleClick("TraitsItems[0]", 0.1f);
        // Two clicks that both counted would end where they began, so the change shows that just
        // one did.
        Assert.NotEqual(wasLocked, TraitsMgr.Ins.LockStates[0]);
    }

    /// <summary>Who was told to switch it on must not leave it off.</summary>
    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.3f)]
    public void A_double_click_switches_the_skills_over_once(float pause)
    {
        EnterGame(Sample.Week);
        bool was = GameSettingMgr.Ins.IsAutoSkill;
        DoubleClick("Auto", pause);
        Assert.NotEqual(was, GameSettingMgr.Ins.IsAutoSkill);
        DoubleClick("Auto", pause);
        Assert.Equal(was, GameSettingMgr.Ins.IsAutoSkill);
    }

    /// <summary>No tap can mean what a window has just uncovered, and the next one can.</summary>
    [Theory]
    [InlineData("shop equipmentPanel/summon_11_Btn", "SummonRewardsUIView/Close", "equipmentPanel/summon_11_Btn", Game.SummonLottery)]
    [InlineData("OpenActivity EnterLeague rulesBtn", "clickBtn", "StartLeague", Game.LeaguesSeasonEnterFight)]
    [InlineData(
        "institute _entranceBtns[2] btnStarInfo StarInfoUIView/btnHero", "StarMHeroUIView/btnClose", "btnUpgrade", Game.StarUpgrade)]
    public void What_a_closed_window_has_hidden_is_sold_once_he_has_seen_it(
        string way, string close, string costly, Game request)
    {
        EnterGame(Sample.Week);
        Give(ItemId.BronzeStarCoin, 100_000);
        Give(ItemId.Diamond, 10_000);
        Enter(way);
        Play(6);
        // Found while the window still covers it, so that the tap can follow the closing at once.
        Vector2 at = Sight.Find(costly).Rect.CanvasArea.Center;
        Tap(Sight.Find(close).Rect);
        _sent.Clear();
        // The tap 0.1 seconds after the closing must send nothing, and the one about 0.3 seconds
        // after it must send one request.
        Play(0.1f);
        Tap(at);
        Play(0.2f);
        Assert.DoesNotContain(request, _sent);
        Tap(at);
        Play(0.2f);
        Assert.Single(_sent, request);
    }

    [Fact]
    public void Nor_is_it_sold_before_in_slow_frames()
    {
        EnterGame(Sample.Week);
        Enter("shop equipmentPanel/summon_11_Btn");
        Play(6);
        Vector2 close = Sight.Find("SummonRewardsUIView/Close").Rect.CanvasArea.Center;
        Vector2 summon = Sight.Find("equipmentPanel/summon_11_Btn").Rect.CanvasArea.Center;
        _sent.Clear();
        // The summon tap is read in about 0.3 seconds after the closing but was made 0.12 earlier,
        // at about 0.18. It must be judged by when the finger was down, not by when the slow frame
        // got to it.
        foreach ((Vector2 at, float ago, float frame) in new[] { (close, 0, 0.2f), (default, 0, 0.1f), (summon, 0.12f, 0.2f) })
        {
            // A default place means a frame without any touch.
            if (at != default) PointerInput.Press(at, ago: ago);
            if (at != default) PointerInput.Release(at, ago: ago);
            Driver.Frame(frame);
        }
        Play(0.2f);
        Assert.DoesNotContain(Game.SummonLottery, _sent);
        // Makes sure that the first tap did close the window, without which the second could not
        // have hit the button.
        Assert.False(IsOpen<SummonRewardsUIView>());
    }

    /// <summary>He asks again for what was free, and the answer brings the price while his finger is down.</summary>
    [Theory]
    [InlineData(0.04f)]
    [InlineData(0.08f)]
    [InlineData(0.12f)]
    [InlineData(0.16f)]
    public void A_press_that_began_on_a_free_button_never_pays(float delay)
    {
        EnterGame(Sample.Week);
        Give(ItemId.Diamond, 10_000);
        Enter(LeagueShop);
        Play(1);
        Vector2 at = Sight.Find("RefreshShop").Rect.CanvasArea.Center;
        _sent.Clear();
        Driver.Line.Delay = delay;
        // A round takes 0.14 seconds, 0.08 down and 0.06 up. A request sent at the first release,
        // with a delay of 0.08, is answered at 0.16, while the second press lasts from 0.14 to
        // 0.22.
        for (int i = 0; i < 6; i++)
        {
            PointerInput.Press(at);
            Play(0.08f);
            PointerInput.Release(at);
            Play(0.06f);
        }
        Assert.Single(_sent, Game.ShopRefresh);
    }

    /// <summary>An advert button that goes must not make room for one that costs something.</summary>
    [Theory]
    [InlineData("hero trait", "TraitsUIView/AdBtn", "TraitsUIView/ChangeBtn", ItemId.TraitEssence)]
    [InlineData("hero ChangeBtn", "HeroDetailUIView/AdBtn", "HeroDetailUIView/LevelupBtn", ItemId.ExpStone)]
    public void The_place_of_an_advert_button_stays_empty(string way, string advert, string costly, int currency)
    {
        EnterGame(Sample.Week);
        // One card lets a single advert count, after which its button goes. The currency is
        // emptied, so the other button stands there without being affordable.
        OnServer(player =>
        {
            player.Give(ItemId.AdvertFreeCard, 1);
            player.Pay(currency, player.Count(currency));
        });
        Enter(way);
        Box before = Sight.Find(costly).Rect.CanvasArea;
        Tap(advert);
        Assert.False(Sees(advert));
        // The whole area is compared, so a button that only grew into the gap would fail as well.
        Assert.Equal(before, Sight.Find(costly).Rect.CanvasArea);
    }

    /// <summary>Not ten times a second. The server may have been asked once more by then.</summary>
    [Theory]
    [InlineData("hero ChangeBtn", "HeroDetailUIView/LevelupBtn", ItemId.ExpStone)]
    [InlineData("hero trait", "TraitsUIView/ChangeBtn", ItemId.TraitEssence)]
    [InlineData("hero supplies SuppliesUIView/Item[0]", "StrengthBtn", ItemId.Can)]
    [InlineData("institute _entranceBtns[2] StarInfo", "btnUpgrade", ItemId.BronzeStarCoin)]
    public void A_hold_ends_with_the_refusal(string way, string button, int currency)
    {
        EnterGame(Sample.Week);
        OnServer(player => player.Pay(currency, player.Count(currency)));
        // The last part of this way is only a mark in the test data: the window is opened directly
        // instead of by a tap.
        if (way.EndsWith("StarInfo")) Open<StarInfoUIView>();
        else Enter(way);
        // Cleared after the way in, so that only the hold itself is counted.
        Sound.Played.Clear();
        Driver.Tips.Clear();
        Hands.Hold(button, 2);
        // A refusal may be heard or read, so both are added up. Ten a second would come to about
        // 20 in this hold.
        Assert.InRange(Sound.Played.Count(sound => sound == "refuse") + Driver.Tips.Count, 1, 2);
    }

    /// <summary>It costs the ticket without a question.</summary>
    [Theory]
    [InlineData("fight dungeonItems[0]/btnEnterGreen btnEnter", "btnEscape", 1280)]
    [InlineData("fight dungeonItems[0]/btnEnterGreen btnEnter", "btnEscape", 1680)]
    [InlineData("OpenActivity EnterLeague StartLeague", "escapeBtn", 1280)]
    [InlineData("OpenActivity EnterLeague StartLeague", "escapeBtn", 1680)]
    public void The_way_out_of_a_fight_lies_where_no_button_was(string way, string escape, int height)
    {
        EnterGame(Sample.Week);
        Screen.Resize(720, height);
        HoldFight();
        string[] steps = way.Split(' ');
        // Gathers the buttons of the first screen and those of the window with the last step,
        // where a finger may still be tapping when the fight opens.
        List<(string Name, Box Area)> before = [.. Buttons()];
        Array.ForEach(steps[..^1], Tap);
        before.AddRange(Buttons());
        Tap(steps[^1]);
        Box area = Sight.Find(escape).Rect.CanvasArea;
        // The names are kept only for the message of a failure; the areas decide.
        Assert.DoesNotContain(before, it => it.Area.Overlaps(area));

        // The darkness behind a window is everywhere.
        static IEnumerable<(string, Box)> Buttons() =>
            Sight.Tappable().Where(part => part.Name != "Veil").Select(part => (Sight.Describe(part), part.Rect.CanvasArea));
    }

    [Fact]
    public void Fast_taps_on_one_button_all_count()
    {
        EnterGame();
        HoldFight();
        Give(ItemConfigTable.COIN, 1_000_000);
        int level = PlayerMgr.Ins.GetAttrLevelByAttrKey("attack");
        for (int taps = 0; taps < 10; taps++)
        {
            Tap(Sight.Find("attackItem").Rect);
            Play(0.1f);
        }
        Play(1);
        // The other side of the rule: the button stays where it is and each tap is meant, so ten
        // taps make ten levels.
        Assert.Equal(level + 10, PlayerMgr.Ins.GetAttrLevelByAttrKey("attack"));
    }

    /// <summary>Each of these is covered for a moment by the wait for its answer.</summary>
    [Fact]
    public void Fast_taps_on_a_button_that_waits_all_count_too()
    {
        EnterGame(Sample.Week);
        Give(ItemId.ExpStone, 10);
        Enter("hero ChangeBtn");
        _sent.Clear();
        for (int taps = 0; taps < 10; taps++)
        {
            Tap(Sight.Find("HeroDetailUIView/LevelupBtn").Rect);
            // Longer than in the test before, because here the button has to come free of its wait
            // between two taps.
            Play(0.16f);
        }
        Assert.Equal(10, _sent.Count(it => it == Game.HeroStrength));
    }

    /// <summary>A click too many costs nothing there. Rows move up under the finger, and what was received covers them.</summary>
    [Fact]
    public void Who_taps_on_claims_the_next_reward_and_sends_the_last_one_away()
    {
        EnterGame(Sample.Week);
        // Reported far beyond need, so that several rewards are ready at once.
        OnServer(player => Array.ForEach([Goal.EnemiesDefeated, Goal.ItemsSummoned, Goal.DungeonRuns], goal => player.Report(goal, 1000)));
        Enter("OpenDaily");
        // Fewer requests than taps: a tap that meets the window with what was received only sends
        // that away.
        TapOn("getRewardBtn", taps: 5);
        Assert.Equal(4, _sent.Count(it => it == Game.QuestModuleReward));

        Enter("OpenPassport");
        TapOn("PassportUIView/ClickBtn", taps: 5);
        Assert.Equal(2, _sent.Count(it => it == Game.QuestModuleReward));

        Enter("OpenBook");
        TapOn("_upgradeBtn", taps: 5);
        Assert.Equal(2, _sent.Count(it => it == Game.CollectionUpgrade));

        Enter("OpenMail");
        TapOn("领取", taps: 3);
        // Three taps make one request, and the window with the reward must be closed again at the
        // end.
        Assert.Equal((1, false), (_sent.Count(it => it == Game.MailReward), IsOpen<ShopRewardUIView>()));

        void TapOn(string button, int taps)
        {
            _sent.Clear();
            // Found once, so that the finger stays in place while the rows move up beneath it.
            Vector2 at = Reach.Of(Sight.Find(button)).Point;
            for (; taps > 0; taps--, Play(0.36f)) Tap(at);
        }
    }

    [Fact]
    public void After_an_answer_or_a_refusal_the_next_tap_counts()
    {
        EnterGame(Sample.Week);
        HoldFight();
        Open<StarInfoUIView>();
        OnServer(player => player.Pay(ItemId.BronzeStarCoin, player.Count(ItemId.BronzeStarCoin)));
        int level = Level();
        // Refused for want of coins. The refusal must not block the next tap, which comes right
        // after the coins.
        Tap("btnUpgrade");
        Give(ItemId.BronzeStarCoin, 100_000);
        Tap("btnUpgrade");
        Assert.Equal(level + 1, Level());
        // Two taps before the answer count as one, so the level rises from one above the start to
        // two above it.
        TapTwice("btnUpgrade");
        Assert.Equal(level + 2, Level());

        // Read from the server, so that a level shown too early in the game would not pass.
        int Level() => Driver.Read(player => player.Get<StarMine>().Stars[StarMineMgr.FirstStarId].Level);
    }

    [Fact]
    public void Who_need_not_watch_uses_up_one_advert()
    {
        EnterGame(Sample.Week);
        Give(ItemId.AdvertFreeCard, 1);
        OnServer(player => player.Pay(ItemId.Drill, player.Count(ItemId.Drill)));
        Enter("institute _entranceBtns[0]");
        TapTwice("_adBtn");
        Assert.Single(_sent, Game.AdWatched);
    }

    [Fact]
    public void Sweep_and_entry_in_one_frame_leave_no_window_over_the_fight()
    {
        EnterGame(Sample.Top);
        Enter("fight dungeonItems[0]/btnEnterGreen");
        // Clicked on the buttons themselves and not by the pointer, so both take effect in the
        // same frame, the sweep first.
        foreach (string button in (string[])["btnSaodan", "btnEnter"]) Sight.Find(button).GetComponent<FlagButton>()!.Click();
        Until("the fight begins", () => GameRules.GameMode is not MainGameMode);
        Play(1);
        Assert.False(IsOpen<DungeonSweepUIView>());
    }

    private static void DoubleClick(string button, float pause)
    {
        // Fixed before the first click, so the second one hits whatever has come under the pointer
        // by then.
        Vector2 at = Sight.Find(button).Rect.CanvasArea.Center;
        for (int clicks = 0; clicks < 2; clicks++)
        {
            PointerInput.Press(at);
            PointerInput.Release(at);
            Play(pause);
        }
        // Lets the answer arrive, and lets a following call count as a new wish.
        Play(2);
    }

    /// <summary>For less than the two seconds after which he means what he sees.</summary>
    private static void TapOn(Vector2 at, float pause)
    {
        // With a pause of 0.5 the clicks fall at 0, 0.5, 1 and 1.5 seconds.
        for (float now = 0; now < 1.9f; now += pause)
        {
            PointerInput.Press(at);
            PointerInput.Release(at);
            Play(pause);
        }
        // Takes him past the two seconds, so that the caller's next tap is meant.
        Play(0.6f);
    }

    private void TapTwice(string button)
    {
        // Slow enough that the second tap comes before the answer to the first. The delay stays on
        // after the method returns.
        Driver.Line.Delay = 1.5f;
        _sent.Clear();
        // Found once: after the first tap the button may be covered or changed, and the second
        // must still go to the same place.
        RectTransform place = Sight.Find(button).Rect;
        Reach.ScrollTo(place.GameObject);
        Tap(place);
        Tap(place);
        // Twice the delay, so that the answer is in and a second request sent late would be noted
        // too.
        Play(3);
    }

    private void Note(int code, bool isSent)
    {
        // Answers pass through the same event and are left out, or each request would count twice.
        if (isSent) _sent.Add((Game)code);
    }
}
