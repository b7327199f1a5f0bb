/*
 * Flies one chest across the lane and ends it by tap, by time or on leaving the main game. Open
 * places it and starts the tweens; from then on _flyAwayTime serves both as the deadline and as
 * the mark that the chest is drifting. Catch and FlyAway check that mark and call RiseOut, which
 * clears it, so a chest ends once. A tapped chest is handed to the tip view; one that flies away
 * is reported to FlyingChestMgr here.
 */
using System.Numerics;

namespace Kestrune.Client;

public sealed class FlyingChestUIBingding : BaseUIBinding
{
    public RectTransform Lane = null!, FlyGo = null!;
    public Button ChestBtn = null!;
    public IconImage ChestIcon = null!;
}

/// <summary>A chest that drifts over the fight until it is tapped or its time is up.</summary>
public sealed class FlyingChestUIView : BaseUI<FlyingChestUIBingding>
{
    private const float AboveY = 52, DriftY = -270, DipY = -290;
    private const float DropSeconds = 0.3f, CrossSeconds = 10, DipSeconds = 2;
    private const double Never = -1;

    private double _flyAwayTime = Never;

    protected override string _resKey => "UIAssets/main/FlyingChest/FlyIngChestUiView";

    public override object[] SampleArgs => [1001];

    public int ChestId { get; private set; }
    public bool IsDrifting => _flyAwayTime != Never;

    protected override void AddEvent()
    {
        Listen(_uib.ChestBtn.onClick, Catch);
        Listen<GameModeTypes>(EventID.GAMEMODE_CHANGE, mode =>
        {
            if (mode != GameModeTypes.MainGame) FlyAway();
        });
    }

    /// <summary>[chest id]</summary>
    protected override void Open(object[] args)
    {
        ChestId = (int)args[0];
        _uib.ChestIcon.SetIconKey(FlyingChestConfigTable.Ins.GetConfigItemById(ChestId)?.Show ?? "");
        _flyAwayTime = TimeUtil.ServerTime + FlyingChestMgr.Ins.ChestDuration;

        float edge = _uib.Lane.Width / 2;
        Tween.KillAll(_uib.FlyGo);
        _uib.FlyGo.LocalPosition = new Vector3(edge, AboveY, 0);
        Tween.MoveY(_uib.FlyGo, DriftY, DropSeconds).OnComplete(() =>
        {
            // Both loops run until they are killed: in a lane 600 wide, x swings between 300 and
            // -300, 10 seconds each way, while y dips from -270 to -290 and back.
            Tween.MoveX(_uib.FlyGo, -edge, CrossSeconds).Loop(yoyo: true);
            Tween.MoveY(_uib.FlyGo, DipY, DipSeconds).Ease(Ease.InOutBack).Loop(yoyo: true);
        });
    }

    protected override void Update()
    {
        // Also true while the mark is Never, as -1 is below the time; FlyAway then returns at
        // once.
        if (_flyAwayTime <= TimeUtil.ServerTime) FlyAway();
    }

    /// <summary>The chest stays under way: its tip ends it.</summary>
    private void Catch()
    {
        if (!IsDrifting) return;
        RiseOut();
        // Opened while this view is still rising, so FlyingChestMgr finds one of the two in sight
        // and does not count the chest as gone.
        UIRoot.ShowUI<FlyingChestTipsUIView>(ChestId);
    }

    private void FlyAway()
    {
        if (!IsDrifting) return;
        RiseOut();
        FlyingChestMgr.Ins.CatchOrFlyAway();
    }

    private void RiseOut()
    {
        _flyAwayTime = Never;
        // The endless loops would go on pulling the chest against the rise.
        Tween.KillAll(_uib.FlyGo);
        Tween.MoveY(_uib.FlyGo, AboveY, DropSeconds).OnComplete(() => Close(true));
    }
}
