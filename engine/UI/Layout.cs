/*
 * Sizes and places rectangles of the user interface, putting the work off so that many changes
 * cost one arrangement. A fitter and a layout group register on their rectangle in Awake, and a
 * change to their settings puts that rectangle into LayoutSystem's set. LayoutSystem.Update
 * empties the set from the deepest rectangle up: the fitter first takes the size its content
 * prefers, then the group places its children within that size. Rectangles marked meanwhile wait
 * for the next pass.
 */
using System.Numerics;

namespace Kestrune.Engine;

/// <summary>A widget that knows how large it would like to be.</summary>
public interface IPreferredSize
{
    /// <summary>The size its content wants when it may be this wide.</summary>
    Vector2 PreferredSize(float widthLimit);
}

/// <summary>
/// Start, being 0, is what a setting without an initial value holds. Stretch means wider gaps in
/// StackLayout.Justify and full cross size in StackLayout.Align; GridLayout treats it as Start.
/// </summary>
public enum Align { Start, Center, End, Stretch }

/// <summary>Settings of one child towards the row or column that arranges it.</summary>
public sealed class LayoutItem : Component
{
    /// <summary>Share of the space that the others leave.</summary>
    public float Grow { get; set { field = value; Transform.NotifyLayout(); } }

    /// <summary>Stays where it is.</summary>
    public bool Ignore { get; set { field = value; Transform.NotifyLayout(); } }
}

/// <summary>Makes a rectangle as large as its content: text, picture or layout.</summary>
public sealed class SizeFitter : Component
{
    public bool Horizontal { get; set { field = value; LayoutSystem.MarkDirty(Rect); } }
    public bool Vertical { get; set { field = value; LayoutSystem.MarkDirty(Rect); } }

    protected internal override void Awake()
    {
        Rect.Fitter = this;
        LayoutSystem.MarkDirty(Rect);
    }

    protected internal override void OnDestroy() => Rect.Fitter = null;

    internal void Apply()
    {
        // A layout group goes before the graphic; with neither, the size stays.
        IPreferredSize? content = Rect.Layout ?? Rect.Graphic as IPreferredSize;
        if (content == null) return;
        Vector2 size = Rect.Size;
        // A fixed width is passed on as the limit, so the height can answer to it. With only
        // Vertical set, a size of (200, 50) and a wish of (180, 72) give (200, 72).
        Vector2 wanted = content.PreferredSize(Horizontal ? float.PositiveInfinity : size.X);
        Rect.Size = new Vector2(Horizontal ? wanted.X : size.X, Vertical ? wanted.Y : size.Y);
    }
}

/// <summary>Places the children of its rectangle.</summary>
public abstract class LayoutGroup : Component, IPreferredSize
{
    public Insets Padding { get; set { field = value; MarkDirty(); } }
    public float Gap { get; set { field = value; MarkDirty(); } }

    protected internal override void Awake()
    {
        Rect.Layout = this;
        MarkDirty();
    }

    protected internal override void OnDestroy() => Rect.Layout = null;

    protected void MarkDirty() => LayoutSystem.MarkDirty(Rect);

    public abstract Vector2 PreferredSize(float widthLimit);

    protected internal abstract void Arrange();

    protected int CountChildren()
    {
        int count = 0;
        for (int i = 0; i < Rect.ChildCount; i++)
            if (IsArranged(i, out _)) count++;
        return count;
    }

    /// <summary>
    /// The child may be null when this returns false, so callers use it only after true. A child
    /// without a LayoutItem is arranged.
    /// </summary>
    protected bool IsArranged(int index, out RectTransform child)
    {
        child = (Rect.GetChild(index) as RectTransform)!;
        return child != null && child.GameObject.ActiveSelf && !child.GameObject.IsDestroyed
            && child.GetComponent<LayoutItem>() is not { Ignore: true };
    }

    /// <summary>Puts a child's upper left corner at this distance from the group's.</summary>
    protected static void Place(RectTransform child, float x, float y, Vector2 size)
    {
        // With both anchors in the upper left corner, SizeDelta is the size itself, and y counts
        // upward, hence the minus. At x 10, y 20, size (100, 40) and a centred pivot, the position
        // is (60, -40).
        child.AnchorMin = child.AnchorMax = new Vector2(0, 1);
        child.SizeDelta = size;
        child.AnchoredPosition = new Vector2(x + size.X * child.Pivot.X, -y - size.Y * (1 - child.Pivot.Y));
    }
}

