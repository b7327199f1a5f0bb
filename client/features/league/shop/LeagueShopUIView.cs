/*
 * Draws both league shops from the goods that ShopMgr holds, on opening and again on each
 * SHOP_LIST event. AddEvent requests both lists, so a first drawing may show few goods or none
 * until the answer is there. After a purchase SHOP_BUY redraws only the matching cells. The buying
 * itself starts in the cells, each a ShopItemScript, while this view sends only the request to
 * refresh the daily goods.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class LeagueShopUIBingding : BaseUIBinding
{
    public RectTransform window = null!;
    public GameObject SeasonWindow = null!, refreshPrice = null!, refreshFree = null!;
    public ShopItemScript _seasonShopItem = null!;
    public ShopItemScript[] _dailyShopItems = null!;
    public FlagButton refreshBtn = null!;
}

/// <summary>Both league shops: the season's one offer above the goods of the day.</summary>
public sealed class LeagueShopUIView : BaseUI<LeagueShopUIBingding>
{
    protected override string _resKey => "UIAssets/League/LeagueShopUIView";

    protected override void Open(object[] args)
    {
        // The goods may come with the server's answer.
        foreach (ShopItemScript cell in _uib._dailyShopItems) Curtain.Cover(cell.GameObject);
        Curtain.Cover(_uib.SeasonWindow);
        RefreshShop();
        Grow(_uib.window);
    }

    protected override void AddEvent()
    {
        ListenToFlags(ClickEvent);
        Listen(EventID.SHOP_LIST, RefreshShop);
        Listen<int, List<ShowItem>, List<CommodityDto>>(EventID.SHOP_BUY, (shopId, _, bought) => RefreshItem(shopId, bought));
        ShopMgr.Ins.RequestShopList(Shops.LeagueDaily, Shops.LeagueSeason);
    }

    private void ClickEvent(string flag, GameObject button)
    {
        if (flag == "Close") Shrink(_uib.window);
        if (flag == "RefreshShop") ShopMgr.Ins.RequestRefreshShop(Shops.LeagueDaily);
    }

    private void RefreshShop()
    {
        // A shop that is not held yet counts as empty, which hides all its cells. With three
        // goods, cells 0 to 2 are filled and the rest are switched off.
        IList<CommodityDto> daily = ShopMgr.Ins.GetShopDto(Shops.LeagueDaily)?.Commodities ?? [];
        foreach ((int i, ShopItemScript cell) in _uib._dailyShopItems.Index())
        {
            cell.GameObject.SetActive(i < daily.Count);
            if (i < daily.Count) cell.SetItemInfo(Shops.LeagueDaily, daily[i]);
        }

        CommodityDto? offer = ShopMgr.Ins.GetShopDto(Shops.LeagueSeason)?.Commodities.FirstOrDefault();
        _uib.SeasonWindow.SetActive(offer != null);
        if (offer != null) _uib._seasonShopItem.SetItemInfo(Shops.LeagueSeason, offer);

        int price = LeagueMgr.Ins.GetDailyShopRefreshCost();
        _uib.refreshFree.SetActive(price == 0);
        _uib.refreshPrice.SetActive(price != 0);
        _uib.refreshBtn.ShowPrice(ItemId.Diamond, price);
    }

    private void RefreshItem(int shopId, List<CommodityDto> bought)
    {
        // Cells are found by the ids that SetItemInfo last stored in them. A cell whose goods are
        // not among those bought keeps its drawing.
        foreach (ShopItemScript cell in _uib._dailyShopItems.Append(_uib._seasonShopItem).Where(cell => cell.ShopId == shopId))
            if (bought.Find(it => it.CommodityId == cell.ShopItemId) is { } commodity) cell.SetItemInfo(shopId, commodity);
    }
}
