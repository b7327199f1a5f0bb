namespace Kestrune.Client;

/// <summary>The gift shop: packs below each other.</summary>
public class GiftPage : ShopPage
{
    public RectTransform Content = null!;
    public GameObject tips = null!;

    /// <summary>The page scrolls to the first of these packs that it has, once.</summary>
    public IEnumerable<int>? navGift { get; set; }

    protected override void Draw(List<(ShopPack Pack, int Bought)> offers)
    {
        tips.SetActive(offers.Count == 0);
        foreach ((ShopPack pack, int bought) in ShopMgrTool.InOrder(offers)) ShowCell(pack, bought, Content);
        NavToItem();
    }

    private void NavToItem()
    {
        if (navGift?.Select(CellOf).FirstOrDefault(cell => cell != null) is not { } wanted) return;
        navGift = null;
        Content.GameObject.GetComponentInParent<ScrollViewNevigation>()!.Nevigate(wanted.Rect);
    }
}
