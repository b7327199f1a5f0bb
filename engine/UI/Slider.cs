using System.Numerics;

namespace Kestrune.Engine;

/// <summary>A value between two ends, pulled by hand. Moves the children "Handle" and "Fill".</summary>
public class Slider : Component, IPointerDown, IPointerUp, IDragHandler
{
    private RectTransform? _handle, _fill;
    private float _value, _grip;

    public bool Interactable { get; set; } = true;
    public float Min { get; set { field = value; Value = _value; } }
    public float Max { get; set { field = value; Value = _value; } } = 1;
    public bool WholeNumbers { get; set { field = value; Value = _value; } }

    public Signal<float> onValueChanged { get; } = new();

    /// <summary>Setting it reports the change; <see cref="SetSilently"/> does not.</summary>
    public float Value
    {
        get => _value;
        set
        {
            float before = _value;
            SetSilently(value);
            if (_value != before) onValueChanged.Invoke(_value);
        }
    }

    public void SetSilently(float value)
    {
        if (WholeNumbers) value = MathF.Round(value);
        _value = Math.Clamp(value, Min, Math.Max(Min, Max));
        Show();
    }

    /// <summary>The value as a share of the way.</summary>
    public float Share => Max > Min ? (_value - Min) / (Max - Min) : 0;

    protected internal override void Awake()
    {
        _handle = (RectTransform?)Transform.Find("Handle");
        _fill = (RectTransform?)Transform.Find("Fill");
        Show();
    }

    /// <summary>Half a handle: its middle never leaves the bar.</summary>
    private float Margin => _handle == null ? 0 : _handle.SizeDelta.X / 2;

    /// <summary>Anchors keep handle and fill in place when the bar changes its size.</summary>
    private void Show()
    {
        float inset = Margin * (1 - 2 * Share);
        if (_handle != null)
        {
            _handle.AnchorMin = _handle.AnchorMax = new Vector2(Share, 0.5f);
            _handle.AnchoredPosition = new Vector2(inset, 0);
        }
        if (_fill != null)
        {
            _fill.AnchorMax = new Vector2(Share, _fill.AnchorMax.Y);
            _fill.OffsetMax = _fill.OffsetMax with { X = inset };
        }
    }

    public virtual void OnPointerDown(PointerEvent e)
    {
        if (!Interactable || e.Button != PointerButton.Left) return;
        // Taken by its handle it stays where it is; anywhere else the handle jumps under the finger.
        float distance = HandleX - X(e);
        if (Math.Abs(distance) > Margin) MoveTo(X(e));
    }

    public virtual void OnPointerUp(PointerEvent e) { }

    public bool WantsDrag(Vector2 pull) => Interactable && Math.Abs(pull.X) >= Math.Abs(pull.Y);

    public void OnBeginDrag(PointerEvent e) => _grip = HandleX - Rect.InverseTransformPoint(e.PressPosition).X;

    public void OnDrag(PointerEvent e)
    {
        if (Interactable) MoveTo(X(e) + _grip);
    }

    public void OnEndDrag(PointerEvent e) { }

    private float X(PointerEvent e) => Rect.InverseTransformPoint(e.Position).X;

    private float HandleX => Rect.Area.X + Margin + Share * (Rect.Width - 2 * Margin);

    private void MoveTo(float x)
    {
        float way = Rect.Width - 2 * Margin;
        if (way > 0) Value = Min + Math.Clamp((x - Rect.Area.X - Margin) / way, 0, 1) * (Max - Min);
    }
}
