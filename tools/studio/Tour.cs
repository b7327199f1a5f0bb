namespace Kestrune.Studio;

/// <summary>Every screen that there is to look at, each with the steps of <see cref="PlayCommand"/> that lead to it.</summary>
internal static class Tour
{
    private const string League = "tap:OpenActivity tap:EnterLeague", Stars = "tap:institute tap:_entranceBtns[2]";
    private const string FirstStar = $"{Stars} tap:starItemList[0]/btnStarInfo", Idle = "hours:8 restart tap:OpenPlace";

    /// <summary>Views that are empty or out of place when they are opened by their name, and pages that are no views.</summary>
    private static readonly Dictionary<string, string> Ways = new()
    {
        ["CollectionUIView.Companions"] = "tap:OpenBook tap:CollectionUIView/伙伴",
        ["DungeonBattleUIView"] = "tap:fight tap:dungeonItems[0]/btnEnterGreen tap:btnEnter wait:2",
        ["DungeonUIView.Zombie"] = "tap:fight tap:dungeonItems[3]/btnEnterGreen",
        ["GuideUIView"] = "group:99 wait:2",
        ["HeroEffectStarupUIView"] = "open:HeroEffectStarupUIView wait:3",
        ["HeroUIView"] = "tap:hero",
        ["LeagueBattleUIView"] = $"give:90002=500 {League} tap:StartDiamond wait:2",
        ["LeagueReadyUIView"] = $"{League} open:LeagueReadyUIView",
        ["LeagueShopUIView"] = $"{League} tap:OpenShop",
        ["LeagueTipUIView"] = "open:LeagueTipUIView wait:2",
        ["LeagueUIView"] = League,
        ["MainUIView.Dungeons"] = "tap:fight",
        ["MainUIView.Institute"] = "tap:institute",
        ["PassportUIView.Rewards"] = "tap:OpenPassport tap:ClickReward",
        ["PlaceExRewardUIView"] = $"{Idle} tap:GetEx",
        ["PlaceRewardUIView"] = Idle,
        ["ShopUIView.Daily"] = "tap:shop tap:OpenDailyShop",
        ["ShopUIView.Gifts"] = "tap:shop tap:OpenGiftShop",
        ["ShopUIView.Special"] = "tap:shop tap:OpenSpecialShop",
        ["SkillUIView"] = "tap:hero tap:skill",
        ["StarInfoUIView"] = FirstStar,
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

    public static IEnumerable<string> Stops => Views.All.Select(view => view.Name).Union(Ways.Keys).Order(StringComparer.Ordinal);

    public static string[] WayTo(string stop) => Ways.GetValueOrDefault(stop, $"open:{stop}").Split(' ');
}
