/*
 * Tests how rewards queue up for one shared window and how they are displayed. Reward puts a
 * titled set into RewardMgr; the window shows one set at a time, and Confirm closes it so that the
 * next can follow after a pause. Heroes get a card of their own, and guides and logouts interrupt
 * the queue. Since showing and closing take time, the Play calls between steps are part of what is
 * tested. The last tests look at the item grid and the item tip.
 */
namespace Kestrune.Tests.Client.Hub;

public class RewardTests : ClientTest
{
    private const int Coins = 90001, Diamonds = 90002, AHero = 100001, Unknown = 987654;

    public RewardTests()
    {
        // As in the game, the window is made once and put away between two rewards.
        SpriteUtil.PrecacheUIGameObject(null);
        SpriteUtil.PrecacheItem(null);
        Play(0.1f);
    }

    /// <summary>
    /// A window that has been put away may still be found, but without a transform. It is treated
    /// as absent here, so Title is null as well.
    /// </summary>
    private static ShopRewardUIView? Window =>
        UIRoot.GetSingleUI<ShopRewardUIView>() is { transform: not null } window ? window : null;
    private static string? Title => Window is { } window ? Part<Text>(window, "title").Content : null;

    private static void Reward(string title, params int[] items) =>
        RewardMgr.Ins.ShowReceived(items.Select(id => new ShowItem { ItemConfigId = id, Count = 5 }), title);

    private static void Confirm()
    {
        Tap(Part<FlagButton>(Window!, "sureBtn"));
        // Gives the window time to close, so that callers can check at once that it has gone.
        Play(0.4f);
    }

    [Fact]
    public void The_next_reward_waits_until_the_window_has_gone()
    {
        Reward("一", Coins);
        Reward("二", Coins, Diamonds);
        Play(0.5f);
        Assert.Equal("一", Title);
        FlagButton sure = Part<FlagButton>(Window!, "sureBtn");
        sure.onClick.Invoke("Close", sure.GameObject);
        // The second click arrives while the window is already closing. It must not use up the
        // reward that waits behind.
        sure.onClick.Invoke("Close", sure.GameObject);
        Play(0.9f);
        Assert.Equal("二", Title);
        Confirm();
        Assert.Null(Window);
    }

    [Fact]
    public void What_waits_behind_a_hero_follows_his_card()
    {
        Reward("一", Coins);
        Reward("英雄", AHero);
        Reward("三", Coins);
        Play(0.5f);
        Confirm();
        Play(1);
        // The hero's card has taken its turn in the queue, so the third reward stays back until
        // that card is confirmed.
        Assert.Null(Window);
        Tap("NewHeroObtainUIViewUIView/sureBtn");
        Assert.Equal("三", Title);
    }

    [Fact]
    public void A_guide_drops_the_open_reward_and_holds_those_behind_it()
    {
        Reward("一", Coins);
        Reward("二", Coins);
        Play(0.5f);
        EventDispatcher.TriggerEvent(EventID.GUIDE_START);
        Play(0.1f);
        Assert.Null(Window);
        EventDispatcher.TriggerEvent(EventID.GUIDE_COMPLETE);
        Play(0.5f);
        // The second guide starts 0.5 s after the first has ended, before the waiting reward has
        // opened. Had it been open by then, it would have been dropped like the first one.
        EventDispatcher.TriggerEvent(EventID.GUIDE_START);
        Play(1);
        Assert.Null(Window);
        EventDispatcher.TriggerEvent(EventID.GUIDE_COMPLETE);
        Play(1.1f);
        Assert.Equal("二", Title);
    }

    [Fact]
    public void A_logout_in_the_middle_of_a_guide_does_not_silence_the_next_player()
    {
        Reward("一", Coins);
        EventDispatcher.TriggerEvent(EventID.GUIDE_START);
        Reward("二", Coins);
        // The reset has to clear both the guide's hold and the queue: the third reward opens at
        // once, and nothing is left behind it after Confirm.
        MgrControl.Ins.ResetAllModules();
        Reward("三", Coins);
        Play(0.5f);
        Assert.Equal("三", Title);
        Confirm();
        Assert.Null(Window);
    }

    [Fact]
    public void An_item_that_no_table_knows_holds_up_nothing()
    {
        ExpectError("unknown item 987654");
        // With no known item in it, this set opens no window at all. The next one drops its
        // unknown item and shows the coins alone, hence the single x5.
        Reward("坏", Unknown);
        Reward("好", Unknown, Coins);
        Play(0.5f);
        Assert.Equal("好", Title);
        Assert.Equal("x5", Part<Text>(Window!, "name").Content);
        Confirm();
        Reward("下一个", Coins);
        Play(0.5f);
        Assert.Equal("下一个", Title);
    }

    [Fact]
    public void A_hero_gets_a_card_that_holds_up_nothing()
    {
        // Here the hero comes first, with no window open before him. The card and the reward that
        // follows then appear together, unlike a hero who had to wait in the queue.
        Reward("英雄", AHero);
        Reward("一", Coins);
        Play(0.5f);
        Assert.Equal("小凯", Part<Text>(UIRoot.GetSingleUI<NewHeroObtainUIViewUIView>()!, "heroName").Content);
        Assert.Equal("一", Title);
    }

