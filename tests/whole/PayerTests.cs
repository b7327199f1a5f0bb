/*
 * Buys through the payment sheet and checks what arrives, also when the link, the client or the
 * server fails in between. OpenSheet and Buy are apart so that a test can delay or break something
 * while the sheet is open. Befall brings the upheaval, and the tests then compare balances and
 * blessings with those noted before. The last test gives the player the advert card and follows
 * each advert button to its reward.
 */
namespace Kestrune.Tests.Whole;

/// <summary>Who pays gets what he paid for, once, and it does what its text promises.</summary>
public class PayerTests : WholeGameTest
{
    private const int StartPack = 260101, StartPackDiamonds = 3000, BlessingCardPack = 260302;

    /// <summary>
    /// The sheet does not open within the call, so a tap on Pay has to wait for it.
    /// </summary>
    private void OpenSheet(int product)
    {
        ChargeMgr.Ins.StartPay(product);
        Until("the payment sheet opens", IsOpen<DesktopPayUIView>);
    }

    private void Buy(int product)
    {
        OpenSheet(product);
        Tap("DesktopPayUIView/Pay");
    }

    [Fact]
    public void Everything_with_a_price_can_be_bought_and_no_message_lies_across_it()
    {
        EnterGame(Sample.Week);
        HoldFight();
        foreach (ChargeConfig product in ChargeConfigTable.Ins.Rows.Where(row => row.Money > 0))
        {
            Buy(product.TypeId);
            Assert.False(Sees(PayText.Paid) || Sees(PayText.Failed), product.ProductName);
            // The membership and the battle pass are exempt from the check for a reward window;
            // every other product must open one.
            bool isPack = product.TypeId is not (ChargeConfigTable.ClubMembership or ChargeConfigTable.BattlePass);
            Assert.True(!isPack || IsOpen<ShopRewardUIView>(), product.ProductName);
            Play(4);
            GoHome();
        }
        Assert.Empty(Driver.Tips);
        Assert.True(PlayerMgr.Ins.IsMember && PassportMgr.Ins.UnlockHigherPass);
        Assert.True(AdMgr.Ins.IsRemoveAd && BenedictionMgr.Ins.IsAutoBlessing);
        AssertBothEndsCountAlike();
    }

    [Theory]
    [InlineData(Upheaval.Cut)]
    [InlineData(Upheaval.LongCut)]
    [InlineData(Upheaval.Kill)]
    [InlineData(Upheaval.ServerRestart)]
    public void A_pack_that_is_paid_arrives_once_though_its_receipt_is_lost(Upheaval upheaval)
    {
        PrepareFor(upheaval);
        EnterGame(Sample.Week);
        HoldFight();
        long before = PlayerMgr.Ins.DiamonCount;
        OpenSheet(StartPack);
        // The delay is set once the sheet is open. It holds the goods back, so the balance is
        // still the old one when the upheaval comes.
        Driver.Line.Delay = 2;
        Tap("DesktopPayUIView/Pay");
        Assert.Equal(before, PlayerMgr.Ins.DiamonCount);

        Befall(upheaval);
        // The exact sum matters: with 500 before, 3500 is right, while 500 would mean a lost pack
        // and 6500 a doubled one.
        Assert.Equal((before + StartPackDiamonds, FirstPayState.Claimable), (PlayerMgr.Ins.DiamonCount, ShopMgr.Ins.IsFirstPay));
        // The reward window is expected only where the login lasts; otherwise the goods come
        // without it.
        Assert.Equal(!EndsTheLogin(upheaval), IsOpen<ShopRewardUIView>());
    }

    /// <summary>The report may have come through, and then the goods arrive.</summary>
    [Fact]
    public void A_payment_without_an_answer_is_not_called_failed()
    {
        EnterGame(Sample.Week);
        HoldFight();
        OpenSheet(StartPack);
        // Changed only after the sheet has opened, so that the payment alone goes without an
        // answer.
        PeltoSDKMgr.url = "ws://127.0.0.1:1/";
        Tap("DesktopPayUIView/Pay");
        Assert.Equal(PayText.Unanswered, Sight.Tip);
    }

