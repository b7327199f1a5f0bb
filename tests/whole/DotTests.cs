/*
 * Clears the dots of the main screen as a player would and checks that they stay away, come with a
 * new day and match what a restart shows. ClearAll takes the first dotted entrance, Clear repeats
 * Follow until that dot is out, and Follow taps one thing at a time or closes a window. Trails
 * must have an entry for an entrance that gets a dot, or Clear fails. Limits on steps and trips
 * turn a stubborn dot into a failure instead of an endless loop.
 */
using System.Numerics;

namespace Kestrune.Tests.Whole;

/// <summary>A red dot or an advert's dot of the main screen leads to something that can be done, and goes when it is done.</summary>
public class DotTests : WholeGameTest
{
    private const int MostSteps = 100;
    private const string League = "OpenActivity", ResearchDot = "_redPoint";

    private static readonly string[] DotPictures = ["UIAssets/Atlas/Common[common_red_dot]", "UIAssets/Atlas/Common[common_ad_dot]"];

    /// <summary>What a player taps behind each entrance, the deepest first. A tap on a dot is one on its button.</summary>
    private static readonly Dictionary<string, string[]> Trails = new()
    {
        ["shop"] = ["免费", "WatchAd", "summon_ad_Btn/redPoint", "adPoint", "nonceRedPoint", "summonRedPoint", "summonAdPoint"],
        ["OpenFirstCharge"] = ["sureBtn", "GetReward"],
        ["OpenMail"] = ["WatchAd", "MailDetailUIView/领取", "btnGet", "btnAdGet", "阅读"],
        ["OpenWheel"] = ["WatchAd", "GetRewardBtn"],
        ["OpenBenediction"] = ["WatchAd", "getFree", "getBtn"],
        [League] = ["继续", "撤退", "StartLeague", "Enter", "Sure", "EnterLeague"],
        ["hero"] = ["SureBtn", "BatchReddot", "BatchLevelReddot", "DressReddot", "TileDot", "WeaponReddot", "ArmorReddot",
            "RingReddot", "skillReddot", "heroReddot"],
        ["friend"] = ["SureBtn", "BatchLevelReddot"],
        ["OpenBook"] = ["_upgradeBtn", "RedPoints"],
        ["institute"] = ["太好了", ResearchDot, "_researchRedPoint", "_minePitRedPoint"],
        ["OpenDaily"] = ["getRewardBtn", "WatchAd", "adGetRewardBtn"],
        ["OpenSevenDay"] = ["_getRewardTag", "Dot"],
        ["OpenPassport"] = ["taskRedPoint", "ClickExReward", "rewardRedPoint"],
    };

    [Theory]
    [InlineData(Sample.Week, 0)]
    [InlineData(Sample.Week, 1)]
    [InlineData(Sample.Top, 0)]
    [InlineData(Sample.Top, 40)]
    public void Every_dot_can_be_cleared_and_stays_away(Sample sample, int daysLater)
    {
        Arrive(sample);
        Restart(TimeSpan.FromDays(daysLater));
        // Without a dot at the start the check at the end would prove nothing.
        Assert.NotEmpty(Dotted());
        ClearAll();
        // A dot that was only hidden in the running game would come back with the restart.
        Restart();
        Assert.Empty(Dotted());
    }

    [Theory]
    [InlineData(Sample.Week, 1)]
    [InlineData(Sample.Top, 1)]
    [InlineData(Sample.Top, 40)]
    public void What_a_new_day_brings_has_its_dot_without_a_restart(Sample sample, int days)
    {
        Arrive(sample);
        ClearAll();
        PassDays(days);
        Play(5);
        // Taken before the restart, which works the dots out afresh. The running game must have
        // lit the same ones by itself.
        string[] lit = Dotted();
        Restart();
        Assert.Equal(Dotted(), lit);
    }

    [Fact]
    public void A_first_payment_lights_its_dot_until_the_hero_is_taken()
    {
        Arrive(Sample.Week);
        Assert.False(HasDot("OpenFirstCharge"));
        Driver.Walk("OpenClubVip BuyVip DesktopPayUIView/Pay");
        GoHome();
        Assert.True(HasDot("OpenFirstCharge"));
        Clear("OpenFirstCharge");
        Restart();
        Assert.False(Sees("OpenFirstCharge"));
    }

