/*
 * Compares a run in which one request fails with a run in which none does. RequestsOf notes what
 * an undisturbed walk sends, Driver.FailNext spoils the next request of one such kind, and the
 * walk is repeated. Purse then tells whether the player owns the same, and Look whether he sees
 * the same. FailNext has to come before the walk that sends the request, and Prepare before a
 * purse is read or a walk begins.
 */
namespace Kestrune.Tests.Whole;

/// <summary>
/// Each request of the login and of what players do every day fails once. Soon afterwards the game goes on as if nothing had
/// happened; only what is ordered or bought waits for another tap.
/// </summary>
public class OneFailureTests : WholeGameTest
{
    /// <summary>In which everything is made up for.</summary>
    private const float Soon = 8;

    /// <summary>
    /// A way is a list of taps parted by spaces. The theories pass only the name, since Road is
    /// private and can't stand in the signature of a public test.
    /// </summary>
    private static readonly Dictionary<string, Road> Roads = new()
    {
        ["sign-in"] = new("rewardBtn", Sample.New, game => game.OpenModule(ModuleId.SignIn)),
        ["idle reward"] = new("OpenPlace Get"),
        ["extra idle reward"] = new("OpenPlace GetEx ClickSure WatchAd"),
        ["mail"] = new("OpenMail 阅读 MailDetailUIView/btnRead"),
        ["mail for an advert"] = new("OpenMail btnAdGet WatchAd"),
        ["quest"] = new("OpenDaily getRewardBtn"),
        ["pass task"] = new("OpenPassport TaskRow[0]/ClickBtn"),
        ["pass box"] = new("OpenPassport ClickReward ClickExReward", Sample.Top),
        ["diary"] = new("OpenSevenDay 一键领取"),
        ["star mine"] = new("institute _entranceBtns[2] btnGatherAll"),
        ["blessing"] = new("OpenBenediction 免费"),
    };

    /// <summary>
    /// Each way ends with the tap that sends the request beside it, the one that is to fail.
    /// </summary>
    private static readonly (string Way, Game Request)[] Paid =
    [
        ("OpenMail btnAdGet WatchAd", Game.SdkChargeCreateDravokOrder),
        ("shop equipmentPanel/summon_ad_Btn WatchAd", Game.SdkChargeCreateDravokOrder),
        ("shop equipmentPanel/summon_11_Btn", Game.SummonLottery),
        ("shop OpenDailyShop 免费", Game.ShopBuy),
        ("OpenWheel GetRewardBtn", Game.WheelTurn),
        ("hero ChangeBtn LevelupBtn", Game.HeroStrength),
        ("hero talent LevelUpBtn", Game.TalentCommonLevelUp),
        ("hero supplies FoundBtn", Game.SuppliesRandom),
    ];

    /// <summary>
    /// Eight ways with two mishaps make 16 cases. LostAnswer is not among them: the test wants an
    /// untouched purse after the failure, which a purchase that went through would not leave.
    /// </summary>
    public static TheoryData<string, Game, Mishap> Purchases => new(from paid in Paid
                                                                    from mishap in (Mishap[])[Mishap.FullDisk, Mishap.LostLink]
                                                                    select (paid.Way, paid.Request, mishap));

    public static TheoryData<string, Mishap> Scenes =>
        new(from road in Roads.Keys from mishap in Enum.GetValues<Mishap>() select (road, mishap));

    [Theory, MemberData(nameof(Scenes))]
    public void On_the_way_to_a_reward(string name, Mishap mishap)
    {
        Road road = Roads[name];
        EnterGame(road.Sample);
        Prepare();
        Game[] requests = RequestsOf(() => Walk(road));
        string purse = Purse();
        // The first walk has told which requests there are and what the purse should hold. The
        // order for an advert is left out, because it waits for another tap; Paid covers it.
        ForEach(requests.Where(request => request != Game.SdkChargeCreateDravokOrder), request =>
        {
            // The reward has been taken by now, so each request needs a player who can still take
            // it.
            Driver.ChangePlayer(road.Sample);
            Prepare();
            Driver.FailNext(request, mishap);
            Walk(road);
            // A reward that was lost and one that was paid twice would both show here.
            Assert.Equal(purse, Purse());
            AssertBothEndsCountAlike();
            GoHome();
            // What the client shows after the mishap is held against what it shows after a
            // restart, so that anything stale on the screen is found.
            string[] shown = Look();
            Restart();
            Prepare();
            GoHome();
            AssertAlike(shown, Look(), "soon afterwards");
        });
    }

    [Theory, MemberData(nameof(Purchases))]
    public void What_he_pays_for_waits_for_another_tap(string way, Game request, Mishap mishap)
    {
        AllowError("disk is full");
        EnterGame(Sample.Week);
        Prepare();
        string purse = Purse();
        Driver.FailNext(request, mishap);
        Game[] sent = RequestsOf(() =>
        {
            Driver.Walk(way);
            Play(2 * Soon);
        });
        // Exactly one in 16 seconds: the client must not repeat a purchase by itself.
        Assert.Single(sent, request);
        Assert.Equal(purse, Purse());
        GoHome();
        Driver.Walk(way);
        // For an advert the second walk only has to bring the film; the other ways must change the
        // purse at once.
        if (request == Game.SdkChargeCreateDravokOrder) WatchAdvert();
        else Assert.NotEqual(purse, Purse());
    }

