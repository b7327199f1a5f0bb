/*
 * Draws a shop pack and handles its purchase. SetData stores the pack, on which every other member
 * relies, draws what stays fixed and calls Refresh for what depends on the bought count. A click
 * goes to ChargeMgr for packs with a charge id and to ShopMgr for the rest.
 */
namespace Kestrune.Client;

/// <summary>The cell of a pack: what is in it, how often it can be had, and its price.</summary>
public sealed class GiftItem : UIParts
{
    public Text titleTxt = null!, priceTxt = null!, jiazhiTxt = null!;
    public RectTransform spineRoot = null!;
    public IconImage itemKuang = null!;
    public FlagButton buyBtn = null!;
    public GameObject jiazhi = null!, redPoint = null!, soldOut = null!;
    public GiftRewardItem reward = null!;

    /// <summary>A cell for a single thing says what that does.</summary>
    public Text? descTxt;

    private ShopPack _pack = null!;

    public int ShopId => _pack.ShopId;
    public int ItemId => _pack.TypeId;
    public string GiftName => _pack.Name;
    public int LimitCount => _pack.LimitTime;

    /// <summary>It is bought with money.</summary>
    public bool IsCharge => ChargeConfigTable.Ins.Find(ItemId)?.ChargeID is { Length: > 0 };

    /// <summary>A cell shows one pack for all its life.</summary>
    public void SetData(ShopPack pack, int buyCount)
    {
        _pack = pack;
        itemKuang.SetIconKey(pack.BgType);
        priceTxt.Content = ShopMgrTool.PriceText(ItemId);
        buyBtn.onClick.SetListener((_, _) => BuyItem());
        if (pack.SpineResc is not (null or "" or "0")) SpriteUtil.LoadSpineAsync(spineRoot, pack.SpineResc);
        jiazhi.SetActive(pack.HasValueTag);
        // The last two characters go on a line of their own: ABCD becomes AB above CD. Shorter
        // tags stay whole, as the insert position would be negative.
        jiazhiTxt.Content = pack.ValueTag.Length >= 2 ? pack.ValueTag.Insert(pack.ValueTag.Length - 2, "\r\n") : pack.ValueTag;
        ShowRewards();
        Refresh(buyCount);
    }

    public void Refresh(int buyCount)
    {
        // A limit of 3 with one bought adds (1/3) to the name; an unlimited pack shows its name
        // alone.
        titleTxt.Content = LimitCount == ShopPack.Unlimited ? GiftName : $"{GiftName}({buyCount}/{LimitCount})";
        buyBtn.SetActive(_pack.IsOnSale(buyCount));
        soldOut.SetActive(!_pack.IsOnSale(buyCount));
        // Only a price of exactly 0 earns the dot; a pack without a charge entry gives null and
        // gets none.
        redPoint.SetActive(ChargeConfigTable.Ins.Find(ItemId)?.Money == 0 && buyCount < LimitCount);
    }

    private void ShowRewards()
    {
        // Items that the table lacks are left out, so fewer cells than listed rewards may appear.
        var rewards = (
            from pair in PairText.Parse(_pack.Item)
            let item = ItemConfigTable.Ins.GetConfigItemById(pair.Id)
            where item != null
            select (Item: item, pair.Count)).ToList();
        reward.ShowRows(rewards, (cell, it) => cell.SetData(it.Item, it.Count));
        // With no known reward the default pair has a null item, and the text becomes empty.
        descTxt?.Content = rewards.FirstOrDefault().Item?.Desc ?? "";
    }

    private void BuyItem()
    {
        if (IsCharge) ChargeMgr.Ins.StartPay(ItemId);
        else ShopMgr.Ins.RequestShopBuy(ShopId, ItemId, 1);
    }
}
