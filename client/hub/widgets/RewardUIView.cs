/*
 * Opens a popup with a title, a list of rewards and a text for the experience, all taken by
 * position from the arguments of Open. The confirm button, hooked up in AddEvent, leaves through
 * the same popupRoot that Open entered with.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class RewardUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!;
    public Text titleText = null!;
    public GameObject expGo = null!;
    public Text expText = null!;
    public FlagButton btnConfirm = null!;
    public CommonRewardList rewardList = null!;
}

/// <summary>Rewards together with the experience gained.</summary>
public sealed class RewardUIView : BaseUI<RewardUIBingding>
{
    protected override string _resKey => "UIAssets/Reward/RewardUiView";

    public override object[] SampleArgs => ["收到了奖励", new ShowItem[] { new() { ItemConfigId = 90019, Count = 300 } }, true, "120"];

    /// <summary>[title, rewards, with experience, experience]. What arrives while it is open joins what is shown.</summary>
    protected override void Open(object[] args)
    {
        Enter(_uib.popupRoot);
        _uib.titleText.Content = (string)args[0];
        // The list is not cleared first, which is why rewards of a second Open join the earlier
        // ones, while the title is replaced.
        _uib.rewardList.ShowItemRewardList((IReadOnlyList<ShowItem>)args[1], showCount: true);
        // The fourth argument is read only if the third is true.
        if (args[2] is true) _uib.expText.Content = (string)args[3];
    }

    protected override void AddEvent() => Listen(_uib.btnConfirm.onClick, (_, _) => Leave(_uib.popupRoot));
}
