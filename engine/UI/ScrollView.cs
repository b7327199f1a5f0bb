using System.Numerics;

namespace Kestrune.Engine;

/// <summary>
/// Shows a part of a larger content: the child called "Content". It is pulled by hand, glides on when let go, gives
/// way like rubber at its ends, hears the wheel, and follows the thumb of its bar.
/// </summary>
public sealed class ScrollView : Component, IDragHandler, IScrollHandler
{
    // Rates per second: how fast a glide fades (inside and past the ends), and how fast a spring, the wheel and a pull take hold.
    private const float Friction = 2, FrictionPastEnd = 20, Spring = 13, WheelSpeed = 16, PullSpeed = 15;
    // Canvas units; the slowest glide in units a second.
    private const float WheelLine = 110, BarGap = 4, SnapDistance = 0.5f, Slowest = 8;

    private Vector2 _velocity, _wheel, _placeAtGrip, _grip, _last;
    private bool _dragging, _byThumb;
    private ScrollBar? _bar;
    private float _barRoom;

    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;

    /// <summary>Off: it stops dead at its ends.</summary>
    public bool Elastic { get; set; } = true;

    /// <summary>Template of the <see cref="ScrollBar"/> that shows while the content is too large; "" for none.</summary>
    public string Bar { get; set; } = "Widgets/ScrollThumb";

    public RectTransform Content { get; private set; } = null!;

    /// <summary>Raised when the content has moved, with the normalised position.</summary>
    public Signal<Vector2> onValueChanged { get; } = new();

    protected internal override void Awake()
    {
        Transform? written = Transform.Find("Content") ?? (Transform.ChildCount > 0 ? Transform.GetChild(0) : null);
        Content = (RectTransform)(written ?? GameObject.NewRect("Content", Transform).Transform);
        if (Rect.Clip == null) GameObject.AddComponent<ClipMask>();
        if (Rect.Graphic == null) GameObject.AddComponent<HitArea>();
        _last = Place;
    }

    protected internal override void OnDisable()
    {
        _dragging = false;
        Stop();
    }

    private Vector2 Place
    {
        get => new(Content.LocalPosition.X, Content.LocalPosition.Y);
        set => Content.LocalPosition = new Vector3(value, Content.LocalPosition.Z);
    }

    private Box ContentArea
    {
        get
        {
            Box area = Content.Area;
            return area with { X = area.X + Content.LocalPosition.X, Y = area.Y + Content.LocalPosition.Y };
        }
    }

