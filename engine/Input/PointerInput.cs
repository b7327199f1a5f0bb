using System.Numerics;

namespace Kestrune.Engine;

/// <summary>
/// Turns moves and presses into events for the views under the pointer. The platform, or a test, feeds it; once a
/// frame it passes on what came in. A press and its release stay a pair even when the pointer leaves in between.
/// A press that can't have been meant for what it hits is swallowed.
/// </summary>
public static partial class PointerInput
{
    private const float DragStart = 12, DoubleClickTime = 0.3f;

    private enum Kind { Move, Press, Release, Cancel, Scroll }

    private enum Outcome
    {
        Click,
        /// <summary>Nothing has heard it, and its release will be no click.</summary>
        Hold,
        Nothing,
    }

    private static readonly Queue<(Kind Kind, Vector2 At, PointerButton Button, float Scroll, float? Ago)> _incoming = new();
    private static readonly List<GameObject> _under = [], _before = [];
    private static readonly PointerEvent _event = new();
    private static GameObject? _pressHit, _gaveWay, _clicked, _dragged;
    private static double _clickTime;

    /// <summary>When that happened which is just passed on.</summary>
    private static double _time;

    /// <summary>What the press that is going on can still become.</summary>
    private static Outcome _outcome;
    private static double _pressTime;

    /// <summary>Tells of a press before the views hear it, without taking it from them.</summary>
    public static event Action<PointerEvent>? Pressing;

    public static Vector2 Position { get; private set; }
    public static bool IsDown { get; private set; }

    /// <summary>True in the frame in which any button went down, wherever that was.</summary>
    public static bool PressedThisFrame { get; private set; }

    /// <summary>True in the frame in which the wheel was turned.</summary>
    public static bool ScrolledThisFrame { get; private set; }

    /// <summary>Whether a hand is at it: a button is held, or there is something that the next frame will pass on.</summary>
    public static bool IsUsed => IsDown || _incoming.Count > 0;

    /// <summary>When that was last so, by <see cref="Time.RealNow"/>.</summary>
    public static double UsedAt { get; private set; }

    /// <summary>The topmost object under the pointer.</summary>
    public static GameObject? Hovered => _under.Count > 0 && _under[0].Exists() ? _under[0] : null;

    public static void Move(Vector2 canvas) => _incoming.Enqueue((Kind.Move, canvas, default, 0, null));

    /// <param name="ago">Seconds since it happened. Where that is not known it counts from the beginning of the frame.</param>
    public static void Press(Vector2 canvas, PointerButton button = PointerButton.Left, float? ago = null) =>
        _incoming.Enqueue((Kind.Press, canvas, button, 0, ago));

    public static void Release(Vector2 canvas, PointerButton button = PointerButton.Left, float? ago = null) =>
        _incoming.Enqueue((Kind.Release, canvas, button, 0, ago));

    public static void Scroll(Vector2 canvas, float lines) => _incoming.Enqueue((Kind.Scroll, canvas, default, lines, null));

    /// <summary>Ends the press that is going on, without a click.</summary>
    public static void Cancel() => _incoming.Enqueue((Kind.Cancel, Position, default, 0, null));

    // ---- Frames

    internal static void Reset()
    {
        _incoming.Clear();
        _under.Clear();
        Position = default;
        UsedAt = 0;
        _pressHit = _gaveWay = _clicked = _dragged = null;
        ForgetIntent();
        IsDown = PressedThisFrame = ScrolledThisFrame = false;
    }

