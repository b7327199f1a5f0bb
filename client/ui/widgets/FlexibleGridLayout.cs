/*
 * Lays children out row by row in cells of one size. Measure turns the fit type, the number of
 * children and the given size into rows, columns and a cell; PreferredSize and Arrange both build
 * on it, so the reported size and the placing agree. Arrange can also set the grid's own width or
 * height from the result.
 */
using System.Numerics;

namespace Kestrune.Client;

/// <summary>A grid whose cells share the width, the height, or both.</summary>
public sealed class FlexibleGridLayout : LayoutGroup
{
    public enum FitType { WIDTH, HEIGHT, FIXEDROWS, FIXEDCOLUMNS }

    public FitType fitType { get; set { field = value; MarkDirty(); } }
    public int rows { get; set { field = value; MarkDirty(); } } = 1;
    public int columns { get; set { field = value; MarkDirty(); } } = 1;
    public Vector2 cellSize { get; set { field = value; MarkDirty(); } } = new(100);
    public Vector2 spacing { get; set { field = value; MarkDirty(); } }
    public bool fitX { get; set { field = value; MarkDirty(); } }
    public bool fitY { get; set { field = value; MarkDirty(); } }

    /// <summary>Where the cells have a size of their own, the grid takes theirs.</summary>
    public bool autoLayoutWidth { get; set; }
    public bool autoLayoutHeight { get; set; }

    private (int Rows, int Columns, Vector2 Cell) Measure(Vector2 size)
    {
        int count = CountChildren(), r = Math.Max(1, rows), c = Math.Max(1, columns);
        // Starts from a square and then trims one side: five children give 3, so WIDTH ends with 3
        // columns and 2 rows, HEIGHT with 3 rows and 2 columns. Without children the trimmed side
        // is 0, which the Math.Max calls further on allow for.
        if (fitType is FitType.WIDTH or FitType.HEIGHT) r = c = Math.Max(1, (int)MathF.Ceiling(MathF.Sqrt(count)));
        if (fitType is FitType.WIDTH or FitType.FIXEDCOLUMNS) r = (count + c - 1) / c;
        else c = (count + r - 1) / r;

        // WIDTH stretches cells only sideways and HEIGHT only upright; the fixed types follow fitX
        // and fitY.
        bool wide = fitType == FitType.WIDTH || fitType != FitType.HEIGHT && fitX;
        bool tall = fitType == FitType.HEIGHT || fitType != FitType.WIDTH && fitY;
        // A width of 320 with 3 columns, spacing 10 and no padding gives (320 - 20) / 3 = 100.
        float width = (size.X - spacing.X * (c - 1) - Padding.Left - Padding.Right) / Math.Max(1, c);
        float height = (size.Y - spacing.Y * (r - 1) - Padding.Top - Padding.Bottom) / Math.Max(1, r);
        return (r, c, new Vector2(wide ? width : cellSize.X, tall ? height : cellSize.Y));
    }

    public override Vector2 PreferredSize(float widthLimit)
    {
        (int r, int c, Vector2 cell) = Measure(Rect.Size);
        return new Vector2(
            cell.X * c + spacing.X * Math.Max(c - 1, 0) + Padding.Left + Padding.Right,
            cell.Y * r + spacing.Y * Math.Max(r - 1, 0) + Padding.Top + Padding.Bottom);
    }

    protected override void Arrange()
    {
        (_, int c, Vector2 cell) = Measure(Rect.Size);
        // Only arranged children advance "at", so skipped ones leave no hole. With 3 columns, at =
        // 4 means column 1, row 1, counted from 0.
        for (int i = 0, at = 0; i < Rect.ChildCount; i++)
        {
            if (!IsArranged(i, out RectTransform child)) continue;
            Place(child, Padding.Left + at % c * (cell.X + spacing.X), Padding.Top + at / c * (cell.Y + spacing.Y), cell);
            at++;
        }
        Vector2 whole = PreferredSize(Rect.Width);
        // Only where cells keep their own size: a fitted cell is derived from this very width, so
        // it can't determine it.
        if (autoLayoutWidth && !fitX && fitType != FitType.WIDTH) Rect.Width = whole.X;
        if (autoLayoutHeight && !fitY && fitType != FitType.HEIGHT) Rect.Height = whole.Y;
    }
}
