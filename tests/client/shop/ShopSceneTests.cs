/*
 * Walks through the shop's pages: free gift, paid packs, first-purchase reward, diamonds and
 * special cards. OpenShop gets there by taps as a player would, while some tests open the view
 * directly on a page. Pay carries a purchase through to the end and clears the reward window away.
 * The layout of the daily page is checked without any window, by calling DailyPage.InRows.
 */
namespace Kestrune.Tests.Client.Shop;

public class ShopSceneTests : GameTest
{
    [Fact]
    public void The_free_gift_puts_its_dots_out_until_tomorrow()
    {
        OpenShop("OpenDailyShop");
        long before = PlayerMgr.Ins.DiamonCount;
        Assert.True(Sees("nonceRedPoint") && Sees("dailyGroup/redPoint"));

        Tap("免费");
        Assert.Equal("购买获得奖励！", TextOf("ShopRewardUIView/title"));
        // Taking the gift pays 250 diamonds and turns its count from 0/1 to 1/1, which puts out
        // the dots on both the tab and the group.
        Assert.Equal((before + 250, "每日好礼(1/1)"), (PlayerMgr.Ins.DiamonCount, TextOf("dailyGroup/titleTxt")));
        Assert.False(Sees("nonceRedPoint") || Sees("dailyGroup/redPoint"));

        PassDays(1);
        Until("it is back", () => TextOf("dailyGroup/titleTxt") == "每日好礼(0/1)" && Sees("nonceRedPoint"));

        Restart();
        // The shop stays closed after this restart, so the dot must come from what the client
        // learns at login.
        Until("the shop's tab tells of it before anybody has opened the shop", () => Sees("shopRedPoint"));
    }

    [Fact]
    public void A_paid_pack_arrives_and_opens_the_way_to_the_hero()
    {
        OpenShop("OpenGiftShop");
        Tap("FirstPay");
        Assert.Equal(("完成任意一笔充值，即可领取", true), (TextOf("stateTxt"), Offers("GetReward").StartsWith('(')));
        // The button is greyed but still takes the tap, and it answers with the reason instead of
        // a reward.
        Tap("GetReward");
        Assert.Equal("领取条件不满足哦~", Sight.Tip);
        Tap("FirstPayRewardUIView/Close");

        Assert.False(Sees("giftWindow/soldOut") || Sees("giftWindow/tips"));
        Assert.Equal(("x3000", "3倍\r\n超值"), (TextOf("giftWindow/reward"), TextOf("giftWindow/jiazhiTxt")));
        Pay("giftWindow/buyBtn");
        // The purchase disables its own button alone; the other three packs can still be bought.
        Assert.Equal([false, true, true, true], Sight.All("giftWindow/buyBtn").Select(button => button.GetComponent<FlagButton>()!.Interactable));
        Assert.Equal(("新手启程礼包(1/1)", 1), (TextOf("giftWindow/titleTxt"), Sight.All("giftWindow/soldOut").Count()));
        // Any payment fulfils the condition of the first-purchase reward, so buying this pack
        // lights its dot.
        Assert.True(Sees("firstPayRedPoint"));

        Tap("FirstPay");
        Assert.StartsWith("感谢支持", TextOf("stateTxt"));
        Assert.False(Offers("GetReward").StartsWith('('));
        Tap("GetReward");
        Until("the hero is shown", IsOpen<NewHeroObtainUIViewUIView>);
        Assert.False(Sees("firstPayObj"));
        // The restart shows that the server keeps the reward as taken, beyond the hidden button.
        Restart();
        Assert.Equal(FirstPayState.Taken, ShopMgr.Ins.IsFirstPay);
    }

    [Theory]
    [InlineData("OpenGiftShop", "giftWindow")]
    [InlineData("OpenDailyShop", "nonceWindow")]
    [InlineData("OpenSpecialShop", "specialWindow")]
    public void Each_button_orders_its_own_pack_at_the_price_it_shows(string page, string window)
    {
        OpenShop(page);
        // The buttons are kept as indexed names and not as objects, since Tap and TextOf look them
        // up by name each time.
        string[] buttons = [.. Sight.All($"{window}/buyBtn").Select((_, i) => $"{window}/buyBtn[{i}]")];
        Assert.NotEmpty(buttons);
        // A free pack opens no payment sheet, so it is left out.
        foreach (string button in buttons.Where(button => TextOf(button) != "免费"))
        {
            Tap(button);
            Until("the payment sheet opens", IsOpen<DesktopPayUIView>);
            Assert.Equal(TextOf(button), TextOf("DesktopPayUIView/priceTxt"));
            // The button's parent is the cell of its pack, so the product on the sheet must be
            // named in the same cell. Cancelling then leaves the pack unbought and the way clear
            // for the next button.
            Assert.Contains(TextOf("DesktopPayUIView/productTxt"), Sight.TextOf(Sight.Find(button).Transform.Parent!.GameObject));
            Tap("DesktopPayUIView/Cancel");
        }
    }