    /// <summary>
    /// One piece shows the item's name, more show the number. An empty large count falls back to
    /// Count, while a filled one is shortened by cutting, not rounding: 2345678 gives 2.34B, where
    /// rounding would give 2.35B.
    /// </summary>
    [Theory]
    [InlineData(1, null, "金币")]
    [InlineData(25, null, "x25")]
    [InlineData(25, "", "x25")]
    [InlineData(2345678, null, "x2345678")]
    [InlineData(0, "2345678", "2.34B")]
    public void A_single_reward_says_how_much(long count, string? large, string text)
    {
        var reward = new ShowItem { ItemConfigId = Coins, Count = count };
        // A null leaves the property untouched, which keeps "not set" and "set to empty" apart as
        // two cases.
        if (large != null) reward.LargeCount = large;
        RewardMgr.Ins.OpenRewardUi("一", [reward], UILayer.PopUp, false);
        Play(0.1f);
        Assert.Equal(text, Part<Text>(Window!, "name").Content);
    }

    [Fact]
    public void A_members_reward_hangs_lower_below_its_badge()
    {
        float[] heights = [.. ((bool[])[false, true]).Select(isVip =>
        {
            RewardMgr.Ins.OpenRewardUi("一", [new ShowItem { ItemConfigId = Coins, Count = 5 }], UILayer.PopUp, isVip);
            Play(0.5f);
            // Measured before Confirm, because the title cannot be looked up once the window has
            // gone. A larger Y is higher up, so the member's title comes out 90 smaller.
            float height = Part<Text>(Window!, "title").Rect.CanvasArea.Center.Y;
            Confirm();
            return height;
        })];
        Assert.Equal(90, heights[0] - heights[1], 0.1f);
    }

    [Fact]
    public void A_reveal_shows_one_after_the_other_and_ends_when_the_grid_is_emptied()
    {
        var grid = Make("""<RewardGrid w="600" h="400" intervalTime="0.2" />""").GetComponent<CommonRewardList>()!;
        List<ShowItem> items = [.. Enumerable.Repeat(new ShowItem { ItemConfigId = Diamonds, Count = 1 }, 3)];
        // The grid takes items out of this very list as it reveals them, so the caller finds it
        // empty afterwards.
        List<int> isNew = [Diamonds];
        int ended = 0;
        // A precious new item is looked at for half a second; the second of its kind is nothing new.
        grid.ShowItemRewardList(items, true, () => ended++, isNew);
        // The first item holds for 0.5 s plus the 0.2 s interval, so the second comes at about 0.7
        // s, between the checks at 0.6 and 0.8. The third needs just the interval and comes at
        // about 0.9 s.
        Play(0.6f);
        Assert.Single(grid.Cells);
        Play(0.2f);
        Assert.Equal(2, grid.Cells.Count);
        Assert.Empty(isNew);
        Play(0.6f);
        Assert.Equal((3, 1), (grid.Cells.Count, ended));

        grid.ShowItemRewardList(items, true, () => ended++);
        // A new reveal adds to the three cells already there, and its first item appears at once:
        // 3 + 1 = 4.
        Assert.Equal(4, grid.Cells.Count);
        grid.ClearItemScripts();
        Play(2);
        // Emptying the grid breaks off the reveal. After two more seconds no item has been added
        // and the end callback has not run, so ended is still 1.
        Assert.Equal((0, 1), (grid.Cells.Count, ended));
        Assert.Equal(4, Sound.Played.Count(sound => sound == "reveal_item"));
    }

    [Theory]
    [InlineData(-340, 0, 1, "above, moved back into the screen")]
    [InlineData(0, 600, -1, "below")]
    public void A_tip_stays_inside_the_screen_and_points_at_its_item(float x, float y, int side, string _)
    {
        UIRoot.ShowUI<GlobalItemTipUIView>();
        Play(0.1f);
        var cell = Make($"""<ItemCell x="{x}" y="{y}" />""").GetComponent<ItemScript>()!;
        cell.SetItemInfo(Diamonds, false, "");
        EventDispatcher.TriggerEvent(EventID.COMMONUI_CLICK_ITEM, cell.Transform, Diamonds);
        Play(0.5f);

        Transform tip = UIRoot.GetSingleUI<GlobalItemTipUIView>()!.transform!.Find("GlobalItemTipScript")!;
        Box area = tip.GameObject.Rect.CanvasArea;
        // The left edge of the screen is at -360 and the top at 640; the extra 0.5 allows for
        // rounding.
        Assert.True(area.X >= -360.5f && area.Top <= 640);
        Assert.Equal(side, MathF.Sign(area.Center.Y - y));
        // The box may be pushed sideways to fit, but the triangle must stay level with the item,
        // at -340 in the first case.
        Assert.Equal(x, tip.Find("triangle")!.Position.X, 0.5f);
        // A press at the origin, away from the item, has to put the tip away by the next step.
        PointerInput.Press(default);
        Play(0.02f);
        Assert.False(tip.GameObject.ActiveSelf);
    }
}
