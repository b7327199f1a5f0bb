/*
 * Follows purchases and adverts from the request in ChargeMgr or AdMgr, through a payment sheet,
 * host channel or advert window, to the grant that the server sends back. Most tests enter a real
 * game and wait with Until, because the grant arrives some frames after the tap. OnServer changes
 * the player's state on the server, and Restart then makes the client load it. Two small doubles,
 * AnsweringChannel and RecordingSdk, replace the outside world where a test has to decide the
 * answer itself.
 */
using System.Numerics;
using Kestrune.Network;

namespace Kestrune.Tests.Client.Player;

/// <summary>Purchases and adverts, from the tap to what the server grants.</summary>
public class OrderTests : GameTest
{
    /// <summary>
    /// Ids of two adverts in the advert table; the tests pass them to AdMgr.
    /// </summary>
    private const int SpeedUp = 22, Tools = 12;

    [Fact]
    public void A_paid_membership_changes_the_open_page()
    {
        EnterGame();
        ClubVipUIView page = Open<ClubVipUIView>();
        Tap("BuyVip");
        Until("the payment sheet opens", IsOpen<DesktopPayUIView>);
        Assert.Equal("￥30", TextOf("DesktopPayUIView/priceTxt"));
        Tap("Cancel");
        // Closing the sheet must grant nothing, and the next tap must be able to open it again.
        Assert.False(PlayerMgr.Ins.IsMember);

        Tap("BuyVip");
        Until("the sheet opens again", IsOpen<DesktopPayUIView>);
        Tap("Pay");
        Until("the server grants it", () => PlayerMgr.Ins.IsMember);
        // The page has stayed open since before the purchase, so it has to notice the membership
        // by itself.
        Assert.True(page.transform!.Find("usingRect")!.GameObject.ActiveSelf);
        Until("the sheet has gone", () => !IsOpen<DesktopPayUIView>());
    }

    [Fact]
    public void An_advert_pays_when_it_is_watched_to_its_end()
    {
        EnterGame();
        Until("the quotas are there", () => AdMgr.Ins.GetAdInfo(Tools) != null);
        var results = new List<bool>();
        AdMgr.Ins.ShowAd(Tools, results.Add, 0);
        Until("it begins", IsOpen<DesktopAdUIView>);
        // One second is too short, so closing the window answers false; the 8.1 seconds further
        // down are enough for true.
        Play(1);
        Tap("DesktopAdUIView/Close");
        Assert.Equal([false], results);

        // Read after the broken-off advert, so the ten tools counted below belong to the one that
        // was watched to its end.
        long before = ItemMgr.Ins.GetCount(90015);
        AdMgr.Ins.ShowAd(Tools, results.Add, 0);
        Until("it begins again", IsOpen<DesktopAdUIView>);
        Play(8.1f);
        Tap("DesktopAdUIView/Close");
        Assert.Equal([false, true], results);
        Until("the tools arrive", () => ItemMgr.Ins.GetCount(90015) == before + 10);
    }

