/*
 * Splits the shop's offers into daily packs, weekly packs and diamonds, each sorted by the tables'
 * order. Packs are grouped by InRows and sized by SetGroup according to how many rewards they
 * hold, while diamonds fill a fixed set of cells. After a purchase, ShowBuy updates counts without
 * a new Draw.
 */
using System.Numerics;
using Kestrune.Protocol;
using Offer = (Kestrune.Data.ShopPack Pack, int Bought);

namespace Kestrune.Client;

/// <summary>The limited shop: packs of the day and of the week, each with its countdown, and diamonds.</summary>
public sealed class DailyPage : ShopPage
{
    private const int MostInNarrowCell = 4, RewardsInLine = 5;
    private const float NarrowWidth = 334, NarrowHeight = 500, WideWidth = 680, WideHeight = 380, LineHeight = 120;

    /// <summary>The first row of each list; more are copies of it.</summary>
    public RectTransform dailyGroup = null!, weeklyGroup = null!;
    public DiamondGiftItem[] diamondItems = [];
    public GameObject dailyTips = null!;

    public override void ShowBuy(List<CommodityDto> commodities)
    {
        base.ShowBuy(commodities);
        // Diamond cells are matched by pack id; a commodity without such a cell is passed over.
        foreach (CommodityDto commodity in commodities)
            Array.Find(diamondItems, cell => cell.ItemId == commodity.CommodityId)?.RefreshData(commodity.Purchased);
    }

    protected override void Draw(List<Offer> offers)
    {
        List<Offer> daily = ShopMgrTool.InOrder(offers.FindAll(offer => offer.Pack.ResetType == ShopPack.Daily));
        dailyTips.SetActive(daily.Count == 0);
        dailyGroup.ShowRows(InRows(daily), SetGroup);
        // Diamond packs are kept out even if they reset weekly, or they would appear twice.
        List<Offer> weekly = ShopMgrTool.InOrder(
            offers.FindAll(offer => offer.Pack is { ResetType: ShopPack.Weekly, IsDiamondPack: false }));
        weeklyGroup.ShowRows(InRows(weekly), SetGroup);

        List<Offer> diamonds = ShopMgrTool.InOrder(offers.FindAll(offer => offer.Pack.IsDiamondPack));
        if (diamonds.Count > diamondItems.Length) LogUtil.Error($"{diamonds.Count} diamond packs for {diamondItems.Length} cells");
        foreach ((int index, DiamondGiftItem cell) in diamondItems.Index())
        {
            // Cells without a pack are hidden; packs beyond the last cell are only logged.
            cell.GameObject.SetActive(index < diamonds.Count);
            if (index < diamonds.Count) cell.SetData(diamonds[index].Pack, index, diamonds[index].Bought);
        }
    }

    /// <summary>A wide cell stands alone, narrow ones in pairs.</summary>
    public static List<List<Offer>> InRows(IEnumerable<Offer> offers)
    {
        List<List<Offer>> rows = [];
        foreach (Offer offer in offers)
        {
            // A narrow pack joins the last row only if that holds exactly one narrow pack. Reward
            // counts 3, 4, 6, 2 give the rows [3, 4], [6], [2]; order is kept, so the last one
            // stays alone.
            if (rows is [.., [var single]] && IsNarrow(single.Pack) && IsNarrow(offer.Pack)) rows[^1].Add(offer);
            else rows.Add([offer]);
        }
        return rows;
    }

    private void SetGroup(RectTransform row, List<Offer> offers)
    {
        // The first pack can speak for the whole row, because InRows pairs only narrow packs,
        // which share one size.
        Vector2 size = SizeOf(offers[0].Pack);
        row.Size = row.Size with { Y = size.Y };
        foreach ((ShopPack pack, int bought) in offers) ShowCell(pack, bought, row)?.Rect.Size = size;
    }

    /// <summary>
    /// Rewards are separated by commas, so two commas mean three rewards.
    /// </summary>
    private static int RewardsOf(ShopPack pack) => pack.Item.Count(',') + 1;

    private static bool IsNarrow(ShopPack pack) => RewardsOf(pack) <= MostInNarrowCell;

    /// <summary>
    /// Integer division adds a line after every fifth reward: 5 rewards give a height of 380, 6 to
    /// 10 give 500, and 11 give 620.
    /// </summary>
    private static Vector2 SizeOf(ShopPack pack) => IsNarrow(pack)
        ? new(NarrowWidth, NarrowHeight)
        : new(WideWidth, WideHeight + (RewardsOf(pack) - 1) / RewardsInLine * LineHeight);
}
