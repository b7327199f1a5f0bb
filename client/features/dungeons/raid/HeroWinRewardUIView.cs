/*
 * Lists the items handed to it, without their counts, and returns from the raid when it is closed.
 * HeroVictoryUIView opens it only when there is at least one item, and otherwise makes that return
 * itself.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class HeroWinRewardUIBingding : BaseUIBinding
{
    public CommonRewardList rewardList = null!;
    public FlagButton btnClose = null!;
}

/// <summary>What a raid has paid beside its necklace.</summary>
public sealed class HeroWinRewardUIView : BaseUI<HeroWinRewardUIBingding>
{
    protected override string _resKey => "UIAssets/Dungeon/HeroJijie/HeroWinRewardUiView";

    public override object[] SampleArgs => [new List<ShowItem>
    {
        new() { ItemConfigId = ItemId.Powder, Count = 30 }, new() { ItemConfigId = ItemId.PromotionPoint, Count = 10 },
    }];

    /// <summary>[the items]</summary>
    protected override void Open(object[] args) => _uib.rewardList.ShowItemRewardList((List<ShowItem>)args[0], showCount: false);

    /// <summary>
    /// Closing must also call ReturnToWindow, since HeroVictoryUIView skipped that call when it
    /// opened this window.
    /// </summary>
    protected override void AddEvent() => Listen(_uib.btnClose.onClick, (_, _) =>
    {
        Close(true);
        HeroStageGameMode.ReturnToWindow();
    });
}
