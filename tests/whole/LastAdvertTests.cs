/*
 * Interrupts the reward for a day's last film and checks that the player still gets it. Each test
 * sets the server's counts through LeaveOne, restarts the client so that it begins from them, and
 * walks to the advert's button. The first test starts with a film that is counted but not spent,
 * the second cuts the link while a film is open.
 */
namespace Kestrune.Tests.Whole;

/// <summary>The day's last advert has been watched, and something comes between it and what it pays for.</summary>
public class LastAdvertTests : WholeGameTest
{
    [Theory]
    [InlineData("dungeon", "fight dungeonItems[0]/btnEnterBlue btnEnter WatchAd")]
    [InlineData("league", "OpenActivity EnterLeague StartAd")]
    [InlineData("summon", "shop equipmentPanel/summon_ad_Btn WatchAd")]
    public void Counted_but_unspent_it_pays_the_same_day_without_another_film(string feature, string way)
    {
        EnterGame(Sample.Week);
        int advert = feature switch
        {
            "dungeon" => DungeonMgr.Ins.GetTicketAdId(DungeonConfigTable.Boss),
            "league" => AdvertId.League,
            _ => SummonMgr.Ins.SummonAdId[SummonKind.Equipment],
        };
        OnServer(player =>
        {
            int ticket = DungeonConfigTable.Ins.Find(DungeonConfigTable.Boss)!.TicketId;
            // With no tickets left, the entrance has to come from the advert.
            player.Pay(ticket, player.Count(ticket));
            player.Get<League>().Tickets = 0;
            // A daily limit of 3 gives Spent 2 and Watched 3: one film seen and not yet paid for.
            LeaveOne(player, advert).Watched++;
            player.Get<Adverts>().Of(advert).NextTime = player.Clock.Now + 60;
        });
        Restart();
        HoldFight();
        Driver.Walk(way);
        Assert.False(IsOpen<DesktopAdUIView>());
        Assert.Equal(0, Driver.Read(player => AdvertRules.Left(player, advert)));
    }

    [Fact]
    public void A_film_that_ends_while_the_link_is_down_pays_when_it_is_back()
    {
        EnterGame(Sample.Week);
        OnServer(player =>
        {
            player.Pay(ItemId.Drill, player.Count(ItemId.Drill));
            LeaveOne(player, AdvertId.Drill);
        });
        Restart();
        Enter("institute _entranceBtns[0] _adBtn");
        Play(10);
        // The cut comes before the film is closed, so that its end can't be reported at once.
        Driver.Line.Cut();
        Tap("DesktopAdUIView/Close");
        Until("the drill comes", () => ItemMgr.Ins.GetCount(ItemId.Drill) > 0);
    }

    private static Adverts.Advert LeaveOne(Player player, int id)
    {
        Adverts.Advert advert = player.Get<Adverts>().Of(id);
        advert.Watched = advert.Spent = AdvertisementConfigTable.Ins.Find(id)!.DailyLimit - 1;
        return advert;
    }
}
