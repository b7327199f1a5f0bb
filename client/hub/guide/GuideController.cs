using System.Numerics;

namespace Kestrune.Client;

/// <summary>
/// What the tutorial shows, and which taps get through. It is off, blocks all input while a step is prepared, shows a target
/// in a hole, shows a dialog, or hints with the finger alone.
/// </summary>
public sealed class GuideController : UIParts
{
    private const float PopSeconds = 0.2f;

    /// <summary>From the target's edge to its caption, on the finger's side and on the other; and to the edge of the screen.</summary>
    private const float PastFinger = 150, CaptionGap = 34, ScreenMargin = 10;

    public GameObject toumingMask = null!, DialogObj = null!;
    public RectGuide rectGuide = null!;
    public CircleGuide circleGuide = null!;
    public GuideFinger Finger = null!;
    public SliderFinger DragFinger = null!;
    public RectTransform DialogBox = null!, DialogBoxImg = null!, Caption = null!;
    public FigureImage DialogCharacter = null!;
    public Text DialogTxt = null!, CaptionTxt = null!;
    public Button DialogBtn = null!;

    private GuideButton? guideBtn;
    private Routine? _waitTimer;

    /// <summary>The button that is hinted at, and the main quest that it was picked for.</summary>
    private RectTransform? _curTarget;
    private int _curTaskId, _curTaskState;

    /// <summary>The hole that is shown.</summary>
    public GuideBase? CurGuide { get; private set; }

    /// <summary>Where a tap goes on with the tutorial just now: in the hole, or on the dialog.</summary>
    public Vector2? AwaitedTap =>
        guideBtn != null ? CurGuide!.Hole.CanvasArea.Center
        : DialogObj.ActiveSelf && !toumingMask.ActiveSelf ? DialogBox.CanvasArea.Center
        : null;

    /// <summary>While the overlay blocks: whether something else takes the pointer before it.</summary>
    public bool IsCovered => PointerInput.HitTest(Vector2.Zero) != toumingMask;

    /// <summary>
    /// Whether no window covers the target's middle. What lies above the guide does not count: the player can close it.
    /// </summary>
    public static bool CanReach(RectTransform target)
    {
        Transform top = UIRoot.Instance.Top;
        bool isLockScreen = !top.GetComponent<Canvas>()!.Shown;
        return isLockScreen
            || IsWithin(PointerInput.HitTestAll(target.CanvasArea.Center).Find(hit => !IsWithin(hit.Transform, top))?.Transform,
                target);
    }

    private static bool IsWithin(Transform? part, Transform whole) => part != null && (part == whole || IsWithin(part.Parent, whole));

    /// <summary>Whether the guide keeps a tap at this point of the canvas for itself: anywhere but on its target.</summary>
    public bool IsRayCast(Vector2 point) => CurGuide?.IsRayCast(point) ?? true;

    public static void ClickEvent() => GuideMgr.Ins.ContinueGuide();

    public void Block() => toumingMask.SetActive(true);

    /// <summary>What it shows now asks for a tap, and takes the first one.</summary>
    private void Unblock()
    {
        toumingMask.SetActive(false);
        PointerInput.ForgetLastClick();
    }

    public void ResetGuide()
    {
        GameObject.Destroy(guideBtn);
        _waitTimer?.Stop();
        (guideBtn, _waitTimer, _curTarget) = (null, null, null);
        if (DialogObj.ActiveSelf) SoundMgr.Ins.PlayByAudioId(SoundId.DialogClose);
        Tween.KillAll(DialogBoxImg);
        toumingMask.SetActive(false);
        DialogObj.SetActive(false);
        Caption.GameObject.SetActive(false);
        CurGuide?.Hide();
        CurGuide = null;
        HideFingers();
    }

