/*
 * Fills a reusable bubble with one item's details and places it beside a given widget. ShowTips
 * does the work in a fixed order: read the bundle, write the contents, rebuild the layout, then
 * let CalculateTipPos place the result, which depends on the bubble's final size. Bundle rows are
 * kept in ItemList and reused from one call to the next.
 */
using System.Globalization;
using System.Numerics;

namespace Kestrune.Client;

/// <summary>A speech bubble that explains an item beside the widget that was tapped; for a bundle it lists what is inside.</summary>
public sealed class Global_ItemTipScript : Component
{
    /// <summary>
    /// For items of this category the description is not prose but the list that ReadBundle takes
    /// apart.
    /// </summary>
    private const int Category_Bundle = 99;
    private const float Distance = 30;

    /// <summary>
    /// Grows to the longest bundle shown so far and does not shrink; rows that are not needed are
    /// hidden. Entry 0 is the row found in the layout, from which the others are copied.
    /// </summary>
    private readonly List<Item> ItemList = [];
    private IconImage itemIcon = null!;
    private Text itemName = null!, itemDescription = null!;
    private RectTransform tipBg = null!, triangle = null!;
    private bool _init;

    private sealed class Item(GameObject row)
    {
        private readonly IconImage kuang = row.Transform.Find("kuang")!.GetComponent<IconImage>()!, icon = row.Transform.Find("icon")!.GetComponent<IconImage>()!;
        private readonly Text count = row.Transform.Find("count")!.GetComponent<Text>()!;

        public GameObject Row => row;

        public void SetDate(int itemId, int amount)
        {
            kuang.SetIconKey(GradeConfigTable.Ins.GetFrameResc(ItemConfigTable.Ins.GetQuality(itemId)));
            icon.SetIconKey(ItemConfigTable.Ins.GetItemIcon(itemId));
            count.Content = $"x{amount}";
        }
    }

    private void Initialize()
    {
        _init = true;
        itemIcon = Transform.Find("itemIcon")!.GetComponent<IconImage>()!;
        itemName = Transform.Find("itemName")!.GetComponent<Text>()!;
        itemDescription = Transform.Find("itemDescription")!.GetComponent<Text>()!;
        tipBg = (RectTransform)Transform.Find("tipBg")!;
        triangle = (RectTransform)Transform.Find("triangle")!;
        ItemList.Add(new Item(Transform.Find("row")!.GameObject));
    }

    public void SetActive(bool active) => GameObject.SetActive(active);

    public void ShowTips(RectTransform itemRect, ItemConfig config)
    {
        if (!_init) Initialize();
        bool isBundle = config.ItemCategory == Category_Bundle;
        // All of it is read before anything changes: a faulty bundle leaves the bubble as it was.
        List<(int Id, int Count)> content = isBundle ? ReadBundle(config.Desc ?? "") : [];

        itemIcon.SetIconKey(config.Icon);
        itemName.Content = config.Name;
        itemDescription.Content = isBundle ? "" : config.Desc ?? "";
        itemDescription.GameObject.SetActive(!isBundle);
        while (ItemList.Count < content.Count) ItemList.Add(new Item(ItemList[0].Row.Copy(ItemList[0].Row.Transform.Parent)));
        for (int i = 0; i < ItemList.Count; i++)
        {
            ItemList[i].Row.SetActive(i < content.Count);
            if (i < content.Count) ItemList[i].SetDate(content[i].Id, content[i].Count);
        }

        SetActive(true);
        // The size must be up to date here, because the placement reads the width and height that
        // the new contents give.
        LayoutSystem.RebuildNow(Rect);
        CalculateTipPos(itemRect);
    }

    /// <summary>
    /// Entries are split by '|', and id and count by '_': "101_5|102_1" gives 5 of item 101 and 1
    /// of item 102. Empty text or an entry without a count throws instead of giving a shorter list.
    /// </summary>
    private static List<(int Id, int Count)> ReadBundle(string text) =>
        [.. text.Split('|').Select(part => part.Split('_')).Select(pair => (Number(pair[0]), Number(pair[1])))];

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>Above the widget, or below it near the upper edge; the pointer stays at the widget when the bubble gives way to the side.</summary>
    private void CalculateTipPos(RectTransform itemRect)
    {
        // Moving the bubble onto the widget first turns the widget's position into the bubble's
        // local coordinates, which are measured below from the middle of the screen.
        Transform.Position = itemRect.Position;
        Vector3 at = Transform.LocalPosition;
        // How far the bubble would stick out at the side. At X 300 with a width of 400 on a screen
        // of 800 it is 100, so the bubble moves by -100 and ends at the edge; at X -300 it moves
        // by +100.
        float beyond = Math.Abs(at.X) + Rect.Width / 2 - Screen.Width / 2;
        float aside = beyond > 0 ? -MathF.Sign(at.X) * beyond : 0;
        // Only a widget in the upper half can make it hang: at Y 500, a height of 300 plus 30
        // reaches 830, past the 600 of a screen 1200 high.
        bool hangs = at.Y > 0 && at.Y + Rect.Height + Distance > Screen.Height / 2;

        // The pivot is put on the edge that faces the widget, so Distance stays the gap whatever
        // the bubble's height.
        Rect.Pivot = new Vector2(0.5f, hangs ? 1 : 0);
        tipBg.LocalRotation = hangs ? 180 : 0;
        Transform.LocalPosition = at + new Vector3(aside, hangs ? -Distance : Distance, 0);
        // Set after the bubble has moved, because the pointer is its child and has been carried
        // aside with it.
        triangle.Position = triangle.Position with { X = itemRect.Position.X };
        PopupMotion.Bounce(Transform);
    }
}
