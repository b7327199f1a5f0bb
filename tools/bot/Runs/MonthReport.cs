/*
 * Prints a played month to the console, mostly as tables with a row per day, and changes nothing
 * in it. Print sets the order: progress, factors, income, spending, the longest stage, gates,
 * unsent requests and the habits' reports. The day records hold running totals, which Gain turns
 * into what each day added. Sheet does the layout, and MonthPromises borrows When for its
 * messages.
 */
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>The month in tables.</summary>
internal static class MonthReport
{
    private static readonly (string, Func<DayRecord, object>) Day = ("day", day => day.Number);

    public static void Print(Month month)
    {
        Console.WriteLine($"==== {month.Days.Count} days, adverts: {month.Adverts}");
        PrintProgress(month);
        // Index comes before the grouping, because a factor's place in the whole list is also its
        // place in each day's Factors; a count within the group would pick the wrong one.
        foreach (var factors in Factor.All.Index().GroupBy(factor => factor.Item.Attribute))
            Sheet.Print($"Factors of {factors.Key}", month.Days,
                [Day, .. factors.Select(factor => Column(factor.Item.System, day => day.Factors[factor.Index]))]);
        // Earned holds its totals in the order of the currencies, so one index serves both.
        Sheet.Print("Income", month.Days,
            [Day, .. Ledger.Currencies.Select((currency, i) => Column(currency.Name, day => Gain(month, day, any => any.Earned[i])))]);
        Ledger ledger = month.Bot.Ledger;
        // The divisor is at least 1, so a currency that was never earned shows 0 % and not a NaN,
        // as long as none was spent.
        Console.WriteLine("spent: " + string.Join(", ", Ledger.Currencies.Select((currency, i) =>
            $"{currency.Name} {ledger.Spent[i] / Math.Max(1, ledger.Earned[i]):P0}")));
        // Needs at least one stage record: MaxBy answers null for an empty list.
        StageRecord longest = month.Bot.Diary.Stages.MaxBy(stage => stage.Seconds)!;
        Console.WriteLine($"longest stage: {longest.Name} {Sheet.Clock(longest.Seconds)}");
        PrintGates(month.Bot.Milestones);
        PrintUnsent(month.Bot);
        Sheet.PrintReports(month.Bot);
    }

    /// <summary>
    /// Second 9000 is day 3 at 30:00: two full days of 3600, and 1800 left. Second 3600 already
    /// belongs to day 2.
    /// </summary>
    public static string When(double seconds) =>
        $"day {(int)(seconds / Month.DaySeconds) + 1} {Sheet.Clock(seconds % Month.DaySeconds),5}";

    /// <summary>
    /// Gain takes the first day's total whole: stage 12 after day 1 and 20 after day 2 show as 12
    /// and 8 new ones. Cells such as 18+15 give the noon visit first.
    /// </summary>
    private static void PrintProgress(Month month) => Sheet.Print("Progress", month.Days,
        Day,
        ("stage", day => day.Stage),
        ("new", day => (int)Gain(month, day, any => any.Stage)),
        ("main quest", day => day.Quest),
        ("power", day => day.Power),
        ("attack", day => day.Attack),
        ("health", day => day.Health),
        ("attack level", day => day.AttackLevel),
        ("buying minutes", day => string.Join('+', day.Visits.Select(visit => visit.BuyingMinutes))),
        ("caught up", day => string.Join('+', day.Visits.Select(visit => visit.CatchUp))),
        ("coins away", day => $"{day.ShareOfAbsence:P0}"),
        ("adverts", day => (int)Gain(month, day, any => any.Adverts)),
        ("MB", day => day.Megabytes));

    private static void PrintGates(Milestones milestones)
    {
        Console.WriteLine("\nGates, by the minutes played on their day");
        // Gates that opened at the same second and stage share one line.
        foreach (var modules in milestones.Gates.GroupBy(gate => (gate.Seconds, gate.Stage), gate => gate.Module))
            Console.WriteLine($"{When(modules.Key.Seconds)}  stage {modules.Key.Stage,3}  {Names(modules)}");
        if (milestones.Shut.Count > 0) Console.WriteLine($"never: {Names(milestones.Shut)}");
    }

    private static void PrintUnsent(CampaignBot bot)
    {
        Console.WriteLine("\nRequests that he never sent");
        // The group whose key is null gets the fallback text as its heading.
        foreach (var codes in bot.Requests.NeverSent(bot.Game))
            Console.WriteLine($"{codes.Key ?? "he did not come to it"}: {string.Join(' ', codes)}");
    }

    private static string Names(IEnumerable<ModuleConfig> modules) => string.Join(' ', modules.Select(module => module.ModuleName));

    /// <summary>
    /// Boxes the number, since a function that returns a double can't stand in for one that returns
    /// an object.
    /// </summary>
    private static (string, Func<DayRecord, object>) Column(string head, Func<DayRecord, double> cell) => (head, day => cell(day));

    /// <summary>By how much a total has grown since the day before.</summary>
    private static double Gain(Month month, DayRecord day, Func<DayRecord, double> total) =>
        total(day) - (day.Number > 1 ? total(month.Days[day.Number - 2]) : 0);
}
