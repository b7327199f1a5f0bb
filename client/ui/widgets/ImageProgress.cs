using System.Numerics;

namespace Kestrune.Client;

/// <summary>A bar whose width is its value. Lay it out as when it is full.</summary>
public sealed class ImageProgress : Component
{
    private float m_fillAmount, _full, _margin, _shownFor = -1;
    private bool _stretched;

    /// <summary>Least width above zero, so that round ends stay round.</summary>
    public float MinWidth { get; set; } = 10;

    public float FillAmount
    {
        get => m_fillAmount;
        set
        {
            m_fillAmount = Math.Clamp(value, 0, 1);
            if (_shownFor >= 0) Show();
        }
    }

    protected override void Awake()
    {
        // Hung up at the left, so that it shrinks towards there.
        Box parent = Rect.Parent is RectTransform around ? around.Area : default;
        float left = Rect.LocalPosition.X + Rect.Area.X - parent.X;
        _full = Rect.Width;
        _stretched = Rect.AnchorMin.X != Rect.AnchorMax.X;
        _margin = parent.Width - _full;
        Rect.AnchorMin = Rect.AnchorMin with { X = 0 };
        Rect.AnchorMax = Rect.AnchorMax with { X = 0 };
        Rect.Pivot = Rect.Pivot with { X = 0 };
        Rect.AnchoredPosition = Rect.AnchoredPosition with { X = left };
        Show();
    }

    private float MaxWidth => _stretched ? ((RectTransform)Rect.Parent!).Width - _margin : _full;

    // The bar around it may get its width from a layout, later than this wakes.
    protected override void LateUpdate()
    {
        if (MaxWidth != _shownFor) Show();
    }

    private void Show()
    {
        _shownFor = MaxWidth;
        float width = _shownFor * m_fillAmount;
        if (width > 0) width = Math.Max(width, MinWidth);
        Rect.Size = new Vector2(width, Rect.Height);
    }
}
