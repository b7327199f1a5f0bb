/*
 * Lists the screens worth a picture, each as a name and the steps that PlayCommand.Take can play
 * to get there. Ways holds the routes written by hand, some of which depend on the sample player,
 * and Stops fills in a plain "open" step for the views that have none. Routes are single strings
 * with blanks between the steps, built from the shared beginnings below and split only at the end.
 */
namespace Kestrune.Studio;

/// <summary>Every screen that there is to look at, each with the steps of <see cref="PlayCommand"/> that lead to it.</summary>
internal static class Tour
{
    /// <summary>
    /// Beginnings that several routes share. Steps are separated by exactly one blank, and a step
    /// must not contain one, because Stops splits there; a double blank would yield an empty step,
    /// which Take rejects.
    /// </summary>
    private const string League = "tap:OpenActivity tap:EnterLeague", Stars = "tap:institute tap:_entranceBtns[2]";
    /// <summary>
    /// Lets eight hours pass in the game before the tap.
    /// </summary>
    private const string Idle = "hours:8 tap:OpenPlace";
    private const string Raid = "tap:fight tap:dungeonItems[4]/btnEnterGreen tap:btnEnter tap:BtnEnter wait:1";

    /// <summary>Views that are empty or out of place when they are opened by their name, and pages that are no views.</summary>
    private static Dictionary<string, string> Ways(Sample sample) => new()
    {
        ["CollectionUIView.Companions"] = "tap:OpenBook tap:CollectionUIView/伙伴",
        ["DungeonBattleUIView"] = "tap:fight tap:dungeonItems[0]/btnEnterGreen tap:btnEnter wait:2",
        ["DungeonBattleUIView.Raid"] = $"{Raid} tap:itemList[0]/btnSelect tap:HeroEventUIView/btnEnter tap:btnGo wait:1",
        ["DungeonUIView.Zombie"] = "tap:fight tap:dungeonItems[3]/btnEnterGreen",
        ["GlobalItemTipUIView"] = "open:ItemViewUIView tap:frame",
        ["GuideUIView"] = "group:99 wait:2",
        ["HeroEffectStarupUIView"] = "open:HeroEffectStarupUIView wait:3",
        ["HeroEventRewardUIView.Start"] = $"{Raid} tap:查看收获",
        ["HeroUIView"] = "tap:hero",
        ["HeroUIView.Attributes"] = "tap:hero tap:SwitchBtn",
        ["LeagueBattleUIView"] = $"{League} {LeagueFight(sample)} wait:2",
        ["LeagueReadyUIView"] = $"{League} open:LeagueReadyUIView",
        ["LeagueShopUIView"] = $"{Ranking(sample)} tap:OpenShop",
        ["LeagueTipUIView"] = "open:LeagueTipUIView wait:2",
        ["LeagueUIView"] = Ranking(sample),
        ["MainUIView.Dungeons"] = "tap:fight",
        ["MainUIView.Institute"] = "tap:institute",
        ["PassportUIView.Rewards"] = "tap:OpenPassport tap:ClickReward",
        ["PlaceExRewardUIView"] = $"{Idle} tap:GetEx",
        ["PlaceRewardUIView"] = Idle,
        ["ShopRewardUIView.Single"] = "tap:shop tap:OpenDailyShop tap:免费",
        ["ShopUIView.Daily"] = "tap:shop tap:OpenDailyShop",
        ["ShopUIView.Gifts"] = "tap:shop tap:OpenGiftShop",
        ["ShopUIView.Special"] = "tap:shop tap:OpenSpecialShop",
        ["SkillUIView"] = "tap:hero tap:skill",
        ["StarInfoUIView"] = $"{Stars} tap:starItemList[0]/btnStarInfo",
        ["StarMHeroUIView"] = $"{Stars} open:StarMHeroUIView",
        ["StarMLevelUIView"] = $"{Stars} open:StarMLevelUIView",
        ["StarMSpeedUIView"] = $"{Stars} tap:btnSpeed",
        ["SummonRewardsUIView"] = "give:90002=500 open:SummonRewardsUIView wait:1",
        ["SummonWatchAdUIView"] = "tap:shop tap:summon_ad_Btn",
        ["SuppliesUIView"] = "tap:hero tap:supplies",
        ["TalentUIView"] = "tap:hero tap:talent",
        ["TalentUIView.Promotion"] = "tap:hero tap:talent tap:晋升",
        ["TraitsUIView"] = "tap:hero tap:trait",
        ["WeekSignUIView"] = "open:WeekSignUIView wait:2",
    };

    /// <summary>
    /// Returns the stops sorted by name. For a player who is not new, "LeagueShopUIView" comes out
    /// as the three steps "tap:OpenActivity", "tap:EnterLeague" and "tap:OpenShop".
    /// </summary>
    public static IEnumerable<(string Name, string[] Steps)> Stops(Sample sample)
    {
        // Built anew for each call, so the entries added below stay out of later calls with
        // another sample.
        Dictionary<string, string> ways = Ways(sample);
        // TryAdd leaves a route from Ways alone. A key with a page after the dot, such as
        // "HeroUIView.Attributes", is a different key and does not stand in for the view itself.
        foreach (Type view in Views.All) ways.TryAdd(view.Name, $"open:{view.Name}");
        // Ordinal comparison gives the same order under any language setting, and puts a view
        // directly before its own pages.
        return ways.OrderBy(way => way.Key, StringComparer.Ordinal).Select(way => (way.Key, way.Value.Split(' ')));
    }

    /// <summary>
    /// Gives the one step that starts a league fight. The new player is dealt with first, as Pick
    /// is given answers only for week and top. Ranking puts this step between two visits to the
    /// league, with a wait of 10 seconds for the fight.
    /// </summary>
    private static string LeagueFight(Sample sample) =>
        sample == Sample.New ? "tap:报名参赛" : sample.Pick(week: "tap:StartLeague", top: "tap:StartDiamond");

    /// <summary>A new player is ranked once he has lost his first fight.</summary>
    private static string Ranking(Sample sample) =>
        sample == Sample.New ? $"{League} {LeagueFight(sample)} wait:10 {League}" : League;
}
