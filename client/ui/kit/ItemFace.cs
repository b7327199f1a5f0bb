using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>How an item looks and answers in every kind of cell: its frame, icon, badge, count and tip.</summary>
internal static class ItemFace
{
    private static ItemConfigTable Items => ItemConfigTable.Ins;

    /// <summary>The item's icon in the frame of its grade.</summary>
    public static void Show(Image frame, Image icon, int itemId)
    {
        ShowFrame(frame, Items.GetQuality(itemId));
        ShowIcon(icon, itemId);
    }

    public static void ShowFrame(Image frame, int grade) => Reveal(frame, GradeConfigTable.Ins.GetFrameResc(grade));

    /// <summary>Nothing for an item that the tables do not know.</summary>
    public static void ShowIcon(Image icon, int itemId) => Reveal(icon, Items.Find(itemId)?.Icon ?? "");

    /// <summary>The mark of the item's category; most categories have none.</summary>
    public static void ShowBadge(Image badge, int itemId)
    {
        string key = Items.GetCategoryIconByItemId(itemId);
        badge.GameObject.SetActive(key is not ("" or "0"));
        if (badge.GameObject.ActiveSelf) Reveal(badge, key);
    }

    /// <param name="reward">"item_count", as a table writes it.</param>
    public static void ShowReward(string reward, Image icon, Text count, Image? frame = null)
    {
        (int itemId, int amount) = PairText.First(reward);
        if (frame != null) ShowFrame(frame, Items.GetQuality(itemId));
        ShowIcon(icon, itemId);
        count.Content = $"{amount}";
    }

    /// <summary>A reward's count in full, or shortened where it came as a large number.</summary>
    public static string CountOf(ShowItem reward) =>
        IsShortened(reward) ? AttrUtil.Short(AttrUtil.GetShowItemCount(reward)) : $"{reward.Count}";

    public static bool IsShortened(ShowItem reward) => reward.LargeCount.Length > 0;

    /// <summary>Opens the item's tip beside what was tapped.</summary>
    public static void Explain(Transform tapped, int itemId) =>
        EventDispatcher.TriggerEvent(EventID.COMMONUI_CLICK_ITEM, tapped, itemId);

    /// <summary>For a picture that is named by its key. Templates leave an image clear until it is filled.</summary>
    public static void Reveal(Image image, string key)
    {
        image.Color = image.Color.WithAlpha(1);
        image.Show(key);
    }
}
