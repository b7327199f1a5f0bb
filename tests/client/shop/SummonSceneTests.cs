/*
 * Plays the shop's summon screens by tapping widgets, moving time on with Play, Until and Pass,
 * and comparing the texts, tips and windows that follow. OpenSummons is the usual start: it sets
 * the diamonds on the server and opens the shop with only the equipment summon unlocked. The test
 * over the three kinds starts from a fuller sample instead. Draws end up in SummonRewardsUIView,
 * whose Close stays locked while a draw is being revealed, so a test has to let that time run
 * before it can leave.
 */
namespace Kestrune.Tests.Client.Shop;

public class SummonSceneTests : GameTest
{
    /// <summary>
    /// The panel and the reward window use the same widget names, such as summon_35_cost, so the
    /// prefix decides which of the two a path means.
    /// </summary>
    private const string Panel = "equipmentPanel/", Result = "SummonRewardsUIView/";

    /// <summary>
    /// Needs the reward list to be there, which is why the wait after the advert asks IsOpen before
    /// it reads the count.
    /// </summary>
    private static int Cells => Sight.Find(Result + "RewardList").GetComponent<CommonRewardList>()!.Cells.Count;

    [Fact]
    public void A_draw_is_revealed_can_be_repeated_and_raises_the_level()
    {
        OpenSummons(diamonds: 2000);
        Assert.False(MainGameMode.showFlyGold);
        // OpenSummons unlocks only the equipment summon, so the skill panel shows its condition
        // instead of its buttons.
        Assert.Equal("完成主线任务10后开启", TextOf("skillPanel/unlockDesc"));
        int opened = 0;
        // The event comes when a reveal has ended, not when the window appears: the count is still
        // 0 right after the tap, and it rises again for a repeated draw in the same window.
        EventDispatcher.AddEventListener<UIContainer>(EventID.COMMONUI_OPENED, view => opened += view is SummonRewardsUIView ? 1 : 0);

        Tap(Panel + "summon_11_Btn");
        Assert.Equal(0, opened);
        Until("the reveal has ended", () => opened == 1);
        Assert.Equal(11, Cells);
        Assert.Contains("精良", TextOf("prizeName"));
        Assert.Equal("1500", TextOf(Result + "summon_35_cost"));

        Tap("Summon_35");
        Assert.Equal("[装备] 召唤等级提升: 1 >> 2", Sight.Tip);
        // The tip about the new level must not cover the items that are appearing at the same
        // moment.
        Assert.False(Sight.Find("tipsBg").Rect.CanvasArea.Overlaps(Sight.Find(Result + "RewardList").Rect.CanvasArea));
        Tap(Result + "Close");  // locked while the items appear
        Until("all are there", () => opened == 2);
        Assert.Equal(35, Cells);

        Tap(Result + "Close");
        // The two draws add up to 11 + 35 = 46; with 16 shown towards the next level, the first
        // level has used up 30.
        Assert.Equal(("LV2", "16/60"), (TextOf(Panel + "levelTxt"), TextOf(Panel + "expProgressTxt")));
        Tap(Panel + "summon_11_Btn");
        // A draw that the diamonds cannot pay for is turned down at the panel, before any window
        // opens.
        Assert.Equal(("钻石数量不足！", false), (Sight.Tip, IsOpen<SummonRewardsUIView>()));
        Tap("商店");
        Assert.True(MainGameMode.showFlyGold);
    }