/// <summary>Children side by side, or one below the other.</summary>
public abstract class StackLayout : LayoutGroup
{
    /// <summary>
    /// All that tells a row from a column; Main and Cross swap the axes by it.
    /// </summary>
    private readonly bool _vertical;

    private protected StackLayout(bool vertical) => _vertical = vertical;

    /// <summary>Along the stack, where the children do not fill it.</summary>
    public Align Justify { get; set { field = value; MarkDirty(); } }

    /// <summary>Across the stack.</summary>
    public Align Align { get; set { field = value; MarkDirty(); } } = Align.Center;

    private float Main(Vector2 v) => _vertical ? v.Y : v.X;
    private float Cross(Vector2 v) => _vertical ? v.X : v.Y;

    /// <summary>
    /// Adds up the children's current sizes, so those must be settled first; widthLimit has no say.
    /// Three children 50 long with Gap 10 and a padding of 5 at both ends want 150 + 20 + 10 = 180.
    /// </summary>
    public override Vector2 PreferredSize(float widthLimit)
    {
        float main = 0, cross = 0;
        int count = 0;
        for (int i = 0; i < Rect.ChildCount; i++)
        {
            if (!IsArranged(i, out RectTransform child)) continue;
            main += Main(child.Size);
            cross = Math.Max(cross, Cross(child.Size));
            count++;
        }
        main += Gap * Math.Max(0, count - 1);
        Vector2 size = _vertical ? new Vector2(cross, main) : new Vector2(main, cross);
        return size + new Vector2(Padding.Left + Padding.Right, Padding.Top + Padding.Bottom);
    }

    protected internal override void Arrange()
    {
        Vector2 inner = Rect.Size - new Vector2(Padding.Left + Padding.Right, Padding.Top + Padding.Bottom);
        float used = 0, grow = 0;
        int count = 0;
        for (int i = 0; i < Rect.ChildCount; i++)
        {
            if (!IsArranged(i, out RectTransform child)) continue;
            float share = child.GetComponent<LayoutItem>()?.Grow ?? 0;
            // A growing child takes its length from what is left, so its current one does not
            // count.
            if (share == 0) used += Main(child.Size);
            grow += share;
            count++;
        }
        if (count == 0) return;

        float left = Main(inner) - used - Gap * (count - 1);
        // An inner length of 300, two children of 50 and Gap 10 leave 190: Center starts at 95,
        // End at 190, and Stretch at 0 with a gap of 200. Growing children use up the rest
        // themselves, so the start is then 0.
        float at = grow > 0 || Justify is Align.Start or Align.Stretch ? 0 : Justify == Align.Center ? left / 2 : left;
        // Spread: what is left goes between the children.
        float gap = Gap + (grow == 0 && Justify == Align.Stretch && count > 1 ? left / (count - 1) : 0);

        for (int i = 0; i < Rect.ChildCount; i++)
        {
            if (!IsArranged(i, out RectTransform child)) continue;
            float share = child.GetComponent<LayoutItem>()?.Grow ?? 0;
            // Grow 1 and 2 split 90 into 30 and 60; when the others already overflow, growing
            // children get 0.
            float main = share > 0 ? Math.Max(0, left) * share / grow : Main(child.Size);
            float cross = Align == Align.Stretch ? Cross(inner) : Cross(child.Size);
            float offset = Align switch
            {
                Align.Center => (Cross(inner) - cross) / 2,
                Align.End => Cross(inner) - cross,
                _ => 0,
            };
            if (_vertical) Place(child, Padding.Left + offset, Padding.Top + at, new Vector2(cross, main));
            else Place(child, Padding.Left + at, Padding.Top + offset, new Vector2(main, cross));
            at += main + gap;
        }
    }
}

public sealed class RowLayout() : StackLayout(vertical: false);

public sealed class ColumnLayout() : StackLayout(vertical: true);

/// <summary>Children of one size in rows, from the upper left.</summary>
public sealed class GridLayout : LayoutGroup
{
    public Vector2 Cell { get; set { field = value; MarkDirty(); } } = new(100);

    /// <summary>Cells in a row; 0 for as many as fit.</summary>
    public int Columns { get; set { field = value; MarkDirty(); } }

    /// <summary>Between rows; the same as between columns unless set.</summary>
    public float? RowGap { get; set { field = value; MarkDirty(); } }