    /// <summary>0 to 1 on each axis, from the lower left: a list shows its top at y = 1.</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            Box view = Rect.Area, content = ContentArea;
            return new Vector2(
                content.Width > view.Width ? (view.X - content.X) / (content.Width - view.Width) : 0,
                content.Height > view.Height ? (view.Y - content.Y) / (content.Height - view.Height) : 1);
        }
        set
        {
            // Rows that were just added count.
            LayoutSystem.Update();
            Stop();
            Box view = Rect.Area, content = ContentArea;
            Vector2 room = Vector2.Max(Vector2.Zero, new Vector2(content.Width - view.Width, content.Height - view.Height));
            Vector2 corner = new Vector2(view.X, view.Y) - room * Vector2.Clamp(value, Vector2.Zero, Vector2.One);
            if (room.Y == 0) corner.Y = view.Top - content.Height;
            Place += corner - new Vector2(content.X, content.Y);
        }
    }

    public float VerticalPosition
    {
        get => NormalizedPosition.Y;
        set => NormalizedPosition = NormalizedPosition with { Y = value };
    }

    /// <summary>Ends any gliding.</summary>
    public void Stop() => _velocity = _wheel = default;

    /// <summary>The move that would bring the content back between its ends.</summary>
    private Vector2 WayBack()
    {
        Box view = Rect.Area, content = ContentArea;
        float x = content.Width <= view.Width || content.X > view.X ? view.X - content.X
            : content.Right < view.Right ? view.Right - content.Right : 0;
        float y = content.Height <= view.Height || content.Top < view.Top ? view.Top - content.Top
            : content.Y > view.Y ? view.Y - content.Y : 0;
        return new Vector2(Horizontal ? x : 0, Vertical ? y : 0);
    }

    public bool WantsDrag(Vector2 pull) => Horizontal && Vertical || (Math.Abs(pull.X) > Math.Abs(pull.Y) ? Horizontal : Vertical);

    public void OnBeginDrag(PointerEvent e)
    {
        _dragging = true;
        Stop();
        _byThumb = _bar.Exists() && _bar.HasThumbAt(e.PressPosition);
        (_placeAtGrip, _grip) = (Place, Rect.InverseTransformPoint(_byThumb ? e.PressPosition : e.Position));
    }

    public void OnDrag(PointerEvent e)
    {
        Vector2 pull = Rect.InverseTransformPoint(e.Position) - _grip;
        // The thumb's short way stands for the content's whole one, in the other direction.
        if (_byThumb) pull *= (Rect.Size - Content.Size) / Math.Max(1, _bar!.Travel);
        Vector2 wanted = _placeAtGrip + pull, now = Place;
        Place = new Vector2(Horizontal ? wanted.X : now.X, Vertical ? wanted.Y : now.Y);
        Vector2 back = WayBack();
        if (back == default) return;
        Place += back;
        if (Elastic && !_byThumb) Place -= new Vector2(Rubber(back.X, Rect.Width), Rubber(back.Y, Rect.Height));
    }

    public void OnEndDrag(PointerEvent e)
    {
        _dragging = false;
        if (_byThumb) Stop();
    }

    /// <summary>The further it is pulled, the less it follows.</summary>
    private static float Rubber(float pull, float size) =>
        pull == 0 ? 0 : MathF.Sign(pull) * size * (1 - 1 / (Math.Abs(pull) * 0.5f / size + 1));

    public void OnScroll(PointerEvent e)
    {
        if (_dragging) return;
        _velocity = default;
        _wheel += Vertical ? new Vector2(0, -e.Scroll * WheelLine) : new Vector2(e.Scroll * WheelLine, 0);
    }

    protected internal override void LateUpdate()
    {
        float seconds = Time.UnscaledDeltaTime;
        if (seconds <= 0) return;
        if (_dragging)
        {
            // Remembers the pull of the last moments: a finger that rests before it lets go throws nothing.
            _velocity += ((Place - _last) / seconds - _velocity) * Math.Min(1, seconds * PullSpeed);
        }
        else
        {
            if (PointerInput.PressedThisFrame && Rect.CanvasArea.Contains(PointerInput.Position)) Stop();
            FollowWheel(seconds);
            Glide(seconds);
            SpringBack(seconds);
        }
        if (Place != _last) onValueChanged.Invoke(NormalizedPosition);
        _last = Place;
        ShowBar();
    }

    private void ShowBar()
    {
        if (Bar.Length == 0 || Vertical == Horizontal) return;
        float seen = Vertical ? Rect.Height : Rect.Width, whole = Vertical ? Content.Height : Content.Width;
        bool overflows = whole > seen + 1;
        if (overflows) _bar ??= Templates.Find(Bar)?.Instantiate(Transform).GetComponent<ScrollBar>();
        if (!_bar.Exists()) return;
        _bar.GameObject.SetActive(overflows);
        MakeRoom(overflows ? _bar.Rect.Width + BarGap : 0);
        if (overflows) _bar.Show(Vertical, seen / whole, Vertical ? 1 - NormalizedPosition.Y : NormalizedPosition.X);
    }

    /// <summary>Rows that are as wide as the list step aside for the bar; over any other content it just lies.</summary>
    private void MakeRoom(float width)
    {
        if (width == _barRoom || Content.Layout is not ColumnLayout { Align: Align.Stretch } rows) return;
        rows.Padding = rows.Padding with { Right = rows.Padding.Right + width - _barRoom };
        _barRoom = width;
    }

    private void FollowWheel(float seconds)
    {
        if (_wheel == default) return;
        Vector2 step = _wheel * (1 - MathF.Exp(-seconds * WheelSpeed));
        Place += step;
        Vector2 back = WayBack();
        Place += back;
        _wheel = back != default || (_wheel - step).LengthSquared() < 1 ? default : _wheel - step;
    }

    private void Glide(float seconds)
    {
        if (_velocity == default) return;
        Place += _velocity * seconds;
        _velocity *= MathF.Exp(-seconds * Friction);
        if (_velocity.LengthSquared() < Slowest * Slowest) _velocity = default;
    }

    private void SpringBack(float seconds)
    {
        Vector2 back = WayBack();
        if (back == default) return;
        if (!Elastic || back.LengthSquared() < SnapDistance * SnapDistance)
        {
            Place += back;
            _velocity = default;
            return;
        }
        _velocity *= MathF.Exp(-seconds * FrictionPastEnd);
        Place += back * (1 - MathF.Exp(-seconds * Spring));
    }
}
