/*
 * Plays the blessings through the real windows: a test enters the game, taps, lets time pass or
 * restarts, then compares what is on screen with BenedictionMgr. Arrive is the shared way in; it
 * holds the fight and opens the module before the window, whose button is tapped last. OnServer
 * changes the server's own state, while Receive hands the client a message directly and leaves the
 * server out of it. Attribute values are in hundredths of a percent, so 5000 reads as 50%.
 */
namespace Kestrune.Tests.Client.Research;

public class BlessingTests : GameTest
{
    private static BenedictionMgr Mgr => BenedictionMgr.Ins;
    /// <summary>
    /// Looked up again at each read, so after a Restart these are the icons then on screen. They
    /// stand in the order of the windows: taking the first blessing turns the first icon from grey.
    /// </summary>
    private static Image[] Icons => [.. Sight.All("BlessingIconShow").Select(icon => icon.GetComponent<Image>()!)];

    private void Arrive()
    {
        EnterGame();
        HoldFight();
        OpenModule(ModuleId.Blessings);
        Tap("OpenBenediction");
    }

    [Fact]
    public void A_blessing_shimmers_runs_out_and_comes_back_for_an_advert()
    {
        Arrive();
        Tap("Items/getBtn");
        Assert.Equal(("30分钟", 5000), (TextOf("enableTimeTxt"), Mgr.Attrs[AttrId.AtkPercent]));
        Assert.Equal([false, true, true], Icons.Select(icon => icon.IsGrey()));
        // The flash changes over time, so the test waits for a bright moment instead of looking
        // once.
        Until("its icon gleams", () => Icons[0].Look.Flash > 100, seconds: 2);

        // Half a minute is left of the 30 and is shown as one minute, so the display rounds up.
        // The next 30 seconds bring the end exactly.
        Pass(TimeSpan.FromMinutes(29.5));
        Assert.Equal("1分钟", TextOf("enableTimeTxt"));
        Pass(TimeSpan.FromSeconds(30));
        Assert.Equal((0, true, false), (Mgr.Attrs[AttrId.AtkPercent], Icons[0].IsGrey(), Sees("enableTime")));
        // The free use is spent and there is no advert card, so the dot is the advert's and not
        // the red one.
        Assert.True(Sees("BenedictionAdPoint") && !Sees("BenedictionRedPoint"));

        Tap("getByAd");
        Assert.True(Sees("收看广告，获得力量祝福！"));
        Tap("WatchAd");
        WatchAdvert();
        // The second use moves the progress to 2/3 but grants the same 5000 as the first; uses do
        // not add up.
        Assert.Equal(("2/3", 5000), (TextOf("progressValue"), Mgr.Attrs[AttrId.AtkPercent]));
        Tap("OpenVip");
        Assert.Equal("1/3", TextOf("vipExp"));
        // Escape closes the VIP window alone and leaves the blessing window under it open.
        Hands.Press(Key.Escape);
        Assert.True(!Sees("vipExp") && IsOpen<BenedictionUIView>());

        // Ten of the 30 minutes pass while away, so the blessing must still be running after the
        // restart.
        Restart(away: TimeSpan.FromMinutes(10));
        Assert.Equal([false, true, true], Icons.Select(icon => icon.IsGrey()));
        Assert.Empty(Driver.Tips);
    }

    [Fact]
    public void Each_window_gives_its_own_blessing_which_counts_at_once()
    {
        // Granted is the attribute the blessing itself gives, Attribute the one in which the
        // hero's gain is read: the attack percentage shows in Attack, the other two show in
        // themselves.
        Arrive();
        (int Granted, int Attribute)[] blessings =
        [
            (AttrId.AtkPercent, AttrId.Attack), (AttrId.CoinAddPercent, AttrId.CoinAddPercent),
            (AttrId.SkillCdPercent, AttrId.SkillCdPercent),
        ];
        foreach ((int window, var (granted, attribute)) in blessings.Index())
        {
            // Read before the tap, so the comparison after it proves that the bonus counts without
            // any waiting.
            var before = GameRules.GetPlayerAttr(attribute, true);
            Tap($"Items[{window}]/getBtn");
            Assert.NotEqual(before, GameRules.GetPlayerAttr(attribute, true));
            Assert.Equal($"{Mgr.Attrs[granted] / 100}%", TextOf($"Items[{window}]/value"));
            // Each tap uses up one free blessing: 2, 1 and then 0 free buttons remain.
            Assert.Equal(2 - window, Sight.All("getFree").Count());
        }
        string cut = BonusText.Value(AttrId.SkillCdPercent, Mgr.Attrs[AttrId.SkillCdPercent]);
        Assert.Contains((AttrId.SkillCdPercent, cut), HeroAttributeList.Lines());
    }

