namespace Kestrune.Data;

/// <summary>
/// The pit's geometry, which both ends must judge alike. A cell is row × 6 + column; those above the surface are negative.
/// </summary>
public static class PitGrid
{
    public const int Columns = 6, SegmentRows = 6, SegmentCells = Columns * SegmentRows;

    /// <summary>The window shows so many rows above the depth row, that row, and one below.</summary>
    public const int RowsAbove = 13, WindowCells = (RowsAbove + 2) * Columns;

    /// <summary>Rows that a drill passes on its way to the depth row.</summary>
    public const int DrillRows = 6;

    /// <summary>Types of cells. Only the upper left cell of a temple has its type; the others are dug.</summary>
    public const int Dug = 0, Earth = 1, Stone = 2, Temple = 4;

    /// <summary>In the place of a tool: picks up what lies on an open cell.</summary>
    public const int Collect = 0;

    private static readonly (int Right, int Down)[] Neighbours = [(0, -1), (-1, 0), (0, 1), (1, 0)];

    private static readonly (int Right, int Down)[] Blast =
        [(0, 0), (-2, 0), (-1, 0), (-1, -1), (-1, 1), (0, -2), (0, -1), (0, 1), (0, 2), (1, -1), (1, 0), (1, 1), (2, 0)];

    private static readonly (int Right, int Down)[] Bore =
        [.. Enumerable.Range(0, DrillRows + 1).Select(down => (0, down)), (-1, DrillRows), (1, DrillRows)];

    public static bool IsOpen(int type) => type is Dug or Temple;

    public static int ColumnOf(int cell) => (cell % Columns + Columns) % Columns;

    public static int RowOf(int cell) => (cell - ColumnOf(cell)) / Columns;

    public static IEnumerable<int> Row(int row) => Enumerable.Range(row * Columns, Columns);

    public static int FirstInWindow(int depth) => (depth - RowsAbove) * Columns;

    /// <summary>The cells of a rectangle, row by row.</summary>
    public static IEnumerable<int> Area(int corner, int rows, int columns) =>
        Enumerable.Range(0, rows).SelectMany(row => Enumerable.Range(corner + row * Columns, columns));

    /// <summary>Where a tool begins that is aimed at a cell: a drill takes only the column from the aim.</summary>
    public static int Start(int tool, int aim, int depth) =>
        tool == ItemId.Drill ? (depth - DrillRows) * Columns + ColumnOf(aim) : aim;

    /// <summary>The cells that a tool takes, the one where it begins first.</summary>
    public static List<int> Range(int tool, int start) => tool switch
    {
        ItemId.Bomb => GetBombRange(start),
        ItemId.Drill => GetDrillRange(start),
        _ => GetPickaxeRange(start),
    };

    private static List<int> GetPickaxeRange(int start) => [start];
    private static List<int> GetBombRange(int start) => [.. Around(start, Blast)];
    private static List<int> GetDrillRange(int start) => [.. Around(start, Bore)];

    /// <summary>
    /// The lit cells of the window, each with the steps that the light took. It enters by the whole top row and flows through
    /// open cells; a solid one is lit and stops it.
    /// </summary>
    public static Dictionary<int, int> Light(int depth, Func<int, int> typeOf)
    {
        int first = FirstInWindow(depth);
        Dictionary<int, int> steps = Row(depth - RowsAbove).ToDictionary(cell => cell, _ => 0);
        var front = new Queue<int>(steps.Keys);
        while (front.TryDequeue(out int cell))
        {
            if (!IsOpen(typeOf(cell))) continue;
            foreach (int next in Around(cell, Neighbours))
                if (next >= first && next < first + WindowCells && steps.TryAdd(next, steps[cell] + 1)) front.Enqueue(next);
        }
        return steps;
    }

    private static IEnumerable<int> Around(int cell, (int Right, int Down)[] offsets) =>
        from offset in offsets
        where ColumnOf(cell) + offset.Right is >= 0 and < Columns
        select cell + GridDistance(offset.Right, offset.Down);

    private static int GridDistance(int right, int down) => down * Columns + right;
}
