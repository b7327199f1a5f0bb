/*
 * Fills one shop cell from a commodity and passes on its clicks. SetItemInfo stores the ids, finds
 * the goods in the table that belongs to the shop, and lets Show draw picture, stock and price.
 * OnButton later uses those stored ids, so a cell must be filled before its buttons can name the
 * right goods.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>One offer of a league shop. The server alone refuses a purchase; a red price is the only warning.</summary>
public sealed class ShopItemScript : UIParts
{
    public IconImage qa_kuang = null!, _icon = null!, _type = null!;
    public Text _count = null!, _name = null!, _left = null!;
    public GameObject _priceObj = null!, _soldOut = null!;
    public Text? _desc;

    public int ShopId { get; private set; }
    public int ShopItemId { get; private set; }
    public int ItemId { get; private set; }

    protected override void Awake()
    {
        base.Awake();
        // Inactive buttons are included because the listeners are added only here: one that is
        // hidden now and shown later would otherwise never reach OnButton.
        foreach (FlagButton button in GameObject.GetComponentsInChildren<FlagButton>(includeInactive: true))
            button.onClick.AddListener(OnButton);
    }

    public void SetItemInfo(int shopId, CommodityDto commodity)
    {
        (ShopId, ShopItemId) = (shopId, commodity.CommodityId);
        if (shopId == Shops.LeagueSeason && RankingMatchSeasonShopConfigTable.Ins.GetConfigItemById(ShopItemId) is { } offer)
        {
            (_name.Content, _count.Content) = (offer.Name, "");
            // A cell without a description field skips this. A row without a text clears what an
            // earlier offer left.
            _desc?.Content = offer.Desc ?? "";
            Show(offer, offer.Image, commodity.Purchased);
        }
        if (shopId == Shops.LeagueDaily && RankingMatchShopItemConfigTable.Ins.GetConfigItemById(ShopItemId) is { } goods)
        {
            (_name.Content, _count.Content) = (goods.Name, goods.NumText);
            Show(goods, goods.Image, commodity.Purchased);
        }
    }

    private void Show(ILeagueGoods goods, string picture, int purchased)
    {
        (string item, string price, int limit) = goods.Terms();
        ItemId = PairText.First(item).Id;
        ItemFace.Show(qa_kuang, _icon, ItemId);
        _icon.Show(picture);
        ItemFace.ShowBadge(_type, ItemId);
        // With a limit of 5, two purchases read 3/5; six would read 0/5, not a negative number.
        _left.Content = $"剩余 {Math.Max(0, limit - purchased)}/{limit}";
        _priceObj.SetActive(purchased < limit);
        _soldOut.SetActive(purchased >= limit);
        (int currency, int cost) = PairText.First(price);
        this.ShowPrice(currency, cost);
    }

    private void OnButton(string flag, GameObject button)
    {
        if (flag == "ClickItem") ItemFace.Explain(button.Transform, ItemId);
        if (flag == "BuyItem") ShopMgr.Ins.RequestShopBuy(ShopId, ShopItemId, 1);
    }
}
