namespace Kestrune.Client;

/// <summary>A hero as the star mine's list shows him.</summary>
/// <param name="Star">How often he was promoted.</param>
/// <param name="MineStar">The star on which he works; 0 for none.</param>
public sealed record StarMHeroInfo(int HeroId, bool Owned, int Level, int Star, int MineStar)
{
    public static StarMHeroInfo Of(int heroId)
    {
        HeroMgr heroes = HeroMgr.Ins;
        return new(heroId, heroes.ExistHero(heroId), heroes.GetHeroLevel(heroId), heroes.GetHeroStar(heroId),
            StarMineMgr.Ins.GetHeroMineStar(heroId));
    }
}