    [Theory]
    [InlineData("shop OpenDailyShop 免费", Game.ShopBuy)]
    [InlineData("hero supplies FoundBtn", Game.SuppliesRandom)]
    [InlineData("institute _entranceBtns[0] GuideItem", Game.MiningExcavateBlock, Sample.New)]
    public void What_went_down_with_the_link_can_be_bought_as_soon_as_that_is_back(string way, Game request, Sample sample = Sample.Week)
    {
        EnterGame(sample);
        OpenModule(ModuleId.ActivityTab, ModuleId.Pit);
        Give(ItemId.Pickaxe, 1);
        Prepare();
        string purse = Purse();
        Driver.FailNext(request, Mishap.LostLink);
        Driver.Walk(way);
        // Both waits are needed. Without this one the next could pass at once, on the link that is
        // about to break.
        Until("the link breaks", () => !TcpNetworkMgr.Ins.IsConnected);
        Until("the link is back", () => TcpNetworkMgr.Ins.IsConnected);
        Play(0.4f);
        // Only the last tap is repeated, "FoundBtn" of "hero supplies FoundBtn", so its window
        // must have outlived the break.
        Tap(way.Split(' ')[^1]);
        Play(1);
        Assert.NotEqual(purse, Purse());
        Assert.False(IsOpen<WaitingUIView>());
    }

    [Theory]
    [InlineData(Mishap.FullDisk)]
    [InlineData(Mishap.LostLink)]
    [InlineData(Mishap.LostAnswer)]
    public void On_the_way_into_the_game(Mishap mishap)
    {
        EnterGame(Sample.Week);
        Game[] requests = RequestsOf(() =>
        {
            Restart();
            Play(Soon);
        });
        string[] usual = LookAround();
        // The login server stores nothing, and the login itself meets a real full disk elsewhere.
        Game[] unstored = mishap == Mishap.FullDisk ? [Game.GtNoticeData, Game.AuthSelectLoginAddr, Game.AuthLoginCheck] : [];
        // Except also drops duplicates, so a request that the login sends several times is tried
        // once.
        ForEach(requests.Except(unstored), request =>
        {
            // He leaves before the mishap is set, so that it strikes the new login.
            LoginMgr.Ins.Logout();
            Driver.FailNext(request, mishap);
            PeltoSDKMgr.Ins.Init();
            // The && binds first. TryToEnter returns false each time, so only being in the game
            // ends the wait, while each look that finds him outside also does the next step for
            // him.
            Until("he is in the game", () => GameRules.HasInit && IsOpen<MainUIView>() || TryToEnter(), seconds: 60);
            GameIdleMgr.DestroyIns();
            Play(Soon);
            AssertAlike(LookAround(), usual, "soon afterwards");
        });
    }

    /// <summary>Does what the title asks of him. False, to stand in a wait.</summary>
    private static bool TryToEnter()
    {
        if (Sees("DialogTipsBoxUIView/确定")) Tap("DialogTipsBoxUIView/确定");
        else if (TcpNetworkMgr.Ins.IsDisconnect && GameLoader.ConfigIsInit) LoginMgr.Ins.StartGame();
        // Time has to pass here, so that a tap or a start can take effect before the next look.
        Play(0.5f);
        return false;
    }

    private string[] LookAround()
    {
        List<string> seen = [];
        // The empty way stands for the main screen itself, which is looked at without a tap.
        foreach (string way in (string[])["", "OpenPassport", "OpenDaily", "OpenActivity"])
        {
            HoldFight();
            GoHome();
            if (way.Length > 0) Tap(way);
            Play(2);
            seen.AddRange(Look());
        }
        GoHome();
        return [.. seen];
    }

    /// <summary>
    /// A fight that went on could change the purse or the screen between two readings. A restart or
    /// a change of player calls for this again.
    /// </summary>
    private void Prepare()
    {
        HoldFight();
        Play(3);
    }

    /// <summary>
    /// Each tap is followed by the whole time allowed for recovery, so a way of three taps takes at
    /// least 24 seconds of play. A film has to be watched before the next part can be tapped.
    /// </summary>
    private void Walk(Road road)
    {
        road.Begin?.Invoke(Driver);
        foreach (string part in road.Way.Split(' '))
        {
            Tap(part);
            if (part == "WatchAd") WatchAdvert();
            Play(Soon);
        }
    }

    /// <summary>
    /// Sorted by key and without empty entries, so that equal belongings give equal text. Items
    /// 7:1, 5:2 and 9:0 with 100 diamonds and 40 coins give "5:2 7:1 100 diamonds 40 coins".
    /// </summary>
    private string Purse() => Driver.Read(player => string.Join(' ', player.Get<Bag>().Items.Where(item => item.Value > 0)
        .OrderBy(item => item.Key).Select(item => $"{item.Key}:{item.Value}")
        .Append($"{player.Profile.Diamonds} diamonds").Append($"{player.Profile.Coins} coins")));

    /// <param name="Begin">For a window that comes by itself.</param>
    private sealed record Road(string Way, Sample Sample = Sample.Week, Action<GameDriver>? Begin = null);
}
