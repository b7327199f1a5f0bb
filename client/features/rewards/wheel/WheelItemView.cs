/*
 * Fills one wheel slot with a count and, if the item table knows the id, the matching icon.
 */
namespace Kestrune.Client;

/// <summary>One slot of the lucky wheel.</summary>
public sealed class WheelItemView : UIParts
{
    public Text _rewardCount = null!;
    public IconImage _icon = null!;

    public void Init(int itemId, int count)
    {
        _rewardCount.Content = $"{count}";
        if (ItemConfigTable.Ins.GetConfigItemById(itemId) is { } item) _icon.SetIconKey(item.Icon);
    }
}