    /// <summary>Its dot stands in the hero's menu only.</summary>
    [Fact]
    public void The_talents_dot_goes_with_the_points_and_comes_back_with_new_ones()
    {
        Arrive(Sample.Week);
        TalentProgress[] trees = [TalentMgr.Ins.Common, TalentMgr.Ins.Promot];
        // Both currencies are emptied first, so that the dot is out when the loop begins.
        OnServer(player => Array.ForEach(trees, tree => player.Pay(tree.Kind.Currency, player.Count(tree.Kind.Currency))));
        Enter("hero talent");
        foreach ((TalentProgress tree, string tab) in trees.Zip(["CommonBtn", "PromotBtn"]))
        {
            Assert.False(Sees("talentReddot"));
            // Exactly the price of one talent within reach: one tap on LevelUpBtn uses it up, and
            // the dot must go before the next tree's turn.
            Give(tree.Kind.Currency, tree.GetCost(tree.Frontier.First()));
            Assert.True(Sees("talentReddot"));
            Driver.Walk($"{tab} LevelUpBtn");
        }
        Assert.False(Sees("talentReddot"));
    }

    /// <summary>
    /// An entrance with a space in its way lies behind another one and is not on the main screen
    /// itself.
    /// </summary>
    private static string[] Dotted() => [.. Entrances.All.Where(way => !way.Contains(' ') && HasDot(way))];

    /// <summary>
    /// A dot is known by its picture, on the entrance or anything below it. A part without an Image
    /// gives null, which matches neither picture.
    /// </summary>
    private static bool HasDot(string entrance) => Sight.All($"MainUIView/{entrance}").SelectMany(Sight.Below)
        .Any(part => DotPictures.Contains(part.GetComponent<Image>()?.Picture));

    private void Arrive(Sample sample)
    {
        EnterGame(sample);
        // The top player would have to dig through hundreds of pickaxes.
        OnServer(player => player.Pay(ItemId.Pickaxe, BigInteger.Max(0, player.Count(ItemId.Pickaxe) - MinePitMgr.Ins.MaxPickaxe)));
    }

    /// <summary>What is claimed behind one dot may light another.</summary>
    private void ClearAll()
    {
        // Begins anew from the first dotted entrance after each trip. With 13 trails the limit is
        // 39 trips.
        for (int trips = 0; Dotted() is [var entrance, ..]; trips++)
        {
            Assert.True(trips < 3 * Trails.Count, $"the dot of {entrance} keeps coming back");
            Clear(entrance);
            // The summons' adverts come back after a minute, while there are any.
            if (entrance == "shop") Pass(TimeSpan.FromMinutes(1));
        }
    }

    private void Clear(string entrance)
    {
        Assert.True(Trails.ContainsKey(entrance), $"{entrance} has a dot, but no trail here");
        // The league's trail leads through a fight, which has to run to its end.
        HoldFight(entrance != League);
        for (int steps = 0; HasDot(entrance); steps++)
        {
            Assert.True(steps < MostSteps, $"the dot of {entrance} stays; the screen shows {string.Join(", ", Windows())}");
            Follow(entrance);
            Play(1);
        }
        GoHome();
    }

    /// <summary>Taps the first thing that calls, or leaves a window in which nothing does.</summary>
    private static void Follow(string entrance)
    {
        // In a window, what can be claimed comes before the trail, and the trail's names are tried
        // in their order.
        IEnumerable<GameObject> calling = Monkey.IsHome ? Sight.All($"MainUIView/{entrance}")
            : Prizes().Concat(Tasks()).Concat(Rocks()).Concat(Trails[entrance].SelectMany(Sight.All));
        // The first part in reach wins. If there is none, Escape leaves the window, and the next
        // step goes on from where that leads.
        if (calling.ToList().Find(InReach) is not { } part)
        {
            Hands.Press(Key.Escape);
            return;
        }
        // Noted before the tap, after which the part may be gone.
        bool isResearch = part.Name == ResearchDot;
        Tap(Reach.Of(part).Point);
        Hands.Settle();
        if (isResearch) Tap("UpgradeBtn");
        if (IsOpen<DesktopAdUIView>()) WatchAdvert();
    }

    private static IEnumerable<GameObject> Prizes() => Shown<PrizeCell>().Where(cell => cell.CanReward).Select(cell => cell.GameObject);

    private static IEnumerable<GameObject> Tasks() =>
        Shown<PassportTaskItem>().Where(task => task.CanClaim).Select(task => task.ClickBtn.GameObject);

    /// <summary>
    /// While the pit has its dot, each block that is neither dimmed nor already open is worth a
    /// tap.
    /// </summary>
    private static IEnumerable<GameObject> Rocks() => Shown<MinePitBlockView>()
        .Where(cell => MinePitMgr.Ins.HasRedPoint && !cell.IsDimmed && !PitGrid.IsOpen(cell.BlockType))
        .Select(cell => cell.GameObject);

    private static IEnumerable<T> Shown<T>() where T : Component => Sight.Roots().SelectMany(root => root.GetComponentsInChildren<T>());

    private static bool InReach(GameObject part)
    {
        // Scrolling moves the page, so asking has an effect: the part found last is the one left
        // in view.
        Reach.ScrollTo(part);
        return Reach.Of(part).Obstacle == null;
    }
}
