using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class StarMGatherRewardUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!;
    public Text expText = null!;
    public Button btnConfirm = null!;
    public CommonRewardList rewardList = null!;
}

/// <summary>Gathered rewards with a line about the experience. The star mine shows its own in the common reward list instead.</summary>
public sealed class StarMGatherRewardUIView : BaseUI<StarMGatherRewardUIBingding>
{
    protected override string _resKey => "UIAssets/StarMine/StarMGatherRewardUiView";

    public override object[] SampleArgs => ["", new ShowItem[] { new() { ItemConfigId = ItemId.SilverStarCoin, Count = 30 } }];

    protected override void AddEvent() => Listen(_uib.btnConfirm.onClick, () => Leave(_uib.popupRoot));

    /// <summary>[a line about experience, rewards]</summary>
    protected override void Open(object[] args)
    {
        Enter(_uib.popupRoot);
        _uib.expText.Content = args[0] as string ?? "";
        _uib.rewardList.ShowItemRewardList((IReadOnlyList<ShowItem>)args[1], showCount: true);
    }
}