    public Align Align { get; set { field = value; MarkDirty(); } }

    /// <summary>
    /// Gap is added since the last column has none after it, and 0.01 keeps rounding from losing a
    /// column: width 320 with cells of 100 and Gap 10 gives 330.01 / 110, so 3. At least 1, because
    /// callers divide by it.
    /// </summary>
    private int ColumnsIn(float width) => Columns > 0 ? Columns
        : float.IsInfinity(width) ? Math.Max(1, CountChildren())
        : Math.Max(1, (int)((width - Padding.Left - Padding.Right + Gap + 0.01f) / (Cell.X + Gap)));

    public override Vector2 PreferredSize(float widthLimit)
    {
        int count = CountChildren(), columns = ColumnsIn(widthLimit);
        // Rounds up: 7 children in 3 columns make 3 rows.
        int rows = (count + columns - 1) / columns;
        return new Vector2(
            Padding.Left + Padding.Right + columns * Cell.X + (columns - 1) * Gap,
            Padding.Top + Padding.Bottom + rows * Cell.Y + Math.Max(0, rows - 1) * (RowGap ?? Gap));
    }

    protected internal override void Arrange()
    {
        int columns = ColumnsIn(Rect.Width), count = CountChildren(), at = 0;
        for (int i = 0; i < Rect.ChildCount; i++)
        {
            if (!IsArranged(i, out RectTransform child)) continue;
            int column = at % columns, row = at / columns;
            int inRow = Math.Min(columns, count - row * columns);
            float free = Rect.Width - Padding.Left - Padding.Right - (inRow * Cell.X + (inRow - 1) * Gap);
            float offset = Align switch { Align.Center => free / 2, Align.End => free, _ => 0 };
            Place(child, Padding.Left + offset + column * (Cell.X + Gap), Padding.Top + row * (Cell.Y + (RowGap ?? Gap)), Cell);
            at++;
        }
    }
}

/// <summary>Arranges what changed, once a frame, inner rectangles before outer ones.</summary>
public static class LayoutSystem
{
    private static readonly HashSet<RectTransform> _dirty = [];
    private static readonly List<(int Depth, RectTransform Rect)> _pass = [];
    private static RectTransform? _arranging;

    public static void MarkDirty(RectTransform rect)
    {
        // Placing children may mark their group; that mark is dropped, or the group could come
        // back in every pass.
        if (rect != _arranging) _dirty.Add(rect);
    }

    public static void Update()
    {
        // Sizes travel up and down the tree; a handful of passes settles every sane layout, a circular one stays as it is.
        for (int pass = 0; pass < 8 && _dirty.Count > 0; pass++)
        {
            // Copied out first, because marks made during the pass go into _dirty, which must not
            // change while it is walked.
            foreach (RectTransform rect in _dirty)
                if (rect.Exists()) _pass.Add((Depth(rect), rect));
            _dirty.Clear();
            _pass.Sort(static (a, b) => b.Depth.CompareTo(a.Depth));
            foreach ((_, RectTransform rect) in _pass)
            {
                try
                {
                    // Runs before _arranging is set, so that marks the new size puts on this very
                    // rectangle still count.
                    rect.Fitter?.Apply();
                    _arranging = rect;
                    rect.Layout?.Arrange();
                }
                catch (Exception e) { Log.Error(e); }
                // Reset after an error too, or later marks on this rectangle would be lost.
                _arranging = null;
            }
            _pass.Clear();
        }
    }

    /// <summary>For callers that need final sizes at once.</summary>
    public static void RebuildNow(RectTransform rect)
    {
        // Update works through the whole set, not just this subtree. Not to be called from
        // Arrange, as _pass is being walked there.
        var inside = new List<RectTransform>();
        rect.GameObject.GetComponentsInChildren(inside, includeInactive: true);
        foreach (RectTransform it in inside)
            if (it.Layout != null || it.Fitter != null) _dirty.Add(it);
        Update();
    }

    internal static void Clear() => _dirty.Clear();

    /// <summary>
    /// A root has 0. Greater depths sort first, so a parent measures children that were already
    /// handled in the pass.
    /// </summary>
    private static int Depth(Transform rect)
    {
        int depth = 0;
        for (Transform? at = rect.Parent; at != null; at = at.Parent) depth++;
        return depth;
    }
}