    [Fact]
    public void The_advert_that_fills_a_rank_strengthens_the_hero_at_once()
    {
        EnterGame();
        Give(ItemId.AdvertFreeCard, 1);
        // Two points short of the next rank, and each advert adds one. If the rank needed 10, the
        // player would start at 8, stand at 9 after the first advert and reach it with the second.
        OnServer(player => player.Get<Adverts>().Exp = AdVipConfigTable.Ins.Find(0)!.exp - 2);
        Restart();
        HoldFight();
        BigInteger before = GameRules.player!.Fight;
        Watch();
        // The first advert changes neither rank nor strength, so the rise below comes from the
        // rank and not from watching as such.
        Assert.Equal((0, before), (AdMgr.Ins.AdVipLevel, GameRules.player.Fight));
        Watch();
        Assert.Equal(1, AdMgr.Ins.AdVipLevel);
        Assert.True(GameRules.player.Fight > before);

        void Watch()
        {
            AdMgr.Ins.Watch(Tools);
            Driver.Settle();
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_advert_that_the_server_would_refuse_is_not_played(bool isUsedUp)
    {
        EnterGame();
        OnServer(player =>
        {
            Adverts.Advert advert = player.Get<Adverts>().Of(Tools);
            // Two ways to be refused: the daily limit is reached, or the next advert is allowed
            // only in 60 seconds.
            if (isUsedUp) advert.Watched = advert.Spent = AdvertisementConfigTable.Ins.Find(Tools)!.DailyLimit;
            else advert.NextTime = player.Clock.Now + 60;
        });
        Restart();
        // Null means that no answer has come, which has to be told apart from the answer false.
        bool? watched = null;
        AdMgr.Ins.ShowAd(Tools, result => watched = result, 0);
        Play(1);
        // The refusal is reported as false without opening the window. The tip about today's limit
        // belongs to the first case alone.
        Assert.Equal((false, false, isUsedUp), (watched, IsOpen<DesktopAdUIView>(), Sight.Tip == "今日次数已用完"));
    }

    [Fact]
    public void A_second_advert_leaves_the_ordered_one_alone()
    {
        var sdk = new RecordingSdk();
        EnterGame(sdk: sdk);
        Until("the quotas are there", () => AdMgr.Ins.GetAdInfo(Tools) != null);
        bool second = false;
        AdMgr.Ins.ShowAd(Tools, null, 0);
        // Ordered while the first advert is still pending; its callback must not be reached by the
        // success reported later.
        AdMgr.Ins.ShowAd(SpeedUp, _ => second = true, 0);
        Until("one is asked for", () => sdk.Adverts.Count > 0);
        Assert.Equal([AdvertisementConfigTable.Ins.GetCodeId(Tools).ToString()], sdk.Adverts);
        // The report names no advert, so it must be credited to the one that was ordered first.
        // This SDK plays nothing, which is why the test reports the success itself.
        PeltoSDKMgr.Ins.SDKAdSuccess();
        Until("it is counted", () => AdMgr.Ins.GetAdInfo(Tools)!.Count == 1);
        Assert.False(second);
    }

    [Fact]
    public void A_lost_answer_blocks_orders_for_ten_seconds_only()
    {
        MgrControl.InitModule();
        int sent = 0;
        // Counts messages instead of sending them, so no answer ever comes and the pending order
        // can end only by time.
        NetUtil.Sender = _ => sent++;
        ChargeMgr.Ins.StartPay(260303);
        ChargeMgr.Ins.StartPay(260303);
        // At 9.9 seconds the order still blocks, so three calls have sent one message. After
        // another 0.2 seconds the limit of ten has passed and the next call goes out.
        Play(9.9f);
        ChargeMgr.Ins.StartPay(260303);
        Assert.Equal(1, sent);
        Play(0.2f);
        ChargeMgr.Ins.StartPay(260303);
        Assert.Equal(2, sent);
    }

    [Fact]
    public void A_refused_purchase_only_tells_why()
    {
        EnterGame();
        ChargeMgr.Ins.StartPay(1);
        Driver.Settle();
        Assert.Single(Driver.Tips);
        // The flag of the pending request must be cleared as well, or the refusal would block the
        // next order.
        Assert.False(IsOpen<WaitingUIView>() || IsOpen<DesktopPayUIView>() || ChargeMgr.Ins.hasReqCreateDOrder);
    }

    [Fact]
    public void A_place_for_a_skill_that_opens_meanwhile_does_not_end_an_advert()
    {
        EnterGame();
        bool? watched = null;
        AdMgr.Ins.ShowAd(Tools, result => watched = result, 0);
        Until("it begins", IsOpen<DesktopAdUIView>);
        // Opening a module in the middle of the advert must not call its callback; the later
        // WatchAdvert has to bring the one answer.
        OpenModule(ModuleId.LastSkillSlot);
        Assert.Null(watched);
        WatchAdvert();
        Assert.True(watched);
    }

    [Fact]
    public void An_advert_that_outlasts_its_player_answers_nobody()
    {
        EnterGame();
        bool isAnswered = false;
        AdMgr.Ins.ShowAd(Tools, _ => isAnswered = true, 0);
        // Waits until the advert has run out but is still open, so its success is due but not yet
        // handed over when the player logs out.
        Until("it has been seen", () => UIRoot.GetSingleUI<DesktopAdUIView>() is { HasLoad: true, IsOver: true });
        LoginMgr.Ins.Logout();
        Play(1);
        Assert.False(isAnswered || IsOpen<DesktopAdUIView>());
    }

    /// <summary>
    /// Null lets the channel succeed. The two known codes have texts of their own, and a code that
    /// isn't a number falls back to the general failure.
    /// </summary>
    [Theory]
    [InlineData(null, "支付成功")]
    [InlineData("5013", "订单重复")]
    [InlineData("-2", "支付已取消")]
    [InlineData("no number", "支付失败")]
    public void A_host_channel_gets_the_order_in_fen_and_its_answer_is_told(string? failure, string tip)
    {
        EnterGame();
        var channel = new AnsweringChannel(failure);
        ChargeMgr.Ins.Channel = channel;
        ChargeMgr.Ins.StartPay(ChargeConfigTable.ClubMembership);
        Driver.Settle();

        int yuan = ChargeConfigTable.Ins.Find(ChargeConfigTable.ClubMembership)!.Money;
        // The table holds yuan and the channel expects fen, so a price of 30 goes out as 3000.
        Assert.Equal((yuan * 100, LoginMgr.Ins.RoleId), (channel.Order!.Amount, channel.Order.RoleId));
        Assert.Equal(tip, Sight.Tip);
        Assert.False(IsOpen<DesktopPayUIView>());
    }

    private sealed class AnsweringChannel(string? failure) : IHostChannel
    {
        public HostOrder? Order { get; private set; }

        /// <summary>
        /// Keeps the order for the test and answers before the call returns, so ChargeMgr has to
        /// cope with an answer that comes at once.
        /// </summary>
        public void Pay(HostOrder order, Action<QueltPaySuccessResponse> success, Action<QueltPayFailResponse> fail)
        {
            Order = order;
            if (failure == null) success(new("1"));
            else fail(new(failure));
        }
    }

    /// <summary>Logs in like the desktop's, and only notes which adverts it is to play.</summary>
    private sealed class RecordingSdk : INativeSdk
    {
        /// <summary>
        /// Login is left to the desktop's SDK, so the game can be entered as usual.
        /// </summary>
        private readonly DesktopSdk _real = new();

        public List<string> Adverts { get; } = [];

        public void Start(PeltoSDKMgr listener) => _real.Start(listener);
        public string getSdkDev() => _real.getSdkDev();
        public void userLogin() => _real.userLogin();
        public void userSwitch() => _real.userSwitch();
        public void eventDeviceNode(int step, SdkRole role) { }
        public void creatRole(SdkRole role) { }
        public void roleEnterGame(SdkRole role) { }
        public void onlineGameRole() { }
        public void offlineGameRole() { }
        public void userPay(string payMoney, string payOrderNo, string payOrderName, string payOrderExtra, SdkRole role,
            string payPrepareId)
        { }
        /// <summary>
        /// Notes the code and reports nothing back, so the advert stays pending until the test
        /// calls SDKAdSuccess.
        /// </summary>
        public void showCSJRewardVideoAd(string userId, string cpNo, string adCodeId, SdkRole role, string appAttach) =>
            Adverts.Add(adCodeId);
    }
}
