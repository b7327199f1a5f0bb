/*
 * Places children of equal size row by row, leaving out those that IsArranged refuses.
 * PreferredSize and Arrange both take the column count from ColumnsIn, one for an offered width
 * and the other for the actual one, and the inherited Place sets position and size. A change to a
 * setting marks the rectangle for a new arrangement.
 */
using System.Numerics;

namespace Kestrune.Engine;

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
    /// A fixed Columns wins; an infinite width puts all children in one row.
    /// </summary>
    private int ColumnsIn(float width) => Columns > 0 ? Columns
        : float.IsInfinity(width) ? Math.Max(1, CountChildren())
        : Math.Max(1, (int)((width - Padding.Left - Padding.Right + Gap + 0.01f) / (Cell.X + Gap)));

    public override Vector2 PreferredSize(float widthLimit)
    {
        int count = CountChildren(), columns = ColumnsIn(widthLimit);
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
            // Counted by at, not i, so that children left out leave no hole.
            int column = at % columns, row = at / columns;
            int inRow = Math.Min(columns, count - row * columns);
            // Without padding, a last row of 1 cell of 100 in a width of 320 has 220 free, so
            // Center moves it by 110.
            float free = Rect.Width - Padding.Left - Padding.Right - (inRow * Cell.X + (inRow - 1) * Gap);
            float offset = Align switch { Align.Center => free / 2, Align.End => free, _ => 0 };
            Place(child, Padding.Left + offset + column * (Cell.X + Gap), Padding.Top + row * (Cell.Y + (RowGap ?? Gap)), Cell);
            at++;
        }
    }
}
