/*
 * Runs the battle pass window: it listens to events and button flags and carries data from
 * PassportMgr to the level bar and the two tab pages. Open draws the season, picks the task tab,
 * then fills in the level and the red points. Later events call narrower refreshes, and
 * RefreshInfo redraws the season when its key has changed. The pages skip a full refresh while
 * hidden, so ShowTab switches them before refreshing.
 */
namespace Kestrune.Client;

public sealed class PassportUIBingding : BaseUIBinding
{
    public Image HeadArt = null!;
    public IconImage heroIcon = null!;
    public FigureImage heroFigure = null!;
    public Text heroName = null!, seasonName = null!, buyPriceTxt = null!, taskTxt = null!, rewardTxt = null!;
    public FlagButton buyBtn = null!;
    public CountdownClock passportTime = null!;
    public PassportLevelBar levelBar = null!;
    public RectTransform taskBtnTrans = null!, rewardBtnTrans = null!, toggleSelect = null!;
    public PassportTaskPage TaskObj = null!;
    public PassportRewardPage RewardObj = null!;
    public GameObject taskRedPoint = null!, rewardRedPoint = null!, bestBtn = null!;
}

/// <summary>The battle pass: its level, a tab of tasks and one of rewards, and the way to buy it.</summary>
public sealed class PassportUIView : BaseUI<PassportUIBingding>
{
    private const int FlyingIcons = 10;
    private const float SlideSeconds = 0.1f;

    private string expIconStr = "";
    /// <summary>
    /// Key of the season last drawn; RefreshInfo compares it with the manager's values to notice a
    /// new one.
    /// </summary>
    private (int Theme, long End) _season;

    protected override string _resKey => "UIAssets/Passport/PassportUIView";

    private static PassportMgr Pass => PassportMgr.Ins;

    protected override void AddEvent()
    {
        ListenToFlags(FlagEvent);
        Listen(_uib.TaskObj.Claimed, RewardTask);
        Listen(EventID.BattlePassInfoDetail, RefreshInfo);
        Listen<int>(EventID.BattlePassLevelReward, _uib.RewardObj.RefreshItemState);
        Listen(EventID.BattlePassExtraReward, _uib.RewardObj.RefreshExtraReward);
        Listen(EventID.BattlePassTaskListUpdate, RefreshTaskWindow);
        Listen<int>(EventID.BattlePassTaskUpdate, _uib.TaskObj.RefreshTaskItem);
        Listen(EventID.BattlePassRedPoint, RedPoint);
    }

    protected override void Open(object[] args) => RefreshPassportWindow();

    public void ClosePassport() => Close(true);

    private void RefreshPassportWindow()
    {
        // Comes first: it sets the icon that the task rows need, and the key that keeps
        // RefreshInfo from drawing the season a second time.
        ShowSeason();
        ShowTab(rewards: false);
        RefreshInfo();
        RedPoint();
    }

    private void FlagEvent(string flag, GameObject button)
    {
        switch (flag)
        {
            case "ClickTask": ShowTab(rewards: false); break;
            // The scroll is passed on as a callback and waits for the selector's slide; by then
            // the page is active and its rows are built.
            case "ClickReward": ShowTab(rewards: true, _uib.RewardObj.ScrollToCurrent); break;
            case "NavToBest": ShowTab(rewards: true, _uib.RewardObj.ScrollToBest); break;
            case "ClickExReward": Pass.RequestBattlePassBoxReward(button.Transform); break;
            case "ClickBuy": UIRoot.ShowUI<PassportBuyUIView>(); break;
            case "Close": ClosePassport(); break;
        }
    }

    /// <summary>All that a new season changes, which may come while the window is open.</summary>
    private void ShowSeason()
    {
        _season = (Pass.ActivityType, Pass.EndTime);
        _uib.passportTime.RunUntil(Pass.EndTime);
        _uib.levelBar.Reset();
        // The icon is kept for the task rows too, so it must be set before RefreshTaskWindow at
        // the end.
        _uib.levelBar.expProgressTrans.Picture = expIconStr = Pass.ExpIcon;
        if (Pass.Theme is { } theme)
        {
            _uib.HeadArt.Picture = theme.Background;
            _uib.seasonName.Content = theme.Name ?? "";
            _uib.heroFigure.Figure = theme.CharacterShow ?? "";
        }
        ItemConfig? hero = Pass.FindBestReward()?.Hero;
        _uib.bestBtn.SetActive(hero != null);
        _uib.heroName.Content = hero?.Name ?? "";
        _uib.heroIcon.SetIconKey(hero?.Icon ?? "");
        RefreshTaskWindow();
    }

    private void RefreshInfo()
    {
        if (_season != (Pass.ActivityType, Pass.EndTime)) ShowSeason();
        _uib.levelBar.PlayExpProgressAnim(Pass.PassportExp);
        _uib.buyPriceTxt.Content = Pass.PriceText;
        _uib.buyBtn.ShowUsable(!Pass.UnlockHigherPass);
        _uib.RewardObj.Refresh();
        _uib.TaskObj.RefreshTaskItems();
    }

    private void RefreshTaskWindow() => _uib.TaskObj.RefreshTaskWindow(expIconStr);

    private void RedPoint()
    {
        _uib.rewardRedPoint.SetActive(Pass.CheckReward());
        _uib.taskRedPoint.SetActive(Pass.CheckTask());
    }

    /// <summary>
    /// Runs when the task page reports a tap on a row that passed CanClaim, so Config is set. The
    /// bar is told of the gain and the icons take off before the request goes out, without waiting
    /// for a reply. A row whose icon has no sprite skips only the flight.
    /// </summary>
    private void RewardTask(PassportTaskItem row)
    {
        _uib.levelBar.Expect(row.Config!.Exp);
        var bar = _uib.levelBar.expProgressTrans.Rect.CanvasArea.Center;
        if (row.rewardIcon.Sprite is { } icon) FlyIconPool.Fly(icon, _uib.Rect.CanvasArea.Center, bar, FlyingIcons, null);
        QuestMgr.Ins.ReqQuestReward(PassportMgr.PassportModelQuestType, row.TaskId);
    }

    // ---- Tabs

    private void ShowTab(bool rewards, Action? then = null)
    {
        _uib.TaskObj.GameObject.SetActive(!rewards);
        _uib.RewardObj.GameObject.SetActive(rewards);
        (_uib.taskTxt.Color, _uib.rewardTxt.Color) = rewards ? (Palette.Ink, Color.White) : (Color.White, Palette.Ink);
        // Both pages are asked; the hidden one returns at once, so only the tab just shown is
        // filled.
        RefreshTaskWindow();
        _uib.RewardObj.Refresh();
        ToggleAnim((rewards ? _uib.rewardBtnTrans : _uib.taskBtnTrans).LocalPosition.X, then);
    }

    private void ToggleAnim(float x, Action? then)
    {
        RectTransform selector = _uib.toggleSelect;
        // Ends a slide still running from an earlier tap, which would compete for the selector's
        // position.
        Tween.KillAll(selector);
        Tween.ScaleX(selector, 0.9f, SlideSeconds);
        // After 0.1 seconds the selector is in place: the scroll runs, then the width springs back
        // from 0.9 to 1.
        Tween.MoveX(selector, x, SlideSeconds).Ease(Ease.Linear).OnComplete(() =>
        {
            then?.Invoke();
            Tween.ScaleX(selector, 1, 0.3f).Ease(Ease.OutBack);
        });
    }
}