    [Theory]
    [InlineData(Upheaval.Cut)]
    [InlineData(Upheaval.LongCut)]
    [InlineData(Upheaval.NewDay)]
    public void The_card_renews_blessings_though_the_answer_is_lost(Upheaval upheaval)
    {
        EnterGame(Sample.Week);
        HoldFight();
        Buy(BlessingCardPack);
        GoHome();
        BenedictionMgr blessings = BenedictionMgr.Ins;
        // If the longest blessing has 1800 seconds left, 1790 pass and it keeps 10. The wait below
        // then stops when the shortest has at most one.
        Pass(TimeSpan.FromSeconds(blessings.BlessingState.Values.Max() - 10));
        Until("the last is about to end", () => blessings.BlessingState.Values.Min() <= 1);
        Driver.Line.Delay = 2;
        // A blessing with one second left ends within these 1.5 seconds, while an answer delayed
        // by 2 is still on its way. The upheaval thus falls between the renewal and its answer.
        Play(1.5f);
        Befall(upheaval);
        Play(10);
        Assert.All(blessings.BlessingState.Values, left => Assert.True(left > 0));
        // Time left is not enough: the three blessings must also still raise their attributes.
        Assert.Equal(3, blessings.Attrs.Count(attr => attr.Value > 0));
    }

    [Theory]
    [InlineData("OpenWheel GetRewardBtn")]
    [InlineData("OpenMail btnAdGet")]
    [InlineData("OpenDaily removeAdGo")]
    [InlineData("OpenPlace GetEx ClickSure")]
    [InlineData("OpenBenediction 免费")]
    [InlineData("shop equipmentPanel/summon_ad_Btn WatchAd")]
    [InlineData("fight dungeonItems[2]/btnEnterBlue btnEnter")]
    [InlineData("fight dungeonItems[4]/btnEnterGreen btnEnter BtnEnter btnRefresh")]
    [InlineData("OpenActivity EnterLeague StartAd")]
    [InlineData("institute _entranceBtns[0] _adBtn")]
    [InlineData("institute _entranceBtns[1] AdAccelerateBtn")]
    [InlineData("institute _entranceBtns[2] btnSpeed btnAddTime")]
    [InlineData("hero trait AdBtn")]
    [InlineData("hero ChangeBtn AdBtn")]
    public void With_the_card_an_advert_button_pays_at_once_and_shows_no_video(string way)
    {
        EnterGame(Sample.Week);
        OnServer(player =>
        {
            player.Give(ItemId.AdvertFreeCard, 1);
            // Whatever would let him in without an advert is used up: items, league tickets, free
            // turns of the wheel and free blessings. Otherwise the way might not lead to an advert
            // button.
            foreach (int item in (int[])[ItemId.Drill, ItemId.ExpStone, ItemId.TraitEssence]) player.Pay(item, player.Count(item));
            player.Get<League>().Tickets = 0;
            player.Get<LuckyWheel>().FreeTurnsTaken = InitConfigTable.Ins.GetIntValue(ConstantId.WheelFreeTurns);
            foreach (var blessing in player.Get<Blessings>().ById.Values) blessing.FreeUses = 0;
        });
        Restart();
        HoldFight();
        // Summed over all adverts, so that the test needn't know which one a way belongs to.
        int Spent() => Driver.Read(player => player.Get<Adverts>().ById.Values.Sum(advert => advert.Spent));
        int before = Spent();
        foreach (string part in way.Split(' '))
        {
            // Looked up anew before each tap, so that the window opened by the tap before is
            // searched too. A part without an image gives null, which is no match.
            var pictures = Sight.Roots().SelectMany(Sight.Below).Select(shown => shown.GetComponent<Image>()?.Picture);
            Assert.DoesNotContain(AdMark.Video, pictures);
            Assert.False(Sees("观看"));
            Tap(part);
            Play(1);
        }
        // One more use shows that the button paid, and that it did so only once.
        Assert.Equal(before + 1, Spent());
        Assert.Empty(Driver.Tips);
    }
}
