/*
 * Shows the first-payment reward, with a button that is grey or coloured by the state ShopMgr
 * holds when the window opens. Button flags then lead to the hero's details, the claim or the
 * closing animation.
 */
namespace Kestrune.Client;

public sealed class FirstPayRewardUIBingding : BaseUIBinding
{
    public RectTransform window = null!;
    public GameObject rewardBtn = null!;
    public Text stateTxt = null!;
}

/// <summary>Presents the hero whom the first payment brings, and hands him over.</summary>
public sealed class FirstPayRewardUIView : BaseUI<FirstPayRewardUIBingding>
{
    protected override string _resKey => "UIAssets/Shop/FirstPayRewardUIView";

    protected override void AddEvent() => ListenToFlags(FlagEvent);

    protected override void Open(object[] args)
    {
        bool hasPaid = ShopMgr.Ins.IsFirstPay != FirstPayState.Unpaid;
        if (hasPaid) SpriteUtil.RevertFromGrayImageSingle(_uib.rewardBtn);
        else SpriteUtil.SetToGrayImageSingle(_uib.rewardBtn);
        _uib.stateTxt.Content = hasPaid ? "感谢支持！他已经等不及要出发了" : "完成任意一笔充值，即可领取";
        Grow(_uib.window);
    }

    private void FlagEvent(string flag, GameObject button)
    {
        switch (flag)
        {
            case "HeroInfo":
                ItemFace.Explain(button.Transform, InitConfigTable.Ins.GetFirstPayHero());
                break;
            // The state is read again at the click. Any state but Claimable falls through to the
            // plain case of the same name, which must therefore stay below this one.
            case "GetReward" when ShopMgr.Ins.IsFirstPay == FirstPayState.Claimable:
                ShopMgr.Ins.RequestFirstChargeReward();
                // The window does not wait for the answer; ShopMgr shows the reward when it
                // arrives.
                Close(true);
                break;
            case "GetReward":
                Asking.Tell("领取条件不满足哦~");
                break;
            case "Close":
                Shrink(_uib.window);
                break;
        }
    }
}
