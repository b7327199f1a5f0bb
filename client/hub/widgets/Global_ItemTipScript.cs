using System.Numerics;

namespace Kestrune.Client;

/// <summary>A speech bubble that explains an item beside the widget that was tapped; for a bundle it lists what is inside.</summary>
public sealed class Global_ItemTipScript : UIParts
{
    private const float Distance = 30;

    public IconImage itemIcon = null!;
    public Text itemName = null!, itemDescription = null!;
    public RectTransform tipBg = null!, triangle = null!;
    public ItemTipRow row = null!;

    /// <summary>One thing in a bundle.</summary>
    public sealed class ItemTipRow : UIParts
    {
        public IconImage kuang = null!, icon = null!;
        public Text count = null!;

        public void SetDate(int itemId, int amount)
        {
            ItemFace.Show(kuang, icon, itemId);
            count.Content = $"x{amount}";
        }
    }

    public void ShowTips(RectTransform itemRect, ItemConfig config)
    {
        bool isBundle = config.ItemCategory == ItemConfigTable.Category_Bundle;
        List<(int Id, int Count)> content = isBundle ? PairText.Parse(config.Desc, '|') : [];

        itemIcon.SetIconKey(config.Icon);
        itemName.Content = config.Name;
        itemDescription.Content = config.Desc ?? "";
        itemDescription.GameObject.SetActive(!isBundle);
        row.ShowRows(content, (row, part) => row.SetDate(part.Id, part.Count));

        GameObject.SetActive(true);
        LayoutSystem.RebuildNow(Rect);
        CalculateTipPos(itemRect);
    }

    /// <summary>Above the widget, or below it near the upper edge. Its pointer stays at the widget.</summary>
    private void CalculateTipPos(RectTransform itemRect)
    {
        Transform.Position = itemRect.Position;
        Vector3 at = Transform.LocalPosition;
        float beyond = Math.Abs(at.X) + Rect.Width / 2 - Screen.Width / 2;
        float aside = beyond > 0 ? -MathF.Sign(at.X) * beyond : 0;
        bool hangs = at.Y > 0 && at.Y + Rect.Height + Distance > Screen.Height / 2;

        Rect.Pivot = new Vector2(0.5f, hangs ? 1 : 0);
        tipBg.LocalRotation = hangs ? 180 : 0;
        Transform.LocalPosition = at + new Vector3(aside, hangs ? -Distance : Distance, 0);
        triangle.Position = triangle.Position with { X = itemRect.Position.X };
        PopupMotion.Bounce(Transform);
    }
}
