/*
 * Lays out right-aligned text tables for any kind of row, and formats the times and numbers that
 * the reports and promises show.
 */
namespace Kestrune.Bot;

/// <summary>Prints tables, and the numbers in them.</summary>
public static class Sheet
{
    /// <summary>
    /// Needs at least one column, whose length sets the number of lines. The rows are gone through
    /// once per column, so they must give the same sequence each time.
    /// </summary>
    public static void Print<T>(string title, IEnumerable<T> rows, params IEnumerable<(string Head, Func<T, object> Cell)> columns)
    {
        var cells = columns.Select(column => rows.Select(row => Text(column.Cell(row))).Prepend(column.Head).ToList()).ToList();
        Console.WriteLine($"\n{title}");
        for (int line = 0; line < cells[0].Count; line++)
            Console.WriteLine(string.Join("  ", cells.Select(column => column[line].PadLeft(column.Max(cell => cell.Length)))));
    }

    /// <summary>What each habit has to say at the end.</summary>
    public static void PrintReports(CampaignBot bot)
    {
        Console.WriteLine();
        foreach (Habit habit in bot.Habits)
            if (habit.Report() is { } report) Console.WriteLine($"{habit.Name,-12} {report}");
        Console.WriteLine();
    }

    /// <summary>
    /// Minutes don't roll over into hours, and fractions are dropped: 3725.9 gives 62:05.
    /// </summary>
    public static string Clock(double seconds) => $"{(int)seconds / 60}:{(int)seconds % 60:D2}";

    /// <summary>
    /// The order of the cases matters: 0 and 42.3 print whole, 9.5 keeps a decimal, and 250000.0
    /// falls through to 2.5e5. An int of that size prints in full.
    /// </summary>
    public static string Text(object cell) => cell switch
    {
        double and (0 or >= 10 and < 100_000) => $"{cell:F0}",
        double and < 10 => $"{cell:F1}",
        double => $"{cell:0.0e0}",
        _ => $"{cell}",
    };
}
