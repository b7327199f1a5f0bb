/*
 * Shows one diamond pack and starts its payment on a click. SetData draws the fixed parts when the
 * pack changes and always ends in RefreshData, which can also be called alone after a purchase to
 * redraw the bonus.
 */
namespace Kestrune.Client;

/// <summary>Diamonds for money, as often as one likes. The first time in a week brings more.</summary>
public sealed class DiamondGiftItem : UIParts
{
    private static readonly string[] _icons =
    [
        "UIAssets/Atlas/Shop[shop_zuanshi]", "UIAssets/Atlas/Shop[shop_zuanshi2]", "UIAssets/Atlas/Shop[shop_zuanshi3]",
        "UIAssets/Atlas/Shop[shop_zuanshi4]", "UIAssets/Atlas/Shop[shop_zuanshi5]", "UIAssets/Atlas/Shop[shop_zuanshi6]",
    ];

    public IconImage bgKuang = null!, icon = null!;
    public Text name = null!, diamondCount = null!, exCount = null!, exCountWeekly = null!, price = null!;
    public GameObject weeklyTitle = null!;
    public FlagButton buyBtn = null!;

    private ShopPack? _pack;

    public int ItemId => _pack?.TypeId ?? 0;

    public void SetData(ShopPack pack, int index, int buyCount)
    {
        if (pack != _pack)
        {
            _pack = pack;
            bgKuang.SetIconKey(pack.BgType);
            // The index is the cell's place on the page and must stay below the number of icons.
            icon.SetIconKey(_icons[index]);
            name.Content = pack.Name;
            diamondCount.Content = $"x{PairText.Count(pack.Item)}";
            price.Content = ShopMgrTool.PriceText(ItemId);
            buyBtn.onClick.SetListener((_, _) => ChargeMgr.Ins.StartPay(ItemId));
        }
        RefreshData(buyCount);
    }

    /// <summary>
    /// Needs a pack from SetData. At count 0 the weekly line shows the first-purchase bonus and the
    /// usual extra stands beside it; from 1 on, the weekly line shows the usual extra and the
    /// second text is hidden.
    /// </summary>
    public void RefreshData(int buyCount)
    {
        bool isFirst = buyCount == 0;
        string extra = _pack!.ValueTag == "" ? "" : $"+{_pack.ValueTag}";
        weeklyTitle.SetActive(isFirst);
        exCountWeekly.Content = isFirst ? $"+{PairText.Count(_pack.FirstBuyBonus)}" : extra;
        exCount.Content = extra;
        exCount.GameObject.SetActive(isFirst && _pack.HasValueTag);
    }
}
