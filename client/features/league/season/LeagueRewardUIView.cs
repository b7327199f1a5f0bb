/*
 * Shows what the chest of one place contains. LeagueItem opens it with the place and the rewards;
 * Open sets heading and icon, lets the window grow and fills the list last.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class LeagueRewardUIBingding : BaseUIBinding
{
    public RectTransform window = null!;
    public Text placeTxt = null!;
    public IconImage treasureChestIcon = null!;
    public CommonRewardList ItemList = null!;
}

/// <summary>What the chest of one place holds.</summary>
public sealed class LeagueRewardUIView : BaseUI<LeagueRewardUIBingding>
{
    protected override string _resKey => "UIAssets/League/LeagueRewardUIView";

    /// <summary>
    /// Follows the order and the types that Open casts to: an int, then a List of ShowItem. Another
    /// type would throw there.
    /// </summary>
    public override object[] SampleArgs => [1, new List<ShowItem> { new() { ItemConfigId = ItemId.LeagueGear, Count = 360 } }];

    /// <summary>[place, rewards]</summary>
    protected override void Open(object[] args)
    {
        (int rank, var rewards) = ((int)args[0], (List<ShowItem>)args[1]);
        _uib.placeTxt.Content = $"第{rank}名奖励";
        _uib.treasureChestIcon.SetIconKey(LeagueMgr.Ins.GetTreasureChest(rank));
        Grow(_uib.window);
        // Waits for the opening motion, so the items appear in a window of full size.
        After(PopupMotion.Seconds, () => _uib.ItemList.ShowItemRewardList(rewards, showCount: true));
    }

    protected override void AddEvent() => ListenToFlags((flag, _) =>
    {
        if (flag == "Close") Shrink(_uib.window);
    });
}