    /// <param name="waitTime">Seconds after which it goes on by itself; with 0 the finger asks for a tap.</param>
    public void Guide(RectTransform target, GuideType shape, float scale, float time, float waitTime, string? caption)
    {
        Unblock();
        CurGuide = shape == GuideType.Circle ? circleGuide : rectGuide;
        CurGuide.Guide(target, scale, time);
        if (waitTime > 0) _waitTimer = StartRoutine(IeWaitTime(waitTime));
        else (guideBtn = target.GameObject.AddComponent<GuideButton>()).onClick = ClickEvent;

        if (caption is { Length: > 0 })
        {
            CaptionTxt.Content = caption;
            Caption.GameObject.SetActive(true);
            Pop(Caption);
        }
        UpdateForceGuideFinger(target.CanvasArea);
    }

    private static IEnumerator<Wait> IeWaitTime(float seconds)
    {
        yield return Wait.Seconds(seconds);
        ClickEvent();
    }

    public void ShowDialogBox(string text, int x, int y)
    {
        SoundMgr.Ins.PlayByAudioId(SoundId.DialogOpen);
        DialogBox.AnchoredPosition = new Vector2(x, y);
        DialogTxt.Content = text;
        DialogObj.SetActive(true);
        DialogCharacter.Player?.Restart("birth");
        // A tap that was meant for the step before must not take the words away unread.
        Pop(DialogBoxImg).OnComplete(Unblock);
    }

    private static Tween Pop(Transform bubble)
    {
        bubble.LocalScale = Vector3.UnitZ;
        return Tween.Scale(bubble, 1, PopSeconds).Ease(Ease.OutBack).Unscaled();
    }

    public void OnUpdate()
    {
        if (DialogCharacter.Player is { HasEnded: true } speaker) speaker.Play("idle", loop: true);
        CurGuide?.Follow(Time.DeltaTime);
        if (CurGuide?.Target is { } target && target.Exists()) UpdateForceGuideFinger(target.CanvasArea);
        else if (GuideMgr.Ins.IsGuiding || !WeakGuide.NeedWeakGuide() || WeakGuide.OverlapsMain()) HideFingers();
        else if (_curTarget.Exists()) UpdateFinger(_curTarget);
        else StartWeakGuide();
    }

    /// <summary>Picks another button when the main quest has moved on.</summary>
    public void TaskUpdate()
    {
        if (GuideMgr.Ins.IsGuiding || !WeakGuide.NeedWeakGuide()) return;
        if (_curTaskId != GuideMgr.CurMainQuestId || _curTaskState != QuestMgr.Ins.GetMainQuestState()) StartWeakGuide();
    }

    public void StartWeakGuide()
    {
        (_curTaskId, _curTaskState) = (GuideMgr.CurMainQuestId, QuestMgr.Ins.GetMainQuestState());
        _curTarget = WeakGuide.GetWeakGuideTransform();
        if (_curTarget == null) HideFingers();
    }

    /// <summary>The hint: a tap on the button, or a pull at the list that hides it.</summary>
    public void UpdateFinger(RectTransform hint)
    {
        Box target = hint.CanvasArea;
        var lowMiddle = new Vector2(target.Center.X, target.Y + target.Height * 0.3f);
        if (hint.GameObject.GetComponentInParent<ScrollView>()?.GameObject.Rect.CanvasArea is { } list && !list.Contains(lowMiddle))
        {
            Finger.Hide();
            DragFinger.Show(list, target);
            return;
        }
        DragFinger.Hide();
        Finger.PointAt(target);
    }

    private void HideFingers()
    {
        Finger.Hide();
        DragFinger.Hide();
    }

    /// <summary>The caption stands above the target, unless that is near the top.</summary>
    private void UpdateForceGuideFinger(Box target)
    {
        if (guideBtn != null) Finger.PointAt(target);
        bool isAbove = target.Center.Y < Screen.Height / 4;
        float gap = Caption.Height / 2 + (guideBtn != null && isAbove == Finger.IsTurned ? PastFinger : CaptionGap);
        float room = Math.Max(0, (Screen.Width - Caption.Width) / 2 - ScreenMargin);
        Caption.AnchoredPosition = new Vector2(Math.Clamp(target.Center.X, -room, room), isAbove ? target.Top + gap : target.Y - gap);
    }
}
