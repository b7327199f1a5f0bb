/*
 * Plays a player's days, two visits each, with one bot that lives as long as its Month. CheckBoth
 * starts this program once for each kind of adverts and prints what the processes wrote. Check and
 * Show play in their own process: Played repeats PlayDay, which adds a DayRecord made of two
 * visits, then MonthReport prints the month and MonthPromises judges it.
 */
using System.Diagnostics;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>A free player's first days: half an hour at noon and half an hour in the evening.</summary>
internal sealed class Month(Adverts adverts) : IDisposable
{
    public const int Length = 30;
    /// <summary>
    /// A day here is the 3600 seconds that he plays, not 24 hours; gates and quests are timed
    /// against it.
    /// </summary>
    public const double VisitSeconds = 30 * 60, DaySeconds = 2 * VisitSeconds;

    /// <summary>
    /// With the two half hours these fill a day: 12:00 to 12:30, away until 20:00, played until
    /// 20:30, away until noon.
    /// </summary>
    private static readonly TimeSpan Afternoon = TimeSpan.FromHours(7.5), Night = TimeSpan.FromHours(15.5);

    public Adverts Adverts => adverts;
    public CampaignBot Bot { get; } = new(adverts);
    public List<DayRecord> Days { get; } = [];

    public void Dispose() => Bot.Dispose();

    /// <summary>The client's state is static, so each of the two players has a process of his own.</summary>
    public static int CheckBoth()
    {
        // ToList starts both processes before the first is waited for, and keeps the later query
        // from starting them again.
        var runs = Enum.GetValues<Adverts>().Reverse().Select(Start).ToList();
        foreach (var (process, report) in runs)
        {
            Console.WriteLine(report.Result);
            process.WaitForExit();
        }
        return runs.All(run => run.Process.ExitCode == 0) ? 0 : 1;
    }

    public static int Check(Adverts adverts)
    {
        using Month month = Played(adverts, Length);
        return Promise.Judge(new MonthPromises(month).All);
    }

    /// <summary>
    /// Judges only what holds for any number of days; the full list slices out the second week and
    /// would throw on a short run.
    /// </summary>
    public static int Show(Adverts adverts, int days)
    {
        using Month month = Played(adverts, days);
        return Promise.Judge(new MonthPromises(month).OfEveryDay);
    }

    private static (Process Process, Task<string> Report) Start(Adverts adverts)
    {
        string host = Environment.ProcessPath!;
        // Under the dotnet host the process path is that of the host, which needs the assembly as
        // its first argument.
        string[] program = Path.GetFileNameWithoutExtension(host) == "dotnet" ? [typeof(Month).Assembly.Location] : [];
        var start = new ProcessStartInfo(host, [.. program, "month", $"{adverts}"]) { RedirectStandardOutput = true };
        Process process = Process.Start(start)!;
        // Reading begins at once, as a child whose output nobody reads would stall on a full pipe.
        return (process, process.StandardOutput.ReadToEndAsync());
    }

    private static Month Played(Adverts adverts, int days)
    {
        var month = new Month(adverts);
        var watch = Stopwatch.StartNew();
        while (month.Days.Count < days)
        {
            month.PlayDay();
            // Goes to the error stream, which Start does not redirect, so progress shows while the
            // report is still being collected.
            Console.Error.WriteLine($"{adverts}: day {month.Days.Count}, stage {Diary.Stage}, {watch.Elapsed:mm\\:ss}");
        }
        MonthReport.Print(month);
        return month;
    }

    private void PlayDay()
    {
        // The night comes before a day, not after it, so the first day has none and the run ends
        // with an evening.
        if (Days.Count > 0) Bot.Leave(Night);
        Visit noon = PlayVisit();
        double[] atNoon = Factor.Now();
        Bot.Leave(Afternoon);
        Visit evening = PlayVisit();
        // A blessing or a worn treasure may be off at either moment.
        Days.Add(new DayRecord(Days.Count + 1, Bot, [.. atNoon.Zip(Factor.Now(), Math.Max)], [noon, evening]));
    }

    private Visit PlayVisit()
    {
        // Running totals are noted before the visit and subtracted after it: 40 buying minutes
        // before and 58 after make 18.
        int minutes = Bot.Diary.BuyingMinutes;
        double earned = Bot.Ledger.EarnedOf(ItemId.Coin);
        Bot.Diary.BeginVisit();
        Bot.Play(VisitSeconds);
        return new Visit(Diary.Stage, Bot.Diary.BuyingMinutes - minutes, Bot.Diary.CatchUp,
            (double)Bot.Diary.Gathered, Bot.Ledger.EarnedOf(ItemId.Coin) - earned);
    }
}
