/*
 * Draws the prize wheel and plays one turn at a time. The button asks for a turn, directly while
 * free ones remain and otherwise by way of an advert; WheelMgr passes the answer on as the
 * WheelReward event, and ShowReward spins to the angle that Open stored for that config. While
 * _turn is set, further clicks on the turn and close buttons do nothing, and ShowPrize clears it.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class WheelUIBingding : BaseUIBinding
{
    public RectTransform PanelContent = null!, Wheel = null!;
    public WheelItemView[] ItemViewList = [];
    public Text RemainNum = null!, GetRewardBtnText = null!, GrayBtnText = null!;
    public FlagButton closeBtn = null!, GetRewardBtn = null!;
    public GameObject adTag = null!, GrayBtn = null!;
}

/// <summary>The lucky wheel. It spins once the server has answered, and stops on the slot that was named.</summary>
public sealed class WheelUIView : BaseUI<WheelUIBingding>
{
    private const int SlotDegrees = 45, SpinDegrees = 11 * 360;
    private const float SpinSeconds = 2.5f;

    private readonly Dictionary<int, int> _idAngle = [];

    /// <summary>The turn that the wheel is spinning for; its prize is paid already.</summary>
    private S2CWheelTurn? _turn;

    private bool _isTurning => _turn != null;

    protected override string _resKey => "UIAssets/Wheel/WheelUiView";

    protected override void AddEvent()
    {
        Listen(_uib.closeBtn.onClick, (_, _) => OnClickCloseBtn());
        Listen(_uib.GetRewardBtn.onClick, (_, _) => OnClickGetRewardBtn());
        Listen<S2CWheelTurn>(EventID.WheelReward, ShowReward);
        Listen(EventID.WheelInfoUpdate, UpdateContent);
        Listen(EventID.AD_MODULE_INFO, UpdateContent);
        // Once the turn is dropped here, destroying the window no longer shows its prize.
        Listen(EventID.ROLE_EXIT_GAME, () => _turn = null);
    }

    /// <summary>The guide and a slot that opens close every window, also in mid-spin.</summary>
    protected override void OnDestroy()
    {
        base.OnDestroy();
        ShowPrize();
    }

    protected override void Open(object[] args)
    {
        // Zip ends with the shorter list, so slots and configs pair by position and a surplus on
        // either side is ignored.
        foreach (var (index, (slot, config)) in _uib.ItemViewList.Zip(WheelConfigTable.Ins.GetConfigList()).Index())
        {
            (int itemId, int count) = PairText.First(config.ItemID);
            slot.Init(itemId, count);
            _idAngle[config.TypeId] = index * SlotDegrees;
        }
        UpdateContent();
        Enter(_uib.PanelContent);
    }

    private void UpdateContent()
    {
        WheelMgr wheel = WheelMgr.Ins;
        double wait = Math.Max(0, wheel.NextTime - TimeUtil.ServerTime);
        bool canTurn = wait == 0 && wheel.RemainCount > 0, isFree = AdMgr.Ins.IsRemoveAd || wheel.FreeRemainCount > 0;

        _uib.RemainNum.Content = $"（剩余次数：{wheel.RemainCount}次）";
        _uib.GetRewardBtn.GameObject.SetActive(canTurn);
        _uib.GetRewardBtnText.GameObject.SetActive(isFree);
        _uib.adTag.SetActive(!isFree);
        _uib.GrayBtn.SetActive(!canTurn);
        // Minutes are rounded up: 61 seconds of waiting read as 2.
        _uib.GrayBtnText.Content = $"{Math.Ceiling(wait / TimeSpan.SecondsPerMinute)}分钟";
    }

    private void OnClickGetRewardBtn()
    {
        if (_isTurning) return;
        if (WheelMgr.Ins.FreeRemainCount > 0) WheelMgr.Ins.ReqWheelTurn();
        else WatchAdUIView.Ask(WheelMgr.AD_ID, WheelMgr.Ins.ReqWheelTurn);
    }

    private void ShowReward(S2CWheelTurn turn)
    {
        if (!_idAngle.TryGetValue(turn.ConfigId, out int angle))
        {
            LogUtil.Error($"转盘奖励ID错误：{turn.Rewards.FirstOrDefault()?.ItemConfigId}");
            return;
        }
        _turn = turn;
        // RotateBy is relative, so the wheel must start from zero or the last turn's angle would
        // be added.
        _uib.Wheel.LocalRotation = 0;
        SoundMgr.Ins.PlayByAudioId(SoundId.Wheel);
        // Eleven full turns less the slot's angle: the third slot lies at 90, so the wheel turns
        // 3960 - 90 = 3870 degrees and rests at 270.
        Tween.RotateBy(_uib.Wheel, SpinDegrees - angle, SpinSeconds).Ease(Ease.OutQuint).Unscaled().OnComplete(() =>
        {
            ShowPrize();
            // This must follow ShowPrize, because closing is ignored while _turn is set.
            if (WheelMgr.Ins.RemainCount < 1) OnClickCloseBtn();
        });
    }

    private void ShowPrize()
    {
        if (_turn != null) RewardMgr.Ins.ShowReceived(_turn.Rewards);
        // Clearing it lets both the spin's end and OnDestroy call this, and the prize is still
        // shown once.
        _turn = null;
    }

    private void OnClickCloseBtn()
    {
        if (!_isTurning) Leave(_uib.PanelContent);
    }
}