    internal static void Dispatch()
    {
        PressedThisFrame = ScrolledThisFrame = false;
        if (IsUsed) UsedAt = Time.RealNow;
        while (_incoming.TryDequeue(out var input))
        {
            _time = Time.RealNow - (input.Ago ?? Time.RealDeltaTime);
            _event.Delta = input.At - Position;
            Position = _event.Position = input.At;
            UpdateHover();
            switch (input.Kind)
            {
                case Kind.Move:
                    Send<IPointerMove>(Hovered, static (h, e) => h.OnPointerMove(e));
                    Drag();
                    break;
                case Kind.Press: OnPress(input.Button); break;
                case Kind.Release when input.Button == _event.Button:
                    // A flick within one slow frame has no move.
                    Drag();
                    EndPress(clicks: true);
                    break;
                case Kind.Cancel: EndPress(clicks: false); break;
                case Kind.Scroll:
                    ScrolledThisFrame = true;
                    // What the wheel brings under the pointer is wanted there.
                    ForgetLastClick();
                    _event.Scroll = input.Scroll;
                    Send<IScrollHandler>(Hovered, static (h, e) => h.OnScroll(e));
                    break;
            }
        }
        // A button held while its view moves away under the pointer, or goes deaf, must notice, too.
        if (_under.Count > 0) UpdateHover();
        if (_event.Pressed.Exists() && Handler<IPointerDown>(_event.Pressed) != _event.Pressed) LetGo();
        if (IsDown && _outcome == Outcome.Hold) BeginHold();
    }

    private static void OnPress(PointerButton button)
    {
        PressedThisFrame = true;
        _pressTime = _time;
        // The release before went unheard, as outside the window in a slow frame.
        if (button == _event.Button) EndPress(clicks: false);
        if (IsDown) return;
        IsDown = true;
        _event.Button = button;
        _event.PressPosition = Position;
        _pressHit = Hovered;
        _outcome = IsMeant(_pressHit, Position, _time) ? Outcome.Click : Outcome.Hold;
        NotePress();
        if (_outcome != Outcome.Click) return;
        Pressing?.Invoke(_event);
        SendPress();
    }

    private static void SendPress()
    {
        _event.Pressed = _gaveWay = Send<IPointerDown>(_pressHit, static (h, e) => h.OnPointerDown(e));
    }

    private static void EndPress(bool clicks)
    {
        if (!IsDown) return;
        IsDown = false;
        LetGo();
        if (_dragged.Exists()) SendTo<IDragHandler>(_dragged, static (h, e) => h.OnEndDrag(e));
        if (clicks && _dragged == null && _outcome == Outcome.Click) Click();
        _dragged = _pressHit = null;
    }

    /// <summary>What is held hears a release now, whatever the finger does.</summary>
    public static void LetGo()
    {
        if (_event.Pressed.Exists()) SendTo<IPointerUp>(_event.Pressed, static (h, e) => h.OnPointerUp(e));
        _event.Pressed = null;
    }

    private static void Click()
    {
        if (_event.Button == PointerButton.Left) NoteClick();
        if (Handler<IPointerClick>(_pressHit) is not { } target || target != Handler<IPointerClick>(Hovered)) return;
        bool again = target == _clicked && _time - _clickTime < DoubleClickTime;
        _event.ClickCount = again ? _event.ClickCount + 1 : 1;
        (_clicked, _clickTime) = (target, _time);
        SendTo<IPointerClick>(target, static (h, e) => h.OnPointerClick(e));
    }

    private static void Drag()
    {
        if (!IsDown || _event.Button != PointerButton.Left) return;
        if (_dragged == null)
        {
            if (Vector2.Distance(Position, _event.PressPosition) < DragStart) return;
            _dragged = DragHandler(Position - _event.PressPosition);
            if (_dragged == null) return;
            // A list that starts to move under the finger lets go of the button that was pressed in it.
            if (_event.Pressed != _dragged) LetGo();
            SendTo<IDragHandler>(_dragged, static (h, e) => h.OnBeginDrag(e));
        }
        if (_dragged.Exists()) SendTo<IDragHandler>(_dragged, static (h, e) => h.OnDrag(e));
    }

    private static GameObject? DragHandler(Vector2 pull)
    {
        GameObject? at = Handler<IDragHandler>(_pressHit);
        while (at != null && !at.GetComponent<IDragHandler>()!.WantsDrag(pull))
            at = at.Transform.Parent is { } above ? Handler<IDragHandler>(above.GameObject) : null;
        return at;
    }

