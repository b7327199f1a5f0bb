/*
 * Fills one catalogue entry from either manager: the background is enabled from level 1 on, the
 * worn keepsake is marked on its tile and by selectGo, and an id without an item row gets an empty
 * name.
 */
namespace Kestrune.Client;

/// <summary>One treasure or supply in its catalogue.</summary>
public sealed class KeepsakeEntry : UIParts
{
    public Image bgImage = null!;
    public GameObject selectGo = null!;
    public ItemTileParts Tile = null!;
    public Text NameTxt = null!;
    public HyperlinkText DescTxt = null!;

    public void Show(IKeepsakeMgr mgr, int id)
    {
        Tile.Show(id, mgr.GetLevel(id));
        Tile.IsWorn = mgr.IsWorn(id);
        bgImage.Enabled = mgr.GetLevel(id) > 0;
        selectGo.SetActive(mgr.IsWorn(id));
        NameTxt.Content = ItemConfigTable.Ins.GetConfigItemById(id)?.Name ?? "";
        DescTxt.Content = mgr.Describe(id);
    }
}