    [Fact]
    public void The_card_starts_all_three_and_keeps_them_running()
    {
        Arrive();
        OpenModule(ModuleId.ShopTab);
        Tap("BuyBenedcition");
        Tap("buyBtn[1]");
        Until("the payment sheet opens", IsOpen<DesktopPayUIView>);
        Tap("DesktopPayUIView/Pay");
        Until("the card works", () => Mgr.IsAutoBlessing);
        AssertRunning(uses: 1);
        Pass(TimeSpan.FromMinutes(30));
        AssertRunning(uses: 2);
        // Two hours hold four spans of 30 minutes, yet one use is added: blessings that ran out
        // while the player was away are renewed once on return, not once per span missed.
        Restart(away: TimeSpan.FromHours(2));
        AssertRunning(uses: 3);

        Open<BenedictionUIView>();
        Assert.Equal(("永久", "永久"), (TextOf("Items/time"), TextOf("enableTimeTxt")));
        Assert.False(Sees("Items/getBtn") || Sees("buyGiftObj"));
        Assert.Empty(Driver.Tips);

        void AssertRunning(int uses)
        {
            // Three uses make a level, so this turns level and progress back into uses: level 1
            // with 1 gives 1, and level 2 with 0 gives 3 * 1 + 0 = 3.
            Assert.All(Mgr.BenedictionDtoList, blessing => Assert.Equal(uses, 3 * (blessing.Lv - 1) + blessing.Exp));
            Assert.Equal([false, false, false], Icons.Select(icon => icon.IsGrey()));
        }
    }

    [Fact]
    public void A_new_day_brings_the_free_uses_into_the_open_window()
    {
        Arrive();
        Tap("Items/getBtn");
        // An hour outlasts the blessing but not the day, so its free use is still spent and two of
        // three remain. The day change then has to refresh the window while it is open.
        Pass(TimeSpan.FromHours(1));
        Assert.Equal(2, Sight.All("getFree").Count());

        PassDays(1);
        Assert.Equal(3, Sight.All("getFree").Count());
    }

    [Fact]
    public void No_video_is_offered_when_the_days_adverts_are_used_up()
    {
        EnterGame(Sample.Week);
        OnServer(player =>
        {
            // The advert is marked as used up on the server, and the client learns of it only
            // through the resend; the tap must then bring a tip and not the video window.
            Adverts.Advert advert = player.Get<Adverts>().Of(BlessingListConfigTable.AdvertOf(BlessingListConfigTable.Wealth));
            advert.Watched = advert.Spent = 10;
            player.Resend(Game.AdModuleInfo);
        });
        Tap("OpenBenediction");
        Tap("getByAd");
        Assert.Equal(("今日次数已用完", false), (Sight.Tip, IsOpen<WatchAdUIView>()));
    }

    [Fact]
    public void The_rank_says_what_it_grants_and_a_reply_without_a_blessing_only_replaces_the_attributes()
    {
        EnterGame(Sample.Week);
        Open<BenedictionUIView>();
        // The sample holds one blessing in each state: running with 22 minutes left, over, and
        // over with a free use.
        Assert.Equal(
            ["力量祝福 攻击力提升 100% 1/3 6 持续 30分钟 生效中 22分钟", "财富祝福 击杀金币提升 80% 1/3 4 持续 30分钟 获取",
                "智慧祝福 技能冷却缩短 13% 1/3 3 持续 30分钟 免费"],
            Sight.All("Items").Select(Sight.TextOf));
        Assert.Equal(("VIP 5", $"攻击力+{AdMgr.Ins.Attrs[AttrId.AtkPercent] / 100}%", $"体力+{AdMgr.Ins.Attrs[AttrId.HpPercent] / 100}%"),
            (TextOf("vipLevel"), TextOf("addAttr01"), TextOf("addAttr02")));
        // The attributes are replaced as a whole: AtkPercent is not named and falls to 0. The
        // running blessing and its 22 minutes are untouched, since the reply holds no blessing.
        Receive(Game.BlessingReceive, new S2CBlessingReceive { Attrs = new AttrSet { CoinAddPercent = 7 } });
        Assert.Equal((0, 7, "22分钟"), (Mgr.Attrs[AttrId.AtkPercent], Mgr.Attrs[AttrId.CoinAddPercent], TextOf("enableTimeTxt")));
    }

    /// <summary>Each blessing as "running" or "over", with "+" for a free use.</summary>
    [Theory]
    [InlineData("running running", false, "")]
    [InlineData("running over", false, "advert")]
    [InlineData("running over", true, "red")]
    [InlineData("running+ over", false, "red")]
    [InlineData("over over+", false, "advert")]
    [InlineData("", false, "")]
    public void The_first_blessing_that_can_be_taken_chooses_the_dot(string blessings, bool hasAdvertCard, string dot)
    {
        EnterGame();
        if (hasAdvertCard) Give(ItemId.AdvertFreeCard, 1);
        // Clears what EnterGame brought, so that just the case's own blessings decide the dot.
        Mgr.ResetData();
        // Zip pairs the states with the config rows in order and stops at the shorter side: two
        // words fill two rows, and an empty string gives no blessing at all.
        var states = blessings.Split(' ', StringSplitOptions.RemoveEmptyEntries).Zip(BlessingListConfigTable.Ins.Rows, (state, row) =>
            new BlessingDto
            {
                ConfigId = row.TypeId,
                ExpireTime = state.StartsWith("running") ? int.MaxValue : 0,
                FreeCount = state.EndsWith('+') ? 1 : 0,
            });

        Receive(Game.BlessingInfo, new S2CBlessingInfo { BlessingDtos = { states } });

        // The first that can be taken decides. In "over over+" the first has no free use, so the
        // dot is the advert's although the second has one; "running+ over" is red, so a free use
        // counts even while its blessing runs. An advert card turns the advert dot red.
        Mgr.CheckBlessingRedPoint(out bool red, out bool advert);
        Assert.Equal((dot == "red", dot == "advert"), (red, advert));
    }
}