    [Fact]
    public void Diamonds_lose_their_bonus_with_the_first_purchase()
    {
        const string Pack = "diamondItems[2]/";
        OpenShop("OpenDailyShop");
        Assert.Equal(("x7500", "+7500", "+300"), (TextOf(Pack + "diamondCount"), TextOf(Pack + "exCountWeekly"), TextOf(Pack + "exCount")));
        long before = PlayerMgr.Ins.DiamonCount;
        Pay(Pack + "buyBtn");
        // The first purchase gives the 7500 of the pack, the same again as a bonus, and the
        // standing extra of 300. Afterwards only the +300 is promised.
        Assert.Equal(before + 7500 + 7500 + 300, PlayerMgr.Ins.DiamonCount);
        Assert.Equal(("+300", false), (TextOf(Pack + "exCountWeekly"), Sees(Pack + "weeklyTitle")));
    }

    [Fact]
    public void An_odd_list_shows_what_can_be_shown()
    {
        OpenShop("OpenDailyShop");
        // The error has to be expected before the list arrives. The unknown id is skipped, and the
        // other two must still show as one gift and one diamond pack.
        ExpectError("lists 269999");
        int[] listed = [269999, 260211, 260201];
        var shop = new ShopDto
        {
            ShopId = Shops.Limited,
            Commodities = { listed.Select(id => new CommodityDto { CommodityId = id }) }
        };
        Receive(Game.ShopList, new S2CShopsInfo { ShopDtos = { shop } });

        Assert.True(Sees("dailyTips"));
        Assert.Equal(["每周矿工礼包(0/1)"], Sight.All("nonceWindow/titleTxt").Select(Sight.TextOf));
        Assert.Single(Sight.All("diamondItems"));
    }

    [Fact]
    public void Without_paid_content_there_are_only_the_summons()
    {
        EnterGame(Sample.Week);
        // The flag is set before the shop opens. Although the special page is asked for, the view
        // must then fall back to the summons.
        PlayerMgr.Ins.PlayerInfo!.PlayerInfo.HideCharge = true;
        Open<ShopUIView>("OpenSpecialShop");
        Assert.True(Sees("summonWindow"));
        Assert.False(Sees("tabBar") || Sees("firstPayObj"));
    }

    [Fact]
    public void The_special_cards_fill_their_page_and_more_of_them_scroll()
    {
        EnterGame(Sample.Week);
        Open<ShopUIView>("OpenSpecialShop");
        SpecialPage page = Sight.Find("specialWindow").GetComponent<SpecialPage>()!;
        Assert.Equal(page.Rect.Height, page.Content.Height);

        var offers = ShopMgrTool.Offers(ShopMgr.Ins.GetShopDto(ShopMgr.SpecialShopId)!);
        // Four copies of one offer, told apart by TypeId, make the content taller than the page.
        // Only then is there anything to drag.
        page.Show([.. Enumerable.Range(1, 4).Select(id => (offers[0].Pack with { TypeId = id }, 0))]);
        Play(0.1f);
        Assert.True(page.Content.Height > page.Rect.Height);
        Hands.Drag("specialWindow", new(0, 600));
        Assert.True(page.Content.AnchoredPosition.Y > 0);
    }

    [Fact]
    public void Another_view_can_lead_to_one_gift()
    {
        EnterGame(Sample.Week);
        UIRoot.GetSingleUI<MainUIView>()!.OpenShop("OpenGiftShop", [1, 260104]);
        Play(1.5f);
        // The gift's id is passed along with the page, and the list must have scrolled to it by
        // itself. The tolerance allows for a scroll that has not quite settled.
        Assert.Equal(0, Sight.Find("giftWindow/Content").GetComponentInParent<ScrollView>()!.VerticalPosition, 0.01);
    }

    /// <summary>
    /// Packs with up to four rewards are narrow here, and five or more make a wide one. In 1, 4, 2
    /// the first two pair up and the third is left over. In 1, 5, 1 the wide one stands between the
    /// others, and they are not paired across it, as that would change the order.
    /// </summary>
    [Theory]
    [InlineData(new[] { 1, 4, 2 }, new[] { 2, 1 })]
    [InlineData(new[] { 1, 5, 1 }, new[] { 1, 1, 1 })]
    [InlineData(new[] { 6, 1, 1 }, new[] { 1, 2 })]
    public void Narrow_cells_pair_up_and_wide_ones_stand_alone(int[] rewards, int[] cellsInRows)
    {
        var offers = rewards.Select(count =>
            (new ShopPack(1, Shops.Limited, "", string.Join(',', Enumerable.Repeat("1_1", count)), 1, 1, "", "", "", "", 1), 0));
        Assert.Equal(cellsInRows, DailyPage.InRows(offers).Select(row => row.Count));
    }

    private void OpenShop(string page)
    {
        EnterGame(Sample.Week);
        HoldFight();
        Tap("商店");
        Tap(page);
    }

    /// <summary>
    /// The page with the button must already be open. The method waits until the goods are shown
    /// and the sheet has gone, then closes the reward so that the caller can read and tap the shop
    /// again.
    /// </summary>
    private static void Pay(string button)
    {
        Tap(button);
        Until("the payment sheet opens", IsOpen<DesktopPayUIView>);
        Tap("DesktopPayUIView/Pay");
        Until("the goods are shown", () => IsOpen<ShopRewardUIView>() && !IsOpen<DesktopPayUIView>());
        Play(2);
        Tap("ShopRewardUIView/Close");
    }
}
