/*
 * Draws one entry for each hero and remembers it by id, so that a single hero can be redrawn
 * alone.
 */
namespace Kestrune.Client;

/// <summary>The roster from which a raid's team is picked.</summary>
public sealed class JijieHeroList : UIParts
{
    public JijieHeroListItem heroItem = null!;

    private readonly Dictionary<int, JijieHeroListItem> itemList = [];

    public void ShowHeroList(IEnumerable<HeroStageHeroInfoForSelect> heroes) => heroItem.ShowRows(heroes, (entry, hero) =>
    {
        itemList[hero.HeroId] = entry;
        entry.ShowHeroInfo(hero);
    });

    /// <summary>
    /// Throws for a hero that ShowHeroList has not drawn before.
    /// </summary>
    public void RefreshHeroInfo(HeroStageHeroInfoForSelect hero) => itemList[hero.HeroId].ShowHeroInfo(hero);
}
