/*
 * Counts down the speed-up on each frame from the stop time in StarMineMgr and offers an advert
 * that prolongs it. Nothing is added here after the advert: the request goes to the server, and
 * the bar grows once a new stop time is stored in the manager.
 */
namespace Kestrune.Client;

public sealed class StarMSpeedUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!;
    public GameObject speeding = null!;
    public ImageProgress timeFill = null!;
    public Text timeText = null!;
    public FlagButton btnAddTime = null!, btnClose = null!;
}

/// <summary>How long the stars still work twice as fast, and the advert that adds to it.</summary>
public sealed class StarMSpeedUIView : BaseUI<StarMSpeedUIBingding>
{
    private const float FullBarSeconds = 10800;

    /// <summary>
    /// No real count is negative, so the first Update after creation always draws.
    /// </summary>
    private int _secondsShown = -1;

    protected override string _resKey => "UIAssets/StarMine/StarMSpeedUiView";

    protected override void AddEvent()
    {
        Listen(_uib.btnClose.onClick, (_, _) => Leave(_uib.popupRoot));
        Listen(_uib.btnAddTime.onClick, (_, _) => OnBtnAddTimeClick());
    }

    protected override void Open(object[] args)
    {
        Enter(_uib.popupRoot);
        Update();
    }

    protected override void Update()
    {
        // Cut off at 0, since the stop time is 0 without a window and lies in the past after one.
        int left = Math.Max(0, StarMineMgr.Ins.AccelerateStopTime - (int)TimeUtil.ServerTime);
        // Texts and bar are written only when the whole second changes, not on each frame.
        if (left == _secondsShown) return;
        _secondsShown = left;
        _uib.speeding.SetActive(left > 0);
        _uib.timeText.Content = MathUtil.SecondToTime(left);
        // Three hours fill the bar; 5400 seconds left give 0.5.
        _uib.timeFill.FillAmount = left / FullBarSeconds;
    }

    /// <summary>Nobody shall sit through a video that the server will not count.</summary>
    private void OnBtnAddTimeClick()
    {
        if (_uib.btnAddTime.GetComponent<AdQuota>()!.IsReady)
            AdMgr.Ins.Watch(StarMineMgr.MineAccelerateAdId, StarMineMgr.Ins.ReqStarProduceAccelerate);
    }
}
