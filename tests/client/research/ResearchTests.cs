/*
 * Follows a research from its price to the announced level, through the window and through
 * ResearchMgr. Most tests play against the server, with time passing, adverts, diamonds or a cut
 * line between start and end; the last ones hand the client single messages to pin down how levels
 * merge. One research runs at a time, and a risen level is announced in ResearchUpgradeUIView,
 * which has to be dismissed before the window beneath can be used. Arrive opens the modules first,
 * because the tabs it taps depend on them.
 */
using System.Numerics;

namespace Kestrune.Tests.Client.Research;

public class ResearchTests : GameTest
{
    /// <summary>
    /// The node that is already being researched at level 3 when the Week sample is entered.
    /// </summary>
    private const int FirstNode = 1, WeeksRunningNode = 7;

    private static ResearchMgr Mgr => ResearchMgr.Ins;

    private void Arrive(Sample sample)
    {
        EnterGame(sample);
        HoldFight();
        OpenModule(ModuleId.ActivityTab, ModuleId.Research);
        Tap("玩法");
        Tap("研究");
    }

    [Fact]
    public void A_research_ends_before_the_players_eyes_or_while_he_is_away()
    {
        Arrive(Sample.New);
        // Offers puts the text in brackets when the button cannot be used. The tap that follows
        // must start nothing and show no tip.
        Assert.StartsWith("(研究", Offers("UpgradeBtn"));
        Tap("UpgradeBtn");
        Assert.False(Mgr.IsResearching || Sees("GuideRow/GuideItem/_redPoint") || IsOpen<FlyTipsUIView>());

        // Exactly the price is given, so the ore must stand at 0 once the research has started.
        BigInteger price = ResearchConfigTable.Ins.GetLevelConfig(FirstNode, 1)!.Ore();
        Give(ItemId.Ore, price);
        Assert.True(Mgr.HasRedPoint && Sees("GuideRow/GuideItem/_redPoint"));
        Assert.Equal((AttrUtil.Short(price), "攻击加成+4%"), (TextOf("needMineText"), TextOf("NextAttText")));
        Assert.StartsWith("研究", Offers("UpgradeBtn"));
        string time = TextOf("UpgradeTimeText");
        Tap("UpgradeBtn");
        Assert.Equal("磨刀石Lv.1...", TextOf("ResearchingName"));
        // The next second may have begun by now.
        Assert.Contains(TextOf("ResearchingTime"), (string[])[time, "00:00:59"]);
        Assert.Equal(0, ItemMgr.Ins.GetCount(ItemId.Ore));
        Assert.False(Mgr.HasRedPoint || Sees("GuideItem/_lock"));
        Assert.True(Sees("GuideItem/_ResearchingTag"));
        // Pays for the second level in advance. The first takes a minute, so 61 seconds are
        // allowed for its end.
        Give(ItemId.Ore, 4000);
        Until("the level shows", IsOpen<ResearchUpgradeUIView>, seconds: 61);
        Assert.Equal(("磨刀石Lv.1", "攻击加成+4%"), (TextOf("NameLabel"), TextOf("AttLabel")));
        Tap("太好了");
        Tap("UpgradeBtn");

        // The second level ends during this hour. The bonus still reads 400 after the restart, and
        // 800 by the time the window announces level 2.
        Restart(away: TimeSpan.FromHours(1));
        Assert.Equal(400, Mgr.Attrs[AttrId.AtkPercent]);
        Open<ResearchUIView>();
        Until("the level shows", IsOpen<ResearchUpgradeUIView>);
        Assert.Equal(("磨刀石Lv.2", 800), (TextOf("NameLabel"), Mgr.Attrs[AttrId.AtkPercent]));
        Assert.Empty(Driver.Tips);
    }

    [Fact]
    public void An_advert_skips_half_an_hour_and_diamonds_the_rest()
    {
        Arrive(Sample.Week);
        Assert.Equal(("火药配方Lv.3", "攻击加成+84%", "350"),
            (TextOf("ResearchName"), TextOf("curAttText"), TextOf("DiamonAccelerateText")));
        Tap("AdAccelerateBtn");
        WatchAdvert();
        // The half hour took the price from 350 to 50 diamonds, so 30 minutes are worth 300, or 10
        // a minute.
        Assert.Equal(("(4/5)", "50"), (TextOf("AdLeftTimeText"), TextOf("DiamonAccelerateText")));

        // Leaves 49 diamonds, one short of the price, so the button must be closed; one more opens
        // it and the purchase ends at 0. Each second of play lets the change reach the window.
        OnServer(player => player.Pay(ItemId.Diamond, player.Count(ItemId.Diamond) - 49));
        Play(1);
        Assert.StartsWith("(", Offers("DiamonAccelerateBtn"));
        Give(ItemId.Diamond, 1);
        Play(1);
        Assert.False(Offers("DiamonAccelerateBtn").StartsWith('('));
        Tap("DiamonAccelerateBtn");
        Tap("太好了");
        Assert.Equal((0, "火药配方Lv.4", false),
            (PlayerMgr.Ins.DiamonCount, TextOf("ResearchName"), Sees("ResearchingContent")));
        Assert.Equal("4/5", TextOf("Node7"));
        Tap("Node8");
        Give(ItemId.Ore, 1);
        // Ore alone does not open a locked node: it offers the inactive button in place of the
        // upgrade.
        Assert.True(Sees("UnActiveBtn") && Sees("Node8/_lock") && !Sees("UpgradeBtn"));
        Assert.Equal(("体力加成+32%", true, false), (TextOf("StaticAttText"), IsGrey("Node8"), IsGrey("Node7")));
        Tap("Node5");
        Assert.True(Sees("MaxBtn") && !Sees("UnActiveBtn"));
        Assert.Equal((true, false), (Sees("Node5/_MaxLvTag"), Sees("Node8/_MaxLvTag")));
        Assert.Equal((true, false), (Sees("Node5/_selectedTag"), Sees("Node8/_selectedTag")));

        static bool IsGrey(string node) => Sight.Find($"{node}/_icon").GetComponent<Image>()!.IsGrey();
    }

