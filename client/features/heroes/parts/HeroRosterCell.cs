/*
 * Draws one hero of the roster from his config row, the item table and HeroMgr. His TypeId serves
 * as item id too, which is how the frame, icon and quality are found. Nothing here listens for
 * changes, so a new level, choice or worn hero needs another call of Show.
 */
namespace Kestrune.Client;

/// <summary>A hero in the roster; grey while he is not owned.</summary>
public sealed class HeroRosterCell : UIParts
{
    public IconImage frame = null!, icon = null!, quality = null!;
    public Text name = null!, level = null!;
    public GameObject selected = null!, equiped = null!;

    public void Show(HeroListConfig hero, bool isSelected)
    {
        ItemConfigTable items = ItemConfigTable.Ins;
        bool isOwned = HeroMgr.Ins.ExistHero(hero.TypeId);
        frame.SetIconKey(items.GetGradeDKByItemId(hero.TypeId));
        icon.SetIconKey(items.GetZhuangBeiIconPath(hero.TypeId));
        quality.SetIconKey(items.GetQualityIconPath(items.GetQuality(hero.TypeId)));
        frame.SetGrey(!isOwned);
        icon.SetGrey(!isOwned);
        name.Content = hero.HeroName;
        level.Content = isOwned ? $"{HeroMgr.Ins.GetHeroLevel(hero.TypeId)}级" : "未拥有";
        selected.SetActive(isSelected);
        equiped.SetActive(hero.TypeId == HeroMgr.Ins.Dresses);
    }
}
