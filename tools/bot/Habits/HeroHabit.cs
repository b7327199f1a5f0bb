using Kestrune.Client;
using Kestrune.Data;
using Kestrune.GamePlay;

namespace Kestrune.Bot;

/// <summary>Fields the best hero, takes every star, gives stones to whom they help most, and saves for the next hero.</summary>
internal sealed class HeroHabit : Habit
{
    /// <summary>The first diamonds all go to the summons; of later ones this share is put aside.</summary>
    private const double FirstDiamonds = 8000, SavedShare = 0.35;

    public override int? Module => ModuleId.HeroRoster;

    // Before the coins go to the attributes.
    public override int Order => -10;

    private static HeroMgr Heroes => HeroMgr.Ins;

    public override bool Act(CampaignBot bot) =>
        Dress() || TakeStar() || Level() || Buy(bot) || bot.Adverts.Watch(HeroDetailUIView.StoneAdvert);

    /// <summary>The diamonds that the other habits leave alone.</summary>
    public static long Savings(CampaignBot bot)
    {
        long saved = (long)(SavedShare * (bot.Ledger.EarnedOf(ItemId.Diamond) - FirstDiamonds)) - Heroes.Items.Keys.Sum(Price);
        return Math.Clamp(saved, 0, Price(NextToBuy));
    }

    public override string Report() => $"{Heroes.GetCurrentCount()} heroes with {Heroes.GetHeroTotalLevel()} levels";

    private static int Grade(int heroId) => ItemConfigTable.Ins.GetQuality(heroId);

    private static bool Dress()
    {
        // Another hero would end a side fight; a player can't reach the roster there.
        if (GameRules.GameMode is not MainGameMode) return false;
        int best = Heroes.Items.Keys.MaxBy(id => (Heroes.GetEquipSkills([id]).Count, Grade(id), id));
        return Ask(best == Heroes.Dresses ? 0 : best, Heroes.ReqHeroPuton);
    }

    private static bool TakeStar() => Ask(Heroes.Items.Keys.FirstOrDefault(CanTakeStar), Heroes.ReqHeroStar);

    private static bool CanTakeStar(int heroId) =>
        Heroes.IsAtStarGate(heroId) && HeroStarConfigTable.Ins.GetConfig(Heroes.GetHeroStar(heroId) + 1) is { } star
        && (!Heroes.HasAnyHeroStar()
            || PlayerMgr.Ins.EnoughCoin(star.coinCost) && ItemMgr.Ins.GetCount(ItemId.GrowthStone) >= star.heroPromotionCost);

    /// <summary>A level costs more the higher it is, and gives more the rarer the hero.</summary>
    private static bool Level()
    {
        if (ItemMgr.Ins.GetCount(ItemId.ExpStone) == 0) return false;
        int pupil = Heroes.Items.Keys.Where(id => !Heroes.IsAtStarGate(id) && !Heroes.IsAtTopLevel(id))
            .OrderBy(id => (double)Heroes.GetHeroLevel(id) / Grade(id)).FirstOrDefault();
        return Ask(pupil, id => Heroes.ReqHeroStrength(id, 1));
    }

    private static int NextToBuy => HeroListConfigTable.Ins.AllHeroIds.Find(id => !Heroes.ExistHero(id) && Price(id) > 0);

    private static int Price(int heroId) =>
        heroId != 0 && HeroListConfigTable.Ins.GetObtain(heroId) is (HeroSource.Diamonds, int price) ? price : 0;

    private static bool Buy(CampaignBot bot) =>
        Savings(bot) == Price(NextToBuy) && PlayerMgr.Ins.EnoughDiamond(Price(NextToBuy)) && Ask(NextToBuy, Heroes.ReqHeroBuy);

    private static bool Ask(int heroId, Action<int> request)
    {
        if (heroId != 0) request(heroId);
        return heroId != 0;
    }
}
