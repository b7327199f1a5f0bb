namespace Kestrune.Client;

/// <summary>A hero of the roster as the choice of a raid's team shows him.</summary>
/// <param name="Battle">He is in the team.</param>
public sealed record HeroStageHeroInfoForSelect(int HeroId, bool Owned, int Level, int Star, bool Battle)
{
    public static HeroStageHeroInfoForSelect Of(int heroId, bool battle) =>
        new(heroId, HeroMgr.Ins.ExistHero(heroId), HeroMgr.Ins.GetHeroLevel(heroId), HeroMgr.Ins.GetHeroStar(heroId), battle);
}
