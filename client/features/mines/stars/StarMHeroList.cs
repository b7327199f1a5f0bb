/*
 * Makes a cell for each hero through the template's ShowRows and files it under the hero's id, so
 * that a later refresh or selection mark reaches its cell directly. Init has to come first: with
 * no cell filed, the other calls find nothing and do nothing.
 */
namespace Kestrune.Client;

/// <summary>A cell for every hero of the game, owned or not.</summary>
public sealed class StarMHeroList : UIParts
{
    private readonly Dictionary<int, StarMHeroListItem> heroItemDic = [];

    public StarMHeroListItem heroCell = null!;

    public void Init(IEnumerable<StarMHeroInfo> heroes) => heroCell.ShowRows(heroes, (cell, hero) =>
    {
        // A repeated Init overwrites the entry, so it points to the cell that shows this hero now.
        heroItemDic[hero.HeroId] = cell;
        cell.InitHeroInfo(hero.HeroId);
        cell.RefreshHeroInfo(hero);
    });

    public void RefreshListItem(StarMHeroInfo hero) => heroItemDic.GetValueOrDefault(hero.HeroId)?.RefreshHeroInfo(hero);

    public void SelectItem(int heroId, bool isSelected) => heroItemDic.GetValueOrDefault(heroId)?.OnSelected(isSelected);

    public void UnSelectAll()
    {
        foreach (StarMHeroListItem cell in heroItemDic.Values) cell.OnSelected(false);
    }
}