    [Fact]
    public void An_advert_that_outlasts_the_research_is_kept_for_the_next()
    {
        Arrive(Sample.New);
        Give(ItemId.Ore, 4000);
        Tap("UpgradeBtn");
        // About six seconds of the minute are left, less than the advert lasts, so the research
        // ends while it plays.
        Play(54);
        Tap("AdAccelerateBtn");
        WatchAdvert();
        Tap("太好了");
        Tap("UpgradeBtn");
        // The advert could not be used, so the count is back at 5/5 and the icon is gone: the next
        // speed-up is already paid for.
        Assert.Equal(("(5/5)", false), (TextOf("AdLeftTimeText"), Sees("AdBtnAdIcon")));

        // No advert is watched this time; the kept one finishes level 2 at once.
        Tap("AdAccelerateBtn");
        Assert.Equal("磨刀石Lv.2", TextOf("NameLabel"));
        Assert.Empty(Driver.Tips);
    }

    [Fact]
    public void A_research_that_ends_while_the_link_is_down_pays_once_when_it_is_back()
    {
        Arrive(Sample.New);
        Give(ItemId.Ore, 4000);
        Tap("UpgradeBtn");
        // With a second left the end falls while the line is down. Nothing below mends the line,
        // so the client has to reconnect by itself.
        Until("a second is left", () => TextOf("ResearchingTime") == "00:00:01", seconds: 61);

        Driver.Line.Cut();

        Until("the level shows", IsOpen<ResearchUpgradeUIView>);
        // Longer than the five seconds between two requests, so a repeated one would have come in
        // by now; 400 is the bonus of one level.
        Play(6);
        Assert.Equal(("磨刀石Lv.1", 400), (TextOf("NameLabel"), Mgr.Attrs[AttrId.AtkPercent]));
        Assert.Empty(Driver.Tips);
    }

    [Fact]
    public void An_end_that_stays_unanswered_is_asked_for_every_five_seconds()
    {
        Arrive(Sample.Week);
        // An end time of 1 is long past, so the client takes the research as finished and asks the
        // server for the result.
        var overdue = new ResearchEntry { ResearchNodeId = WeeksRunningNode, Level = 3, ResearchEndTime = 1 };
        int answers = 0;
        EventDispatcher.AddEventListener(EventID.ResearchItemUpdate, (ResearchEntry _) => answers++);

        for (int second = 0; second < 12; second++)
        {
            // The list brings the overdue research back each second. Twelve seconds with a request
            // every five make three, at about 0, 5 and 10; a list that reset the wait would cause
            // more.
            Receive(Game.ResearchEntryList, new S2CResearchEntrys { ResearchEntrys = { overdue } });
            Play(1);
        }

        Assert.Equal(3, answers);
    }

    /// <summary>
    /// The sample stands at level 3. The level sent is taken over even when it is lower, but only
    /// the rise to 4 is announced. No end time is sent, so no research is running afterwards.
    /// </summary>
    [Theory]
    [InlineData(4, true)]
    [InlineData(3, false)]
    [InlineData(2, false)]
    public void Only_a_level_that_rose_is_announced(int level, bool isAnnounced)
    {
        EnterGame(Sample.Week);

        Receive(Game.ResearchAccelerate,
            new S2CAccelerateResearch { ResearchEntrys = new ResearchEntry { ResearchNodeId = WeeksRunningNode, Level = level } });

        Assert.Equal((level, isAnnounced, false),
            (Mgr.GetLevel(WeeksRunningNode), Mgr.GetShowUpgradeInfo() != null, Mgr.IsResearching));
    }

    [Fact]
    public void A_list_merges_and_announces_no_level()
    {
        EnterGame(Sample.Week);
        long attack = Mgr.Attrs[AttrId.AtkPercent];
        // Node 6 alone is listed. Node 7 keeps its level 3 but no longer counts as being
        // researched, and the bonus stays as it was because the message carries no attributes.
        Receive(Game.ResearchEntryList,
            new S2CResearchEntrys { ResearchEntrys = { new ResearchEntry { ResearchNodeId = 6, Level = 4 } } });
        Assert.Equal((4, 3, false), (Mgr.GetLevel(6), Mgr.GetLevel(WeeksRunningNode), Mgr.IsResearching));
        Assert.Equal(attack, Mgr.Attrs[AttrId.AtkPercent]);
        Assert.Null(Mgr.GetShowUpgradeInfo());
    }
}
