/*
 * Lays out the arranged children of a rectangle along one main axis, with one set of code for rows
 * and columns: the direction is fixed at construction, and Main and Cross pick the matching vector
 * component. PreferredSize adds up the children's current sizes. Arrange works in two passes:
 * Demands first totals fixed lengths and grow shares, then each child is sized and placed from
 * what remains.
 */
using System.Numerics;

namespace Kestrune.Engine;

/// <summary>Children side by side, or one below the other.</summary>
public abstract class StackLayout : LayoutGroup
{
    private readonly bool _vertical;

    private protected StackLayout(bool vertical) => _vertical = vertical;

    /// <summary>Along the stack, where the children do not fill it.</summary>
    public Align Justify { get; set { field = value; MarkDirty(); } }

    /// <summary>Across the stack.</summary>
    public Align Align { get; set { field = value; MarkDirty(); } } = Align.Center;

    private float Main(Vector2 v) => _vertical ? v.Y : v.X;
    private float Cross(Vector2 v) => _vertical ? v.X : v.Y;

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
        // Gaps lie only between children, so one child adds none, and the Max keeps an empty stack
        // from going negative.
        main += Gap * Math.Max(0, count - 1);
        Vector2 size = _vertical ? new Vector2(cross, main) : new Vector2(main, cross);
        return size + new Vector2(Padding.Left + Padding.Right, Padding.Top + Padding.Bottom);
    }

    protected internal override void Arrange()
    {
        Vector2 inner = Rect.Size - new Vector2(Padding.Left + Padding.Right, Padding.Top + Padding.Bottom);
        (int count, float used, float grow) = Demands();
        if (count == 0) return;

        // Negative when the fixed children overflow; centring then lets them stick out equally at
        // both ends.
        float left = Main(inner) - used - Gap * (count - 1);
        // Justify matters only while no child grows, as growing children take up the remainder
        // themselves.
        float at = grow > 0 || Justify is Align.Start or Align.Stretch ? 0 : Justify == Align.Center ? left / 2 : left;
        // Spread: what is left goes between the children.
        float gap = Gap + (grow == 0 && Justify == Align.Stretch && count > 1 ? left / (count - 1) : 0);

        for (int i = 0; i < Rect.ChildCount; i++)
        {
            if (!IsArranged(i, out RectTransform child)) continue;
            float share = ShareOf(child);
            // With 310 inside, a gap of 10, one fixed child of 80 and shares 1 and 2, left is 210
            // and the growing two get 70 and 140. Without room they shrink to 0, not below.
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

    /// <summary>How many children there are, the length of those that keep their size, and the shares of those that grow.</summary>
    private (int Count, float Used, float Grow) Demands()
    {
        (int count, float used, float grow) = (0, 0, 0);
        for (int i = 0; i < Rect.ChildCount; i++)
        {
            if (!IsArranged(i, out RectTransform child)) continue;
            float share = ShareOf(child);
            // A growing child's present size must stay out of the sum, or it would reduce the very
            // space it is given.
            if (share == 0) used += Main(child.Size);
            grow += share;
            count++;
        }
        return (count, used, grow);
    }

    /// <summary>
    /// A child without a LayoutItem counts as 0 and keeps its size.
    /// </summary>
    private static float ShareOf(RectTransform child) => child.GetComponent<LayoutItem>()?.Grow ?? 0;
}

public sealed class RowLayout() : StackLayout(vertical: false);

public sealed class ColumnLayout() : StackLayout(vertical: true);
