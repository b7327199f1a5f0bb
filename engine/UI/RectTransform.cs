using System.Numerics;

namespace Kestrune.Engine;

/// <summary>
/// A rectangle hung into its parent's: the anchors are fractions of the parent, everything else is in canvas units
/// from there. The own plane has its origin at the pivot.
/// </summary>
public sealed class RectTransform : Transform
{
    private Vector2 _anchorMin = new(0.5f), _anchorMax = new(0.5f), _pivot = new(0.5f), _sizeDelta = new(100), _anchored;
    private Vector2 _size;
    private Vector3 _local;
    private float _z;

    // What draws and arranges here, kept at hand because the view is walked in every frame.
    internal Graphic? Graphic;
    internal CanvasGroup? Group;
    internal ClipMask? Clip;
    internal Curtain? Curtain;
    internal Canvas? Canvas;
    internal LayoutGroup? Layout;
    internal SizeFitter? Fitter;

    /// <summary>Since when it, with all below, is another one to the player, though it looks alike.</summary>
    internal double RenewedAt = double.NegativeInfinity;

    /// <summary>Whether it is drawn and hit in its parent's turn: a canvas inside another one takes its own.</summary>
    internal bool IsShownWithParent => GameObject.ActiveSelf && !GameObject.IsDestroyed && Canvas == null;

    public Vector2 AnchorMin { get => _anchorMin; set => Set(ref _anchorMin, value); }
    public Vector2 AnchorMax { get => _anchorMax; set => Set(ref _anchorMax, value); }
    public Vector2 Pivot { get => _pivot; set => Set(ref _pivot, value); }

    /// <summary>The pivot's distance from the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get => _anchored;
        set
        {
            if (_anchored == value) return;
            _anchored = value;
            MarkDirty();
        }
    }

    /// <summary>The size beyond the distance of the anchors; the size itself where both anchors are the same.</summary>
    public Vector2 SizeDelta { get => _sizeDelta; set => Set(ref _sizeDelta, value); }

    public Vector2 Size
    {
        get
        {
            EnsureFresh();
            return _size;
        }
        set
        {
            Vector2 parent = Parent is RectTransform p ? p.Size : default;
            SizeDelta = value - parent * (_anchorMax - _anchorMin);
        }
    }

    public float Width { get => Size.X; set => Size = new Vector2(value, Size.Y); }
    public float Height { get => Size.Y; set => Size = new Vector2(Size.X, value); }

    /// <summary>The lower left corner's distance from the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => _anchored - _sizeDelta * _pivot;
        set
        {
            Vector2 change = value - OffsetMin;
            SizeDelta -= change;
            AnchoredPosition += change * (Vector2.One - _pivot);
        }
    }

    /// <summary>The upper right corner's distance from the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => _anchored + _sizeDelta * (Vector2.One - _pivot);
        set
        {
            Vector2 change = value - OffsetMax;
            SizeDelta += change;
            AnchoredPosition += change * _pivot;
        }
    }

    /// <summary>The rectangle in its own plane.</summary>
    public Box Area
    {
        get
        {
            Vector2 size = Size;
            return new Box(-_pivot.X * size.X, -_pivot.Y * size.Y, size.X, size.Y);
        }
    }

    /// <summary>The upright rectangle it covers on the canvas.</summary>
    public Box CanvasArea => Area.Transform(WorldMatrix);

    public override Vector3 LocalPosition
    {
        get
        {
            EnsureFresh();
            return _local;
        }
        set
        {
            EnsureFresh();
            if (_local == value) return;
            _z = value.Z;
            _anchored += new Vector2(value.X - _local.X, value.Y - _local.Y);
            MarkDirty();
        }
    }

    /// <summary>Fills the parent but for these margins.</summary>
    public void Stretch(Insets margin = default)
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        OffsetMin = new Vector2(margin.Left, margin.Bottom);
        OffsetMax = new Vector2(-margin.Right, -margin.Top);
    }

    protected override void RefreshGeometry(Transform? parent)
    {
        Vector2 parentSize = default, origin = default;
        if (parent is RectTransform p)
        {
            parentSize = p._size;
            origin = -p._pivot * parentSize;
        }
        _size = parentSize * (_anchorMax - _anchorMin) + _sizeDelta;
        _local = new Vector3(origin + parentSize * (_anchorMin + (_anchorMax - _anchorMin) * _pivot) + _anchored, _z);
    }

    private void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        MarkDirty();
        NotifyLayout();
        NotifyContent(this);
    }

    /// <summary>The layouts inside depend on the size, through any depth of stretched rectangles.</summary>
    private static void NotifyContent(RectTransform it)
    {
        if (it.Layout != null || it.Fitter != null) LayoutSystem.MarkDirty(it);
        for (int i = 0; i < it.ChildCount; i++)
            if (it.GetChild(i) is RectTransform child && child._anchorMin != child._anchorMax) NotifyContent(child);
    }

    internal override void NotifyLayout()
    {
        if (Parent is RectTransform { Layout: not null } parent) LayoutSystem.MarkDirty(parent);
    }
}
