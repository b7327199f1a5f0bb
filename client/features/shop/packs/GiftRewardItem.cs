namespace Kestrune.Client;

/// <summary>One of the things in a pack, with its count below it, or its name when there is only one. A tap explains it.</summary>
public sealed class GiftRewardItem : UIParts
{
    public ItemScript cell = null!;
    public Text name = null!;

    public void SetData(ItemConfig item, int count)
    {
        cell.SetItemInfo(item.TypeId, showCount: false, "");
        name.Content = count < 2 ? item.Name : $"x{count}";
    }
}