    [Theory]
    [InlineData(SummonKind.Equipment, "equipmentPanel/")]
    [InlineData(SummonKind.Skills, "skillPanel/")]
    [InlineData(SummonKind.Companions, "companionPanel/")]
    public void Each_button_draws_as_many_as_it_says_for_the_price_it_shows(int summon, string panel)
    {
        EnterGame(Sample.Week);
        HoldFight();
        // With this card WatchAd leads straight to the draw, so Draw need not sit through
        // DesktopAdUIView as the advert test does.
        Give(ItemId.AdvertFreeCard, 1);
        Tap("商店");
        string level = TextOf($"{panel}levelTxt");
        Tap($"{panel}infoBtn");
        // The window writes LEVEL where the panel writes LV, so the prefix is aligned before the
        // two are compared.
        Assert.Equal((level, "当前等级"), (TextOf("ShopProbabilityUIView/levelTxt").Replace("LEVEL ", "LV"), TextOf("standingTxt")));
        Tap("ShopProbabilityUIView/Close");
        // The order matters: after the panel's first draw the window is closed to reach the panel
        // again, but after the second it stays open, because the next two draws are made from its
        // own buttons.
        foreach (string place in new[] { panel, Result })
            foreach (string draw in new[] { "summon_11", "summon_35" })
            {
                Draw($"{place}{draw}_title", $"{place}{draw}_Btn", int.Parse(TextOf($"{place}{draw}_cost")));
                if (place == panel && draw == "summon_11") Tap(Result + "Close");
            }
        Tap(Result + "Close");
        Draw($"{panel}watch_ad_title", $"{panel}summon_ad_Btn", price: 0);

        void Draw(string title, string button, int price)
        {
            (string says, int drawn, long diamonds) = (TextOf(title), Drawn(), PlayerMgr.Ins.DiamonCount);
            Tap(button);
            if (price == 0) Tap("WatchAd");
            Assert.Equal((says, price), ($"召唤{Drawn() - drawn}次", diamonds - PlayerMgr.Ins.DiamonCount));
            Play(3);  // until the reveal has ended
        }

        int Drawn() => Driver.Read(player => player.Get<Summons>().Of(summon).Drawn);
    }

    [Fact]
    public void A_refused_draw_lets_the_window_go_after_three_seconds()
    {
        OpenSummons(diamonds: 0);
        // Opened directly, because the panel's button would refuse a player without diamonds. The
        // server sends no items, so only the passing of time can unlock Close.
        Open<SummonRewardsUIView>(SummonKind.Equipment, SummonKind.LowDraw);
        Tap(Result + "Close");
        Assert.Equal(0, Cells);
        Play(3);
        Tap(Result + "Close");
        Assert.False(IsOpen<SummonRewardsUIView>());
    }

    [Fact]
    public void A_repeated_draw_locks_the_draws_until_it_is_answered_but_never_the_way_back()
    {
        OpenSummons(diamonds: 4000);
        Open<SummonRewardsUIView>(SummonKind.Equipment, SummonKind.LowDraw);
        Play(3);
        // Holds the answer back for a second, so that the next three taps all happen while the
        // repeated draw is still under way.
        Driver.Line.Delay = 1;
        Tap("Summon_11");
        Tap("Summon_35");
        Tap(Result + "Close");
        Assert.False(IsOpen<SummonRewardsUIView>());
        Until("what came shows all the same", IsOpen<ShopRewardUIView>);
        Play(3);  // a second draw would be answered by now
        // Two draws cost 1000 together: the one that opened the window and the tapped Summon_11.
        // Had Summon_35 gone through as well, its 1500 would leave only 1500.
        Assert.Equal(3000, PlayerMgr.Ins.DiamonCount);
    }

    [Fact]
    public void A_precious_item_takes_the_screen_only_while_it_is_new()
    {
        OpenSummons(diamonds: 0);
        Open<SummonRewardsUIView>(SummonKind.Equipment, SummonKind.LowDraw);
        foreach (bool isNew in new[] { true, false })
        {
            // The answer is handed to the client directly, with the same two items both times.
            // Only NewItemIds differs, so it alone decides about the title and the tag.
            var draw = new S2CSummonLottery { Rewards = { ShowItem.Of(10021, 1), ShowItem.Of(10001, 1) } };
            if (isNew) draw.NewItemIds.Add(10021);
            Receive(Game.SummonLottery, draw);
            Play(0.3f);
            Assert.Equal((isNew, isNew), (Sees("findTitle"), Sees("RewardList/newTag")));
            Play(2);
            Assert.False(Sees("findTitle"));
            Assert.Contains("传说", TextOf("prizeName"));
        }
    }