    /// <summary>Compares the objects under the pointer, from the hit one up to the root, with those of before.</summary>
    private static void UpdateHover()
    {
        _before.Clear();
        _before.AddRange(_under);
        _under.Clear();
        for (Transform? at = HitTest(Position)?.Transform; at != null; at = at.Parent) _under.Add(at.GameObject);

        foreach (GameObject left in _before)
            if (left.Exists() && !_under.Contains(left)) SendTo<IPointerExit>(left, static (h, e) => h.OnPointerExit(e));
        foreach (GameObject entered in _under)
            if (!_before.Contains(entered)) SendTo<IPointerEnter>(entered, static (h, e) => h.OnPointerEnter(e));
    }

    /// <summary>The frontmost graphic at a point of the canvas that wants to be hit.</summary>
    public static GameObject? HitTest(Vector2 point) => HitTest(point, null);

    /// <summary>All graphics at a point that want to be hit, the frontmost first.</summary>
    public static List<GameObject> HitTestAll(Vector2 point)
    {
        List<GameObject> all = [];
        HitTest(point, all);
        return all;
    }

    /// <summary>With a list, hits go there and the search goes on behind them.</summary>
    private static GameObject? HitTest(Vector2 point, List<GameObject>? all)
    {
        // Nothing is drawn on the bars beside the canvas, so what reaches out there can't be hit.
        if (!Screen.Area.Contains(point)) return null;
        for (int i = Canvas.All.Count - 1; i >= 0; i--)
            if (Canvas.All[i].Shown && HitTest(Canvas.All[i].Rect, point, all) is { } hit) return hit;
        return null;
    }

    private static GameObject? HitTest(RectTransform rect, Vector2 point, List<GameObject>? all, bool clipped = false)
    {
        if (rect.Group is { Enabled: true, BlocksRaycasts: false }) return null;
        // Scaled to nothing, as in the first moment of a window that grows, it has no point of its own.
        if (rect.WorldMatrix.GetDeterminant() == 0) return null;
        if (rect.Clip is { Enabled: true })
        {
            if (!rect.CanvasArea.Contains(point)) return null;
            clipped = true;
        }
        // As in drawing, the far rows of a long list are not looked into.
        bool skips = clipped && rect.Layout != null;
        for (int i = rect.ChildCount - 1; i >= 0; i--)
        {
            if (rect.GetChild(i) is not RectTransform { IsShownWithParent: true } child) continue;
            if (skips && !child.CanvasArea.Grow(FrameRenderer.Overhang).Contains(point)) continue;
            if (HitTest(child, point, all, clipped) is { } hit) return hit;
        }
        if (rect.Graphic is not { IsActiveAndEnabled: true, RaycastTarget: true } graphic) return null;
        if (!graphic.IsHit(ToPlane(rect, point))) return null;
        all?.Add(rect.GameObject);
        return all == null ? rect.GameObject : null;
    }

    /// <summary>A button that shrinks under the finger must not shrink away from it: its full size counts until it is back.</summary>
    private static Vector2 ToPlane(RectTransform rect, Vector2 point) =>
        rect.InverseTransformPoint(point) * Math.Min(1, PressedScale(rect));

    /// <summary>How far this button has given way under the finger, or has yet to come back.</summary>
    internal static float PressedScale(RectTransform rect) => rect.GameObject == _gaveWay ? rect.LocalScale.X : 1;

    /// <summary>The nearest object from here up that has such a handler and may answer.</summary>
    private static GameObject? Handler<T>(GameObject? from) where T : class
    {
        if (!from.Exists()) return null;
        GameObject? found = null;
        for (Transform? at = from.Transform; at != null; at = at.Parent)
        {
            if (at is RectTransform { Group: { Enabled: true, Interactable: false } }) return null;
            if (found == null && at.GameObject.GetComponent<T>() is Component { IsActiveAndEnabled: true }) found = at.GameObject;
        }
        return found;
    }

    private static GameObject? Send<T>(GameObject? from, Action<T, PointerEvent> call) where T : class
    {
        GameObject? target = Handler<T>(from);
        if (target != null) SendTo(target, call);
        return target;
    }

    private static void SendTo<T>(GameObject target, Action<T, PointerEvent> call) where T : class
    {
        for (int i = 0; i < target.Components.Count; i++)
        {
            if (target.Components[i] is not T handler || !target.Components[i].IsActiveAndEnabled) continue;
            try { call(handler, _event); }
            catch (Exception e) { Log.Error(e); }
        }
    }
}
