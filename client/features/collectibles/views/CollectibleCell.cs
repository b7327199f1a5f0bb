namespace Kestrune.Client;

/// <summary>An item in the bag of a panel: a tile, an arrow when it can grow, and for companions and skills a plus or minus.</summary>
public sealed class CollectibleCell : UIParts
{
    private const string GreenGround = "UIAssets/Atlas/Common[common_btn_round3]";
    private const string RedGround = "UIAssets/Atlas/Common[common_btn_round4]";

    public GameObject arrow = null!;
    public AnimatedButton state = null!;
    public Image sign = null!;

    public ItemTileParts Tile => GetComponent<ItemTileParts>()!;

    public void Show(Holding item)
    {
        ItemTileParts tile = Tile;
        tile.Button.Flag = $"{item.Id}";
        tile.Show(item.Id, item.IsOwned ? Math.Max(item.Level, 1) : 0);
        tile.IsWorn = item.IsWorn;
        if (item.IsOwned) tile.TileLevel.Content = $"lv.{item.Level}";

        tile.ShowCopies(item.Copies, item.IsAtTop ? 0 : item.Cost);
        if (item.IsAtTop) tile.TileCopies.Content = "MAX";
        arrow.SetActive(item.Cost > 0 && item.Copies >= item.Cost);
    }

    /// <summary>Offers to put on what is owned, or to take it off.</summary>
    public void ShowState(Holding item)
    {
        state.GameObject.SetActive(item.IsOwned);
        Image ground = state.GetComponent<Image>()!;
        string picture = item.IsWorn ? RedGround : GreenGround;
        // The double click that has put it on must not take it off again.
        if (ground.Picture != picture) PointerInput.Renew(state.GameObject);
        ground.Picture = picture;
        sign.Picture = item.IsWorn ? GameConfig.Image_Jian_White : GameConfig.Image_Jia_White;
    }
}