    [Fact]
    public void An_advert_draws_then_waits_a_minute_and_its_dot_goes_out()
    {
        OpenSummons(diamonds: 0);
        Assert.True(Sees("summonAdPoint"));
        Tap(Panel + "summon_ad_Btn");
        Assert.Equal(("看一段广告，免费召唤11次", "下一次召唤12次"), (TextOf("nowCount"), TextOf("nextCount")));
        Tap("WatchAd");
        Until("the advert begins", IsOpen<DesktopAdUIView>);
        Play(8.1f);
        Tap("DesktopAdUIView/Close");
        Until("the draw shows", () => IsOpen<SummonRewardsUIView>() && Cells == 11);
        Play(1);
        Tap(Result + "Close");

        // The other two summons have adverts left, but are locked.
        Assert.Equal(("1分钟", false), (TextOf(Panel + "watch_ad_interval"), Sees("summonAdPoint")));
        Pass(TimeSpan.FromMinutes(1));
        Play(0.2f);
        // These are the 12 draws that nextCount promised before the first advert.
        Assert.Equal(("召唤12次", "1/2"), (TextOf(Panel + "watch_ad_title"), TextOf(Panel + "watch_ad_cost")));
        Tap(Panel + "summon_ad_Btn");
        Assert.True(IsOpen<SummonWatchAdUIView>());
        Tap("SummonWatchAdUIView/Close");

        // The last advert is used up and its waiting time lies 60 seconds ahead. That minute is
        // passed before the tap, so the refusal is about the count and not about the wait.
        int soon = (int)TimeUtil.ServerTime + 60;
        var last = new AdvertisementDto { TypeId = AdvertId.EquipmentSummon, Count = 2, UsedCount = 2, TotalCount = 2, NextTime = soon };
        Receive(Game.AdUpdate, new S2CAdvertisementUpdate { AdDto = last });
        Pass(TimeSpan.FromMinutes(1));
        Play(0.2f);
        Tap(Panel + "summon_ad_Btn");
        Assert.Equal("广告次数不足~", Sight.Tip);
    }

    [Fact]
    public void The_chances_can_be_browsed_from_the_first_level_to_the_last()
    {
        OpenSummons(diamonds: 0);
        Tap(Panel + "infoBtn");
        Assert.Equal(("80%", false), (TextOf("probability"), Sees("subBtn")));
        // Nine steps lead from level 1 to level 10. Each end hides the button that would lead
        // beyond it.
        for (int level = 1; level < 10; level++) Tap("addBtn");
        Assert.Equal(("LEVEL 10", false), (TextOf("ShopProbabilityUIView/levelTxt"), Sees("addBtn")));
        Tap("subBtn");
        Assert.Equal(("LEVEL 9", "尚未达到"), (TextOf("ShopProbabilityUIView/levelTxt"), TextOf("standingTxt")));
    }

    [Fact]
    public void Panels_do_without_what_the_server_has_not_told()
    {
        OpenSummons(diamonds: 0);
        AdMgr.Ins.ResetData();
        // Only one summon is told, at a level far above the 10 that can be browsed, and the
        // adverts have been forgotten. The panel must still show the level, count 0/0, and hide
        // the skill panel, of which nothing came.
        Receive(Game.SummonInfo, new S2CSummonInfo { SummonDtos = { new SummonDto { Type = SummonKind.Equipment, Lv = 77 } } });
        Assert.Equal(("0/0", "LV77", false), (TextOf(Panel + "watch_ad_cost"), TextOf(Panel + "levelTxt"), Sees("skillPanel")));
    }

    private void OpenSummons(int diamonds)
    {
        EnterGame();
        HoldFight();
        OpenModule(ModuleId.ShopTab, ModuleId.EquipmentSummon);
        OnServer(player => player.Profile.Diamonds = diamonds);
        Tap("商店");
    }
}
