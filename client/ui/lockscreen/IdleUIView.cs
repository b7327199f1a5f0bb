/*
 * Shows time, battery, coins and stage, and closes once the slider is pulled to its end. AddEvent
 * stores where the friends stand and Open puts them back there, so AddEvent has to run first. Open
 * also restarts the looping tweens and the Refresh routine. After that the slider drives the rest:
 * OnTaken sets the friends walking, OnPulled moves them with the value, and OnReleased lets the
 * slider run back unless it is full.
 */
using System.Numerics;

namespace Kestrune.Client;

public sealed class IdleUIBingding : BaseUIBinding
{
    public RectTransform adapter = null!;
    public Text batteryTxt = null!, timeTxt = null!, curLevelTxt = null!, coinCount = null!, battleTip = null!;
    public Image batteryIamge = null!;
    public SliderEx unlockSlider = null!;
    public RectTransform handleTrans = null!, smallChr = null!;
}

/// <summary>The lock screen. The hero is pulled along its lower edge to open it, and his friends walk along.</summary>
public sealed class IdleUIView : BaseUI<IdleUIBingding>
{
    private const float Way = 320, BackSeconds = 0.35f;

    private static readonly string[] dots = ["", ".", "..", "..."];

    /// <summary>
    /// Resting places of the friends by child index, so the children must keep their number and
    /// order after AddEvent.
    /// </summary>
    private Vector3[] posArry = [];
    private Tween? anim;

    protected override string _resKey => "UIAssets/Idle/IdleUIView";

    private IEnumerable<FigureImage> Friends => _uib.smallChr.Children.Select(friend => friend.GetComponent<FigureImage>()!);

    protected override void AddEvent()
    {
        posArry = [.. _uib.smallChr.Children.Select(friend => friend.LocalPosition)];
        Listen(_uib.unlockSlider.onValueChanged, OnPulled);
        Listen(_uib.unlockSlider.onPointerDown, OnTaken);
        Listen(_uib.unlockSlider.onPointerUp, OnReleased);
    }

    protected override void Open(object[] args)
    {
        WXAdapter.KeepClear(_uib.adapter);
        _uib.unlockSlider.Interactable = true;
        _uib.unlockSlider.SetSilently(0);
        for (int i = 0; i < posArry.Length; i++)
        {
            Transform friend = _uib.smallChr.GetChild(i);
            friend.LocalPosition = posArry[i];
            friend.LocalScale = Vector3.One;
            // A loop left from an earlier Open would go on beside the new one and pull at the same
            // scale.
            Tween.KillAll(friend);
            Tween.Scale(friend, new Vector2(0.95f, 1.05f), 0.5f).Ease(Ease.InOutSine).Loop(yoyo: true);
        }
        anim?.Kill();
        // RotateBy counts from the current angle, so the swing has to start from zero.
        _uib.handleTrans.LocalRotation = 0;
        anim = Tween.RotateBy(_uib.handleTrans, -5, 1).Ease(Ease.InOutSine).Loop(yoyo: true);
        // Without this a second Open would leave two endless Refresh loops running.
        _uib.StopAllRoutines();
        _uib.StartRoutine(Refresh());
    }

    private IEnumerator<Wait> Refresh()
    {
        for (int i = 0; ; i = (i + 1) % dots.Length)
        {
            // An unknown level counts as full: 100% in the good colour.
            ShowBattery(Battery.Level ?? 1);
            _uib.coinCount.Content = PlayerMgr.Ins.GetCoinCountForDisplay();
            _uib.curLevelTxt.Content = MainStageMgr.Ins.GetCurStageName;
            _uib.timeTxt.Content = $"{DateTime.Now:HH}<color=grey>:</color>{DateTime.Now:mm}";
            _uib.battleTip.Content = "正在战斗" + dots[i];
            yield return Wait.Seconds(1);
        }
    }

    private void ShowBattery(float level)
    {
        _uib.batteryIamge.Color = level >= 0.8f ? Palette.Good : level < 0.2f ? Palette.Bad : Color.White;
        _uib.batteryIamge.FillAmount = level;
        // The cast to decimal rounds the float to about seven digits, so 0.29f gives exactly 29;
        // the cast to int then cuts, and 0.999 shows 99%.
        _uib.batteryTxt.Content = $"{(int)((decimal)level * 100)}%";
    }

    // ---- Unlocking

    private void OnTaken()
    {
        // Otherwise the swing would write over the fixed angle that OnPulled sets.
        anim?.Pause();
        _uib.handleTrans.LocalRotation = 0;
        foreach (FigureImage friend in Friends) Turn(friend, walks: true);
    }

    private void OnPulled(float value)
    {
        // At value 0.5 each friend is 160 along X from his place, and the first one 5 * sin(7.5) =
        // 4.7 up. The index is part of the sine, so they don't bob in step.
        for (int i = 0; i < posArry.Length; i++)
            _uib.smallChr.GetChild(i).LocalPosition = posArry[i] + new Vector3(Way * value, 5 * MathF.Sin(1.5f * value * (i + 10)), 0);
        _uib.handleTrans.LocalRotation = -15;
        _uib.handleTrans.SetLocalPos_y(10 * MathF.Sin(15 * value));
        if (value >= 1) Close(true);
    }

    private void OnReleased()
    {
        anim?.Resume();
        _uib.handleTrans.SetLocalPos_y(0);
        foreach (FigureImage friend in Friends) Turn(friend, walks: false);
        SliderEx slider = _uib.unlockSlider;
        // At 1 OnPulled has already closed the screen, so nothing has to slide back.
        if (slider.Value >= 1) return;
        slider.Interactable = false;
        Tween.Value(slider.Value, 0, BackSeconds, value => slider.Value = value).Link(slider)
            .OnComplete(() => slider.Interactable = true);
    }

    /// <summary>They look at the player until he takes the hero along.</summary>
    private static void Turn(FigureImage friend, bool walks)
    {
        friend.Flip = !walks;
        friend.Player?.Play(walks ? "walk" : "idle", loop: true);
    }

    public override void Close(bool isDestroy)
    {
        base.Close(isDestroy);
        GameIdleMgr.Ins.ResetCheck();
        GameIdleMgr.Ins.EndIdle();
    }
}
