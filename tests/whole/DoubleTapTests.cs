using Kestrune.Network;

namespace Kestrune.Tests.Whole;

/// <summary>What costs something is asked for once, however impatient the player and however slow the line.</summary>
public class DoubleTapTests : WholeGameTest
{
    private const string LeagueShop = "OpenActivity EnterLeague OpenShop";

    private readonly List<Game> _sent = [];

    public DoubleTapTests() => NetProxy.MessagePassed += Note;

    public override void Dispose()
    {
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
        Play(3);
        TapTwice(button);
        Assert.Single(_sent, request);
    }

    [Fact]
    public void After_an_answer_or_a_refusal_the_next_tap_counts()
    {
        EnterGame(Sample.Week);
        HoldFight();
        Open<StarInfoUIView>();
        OnServer(player => player.Pay(ItemId.BronzeStarCoin, player.Count(ItemId.BronzeStarCoin)));
        int level = Level();
        Tap("btnUpgrade");
        Give(ItemId.BronzeStarCoin, 100_000);
        Tap("btnUpgrade");
        Assert.Equal(level + 1, Level());
        TapTwice("btnUpgrade");
        Assert.Equal(level + 2, Level());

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
        foreach (string button in (string[])["btnSaodan", "btnEnter"]) Sight.Find(button).GetComponent<FlagButton>()!.Click();
        Until("the fight begins", () => GameRules.GameMode is not MainGameMode);
        Play(1);
        Assert.False(IsOpen<DungeonSweepUIView>());
    }

    private void TapTwice(string button)
    {
        Driver.Line.Delay = 1.5f;
        _sent.Clear();
        RectTransform place = Sight.Find(button).Rect;
        Reach.ScrollTo(place.GameObject);
        Tap(place);
        Tap(place);
        Play(3);
    }

    private void Note(int code, bool isSent)
    {
        if (isSent) _sent.Add((Game)code);
    }
}
