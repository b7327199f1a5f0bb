/*
 * Turns a played month into promises, each with the cases that broke it; no cases means that it
 * was kept. Most cases are queries that run only when Promise.Judge goes through them, so the
 * month and its bot must not be disposed before that. All needs at least fourteen days and
 * includes OfEveryDay, which also serves shorter runs. The private methods each search the day
 * records, milestones or ledger for one kind of breach.
 */
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>What the first thirty days owe a player who never pays.</summary>
internal sealed class MonthPromises(Month month)
{
    /// <summary>A system is pointless below the one, and decisive above the other: its share of all growth.</summary>
    private const double LeastFactor = 1.5, LargestShare = 0.25;

    /// <summary>Below the one nothing waits for him when he comes, and above the other what he does there hardly counts.</summary>
    private const double LeastAway = 0.15, MostAway = 0.65;

    /// <summary>
    /// At least half of what is earned must be spent, and memory may grow by a tenth.
    /// </summary>
    private const double LeastSpent = 0.5, MostMemoryGrowth = 1.1;
    private const int DaysToOpenAll = 3, BuyingDays = 14;
    private const int LevelsHeldInAMinute = 600;

    private List<DayRecord> Days => month.Days;
    /// <summary>
    /// Several rows, one for each wave, may share a stage, so stages are counted by their distinct
    /// ids.
    /// </summary>
    private static int StageCount => MainStageConfigTable.Ins.Rows.DistinctBy(wave => wave.StageId).Count();
    private Milestones Milestones => month.Bot.Milestones;

    /// <summary>
    /// A visit needs 1800 / 60 / 2 = 15 buying minutes: 14 is a breach, 15 is not. The pattern for
    /// the share of absence also reports a NaN, which two plain comparisons would let through. A
    /// system is pointless only if it stays below the least factor for all its attributes: 1.2 for
    /// attack and 1.6 for health pass. OfType drops the habits that answer null.
    /// </summary>
    public IEnumerable<Promise> All =>
    [
        FirstEvening.OpensOften(month.Bot),
        new($"all is open within {DaysToOpenAll} days", LateGates()),
        new("no two visits in a row pass without a new stage", DaysHeldUp()),
        new("the campaign outlasts the month", Days[^1].Stage < StageCount, "it ended"),
        new("in half of the minutes of each visit of the first two weeks there is something to buy",
            Visits(day => day.Number <= BuyingDays, visit => visit.BuyingMinutes < Month.VisitSeconds / 60 / 2, visit => $"{visit.BuyingMinutes} minutes")),
        new("a minute of holding a card spends what a night has gathered",
            Visits(day => day.Number > 1, visit => visit.CatchUp > LevelsHeldInAMinute, visit => $"{visit.CatchUp} levels")),
        new($"from the second day on {LeastAway:P0} to {MostAway:P0} of a day's coins gather while he is away",
            Days.Skip(1).Where(day => day.ShareOfAbsence is not (>= LeastAway and <= MostAway))
                .Select(day => $"{day.ShareOfAbsence:P0} on day {day.Number}")),
        new("no system is pointless for attack and health alike", Systems().GroupBy(system => system.Name)
            .Where(system => system.All(attribute => attribute.Factor < LeastFactor)).SelectMany(system => system.Select(Describe))),
        new("no system is alone decisive", Systems().Where(system => system.Share > LargestShare).Select(Describe)),
        new("every currency is earned, and most of it spent", IdleCurrencies()),
        .. month.Bot.Habits.Select(habit => habit.AfterMonth()).OfType<Promise>(),
        MemoryIsLevel(),
        .. OfEveryDay,
    ];

    /// <summary>What holds however long he plays.</summary>
    public IEnumerable<Promise> OfEveryDay =>
    [
        new("no main quest takes longer than a day, but for its stage", SlowQuests()),
        new("every daily quest is met, from the second day on",
            Days.Skip(1).SelectMany(day => day.UnmetDailyQuests.Select(quest => $"quest {quest} on day {day.Number}"))),
        .. month.Bot.Faults.Promises,
    ];

    /// <summary>
    /// Both visits of a day can give the same text, which Judge then shows as one case.
    /// </summary>
    private IEnumerable<string> Visits(Func<DayRecord, bool> days, Func<Visit, bool> isPoor, Func<Visit, string> seen) =>
        from day in Days.Where(days)
        from visit in day.Visits
        where isPoor(visit)
        select $"{seen(visit)} on day {day.Number}";

    /// <summary>From noon to noon, too: a boss that stands for so long has held him up for a day.</summary>
    private IEnumerable<string> DaysHeldUp()
    {
        // Visits in the order of play, noon before evening, so the second one after a noon is the
        // next day's noon.
        var visits = Days.SelectMany(day => day.Visits, (day, visit) => (Day: day.Number, visit.Stage)).ToList();
        // Stages 10, 10, 11 pass, as 11 is beyond the first 10; 10, 10, 10 is reported as stage
        // 11, the one he did not reach.
        return visits.Zip(visits.Skip(2)).Where(pair => pair.Second.Stage <= pair.First.Stage)
            .Select(pair => $"stage {pair.Second.Stage + 1} on day {pair.Second.Day}");
    }

    /// <summary>
    /// The limit is 3 * 3600 = 10800 seconds of play, and a gate at exactly that time is not late.
    /// Modules that are still shut are added as breaches of their own.
    /// </summary>
    private IEnumerable<string> LateGates() => Milestones.Gates
        .Where(gate => gate.Seconds > DaysToOpenAll * Month.DaySeconds)
        .Select(gate => $"{gate.Module.ModuleName} {MonthReport.When(gate.Seconds)}")
        .Concat(Milestones.Shut.Select(module => $"{module.ModuleName} never"));

    /// <summary>Factors multiply, so a system's share of an attribute's growth is that of its logarithm.</summary>
    private IEnumerable<(string Attribute, string Name, double Factor, double Share)> Systems() =>
        from attribute in Factor.All.Zip(Days[^1].Factors).GroupBy(pair => pair.First.Attribute)
        let growth = attribute.Sum(pair => Math.Log(pair.Second))
        from pair in attribute
        select (attribute.Key, pair.First.System, pair.Second, Math.Log(pair.Second) / growth);

    /// <summary>
    /// Where all systems together multiply an attribute by 16, one that doubles it has log 2 / log
    /// 16, a quarter of the growth.
    /// </summary>
    private static string Describe((string Attribute, string Name, double Factor, double Share) system) =>
        $"{system.Attribute} by {system.Name} x{Sheet.Text(system.Factor)}, {system.Share:P0} of the growth";

    /// <summary>
    /// The three lists are matched by position, so they must keep one order. A currency that was
    /// never earned needs its own test, because 0 is not less than half of 0. Of 200 earned, 99
    /// spent is a breach and 100 is not.
    /// </summary>
    private IEnumerable<string> IdleCurrencies() => Ledger.Currencies
        .Zip(month.Bot.Ledger.Earned, month.Bot.Ledger.Spent)
        .Where(sums => sums.Second == 0 || sums.Third < LeastSpent * sums.Second)
        .Select(sums => $"{sums.First.Name} {Sheet.Text(sums.Third)} of {Sheet.Text(sums.Second)}");

    /// <summary>
    /// A quest lasts until the next one begins, and the last until now, so one that is still
    /// unfinished counts too. Begun at second 3000 and followed at 7000, it took 4000, more than
    /// the 3600 of a day.
    /// </summary>
    private IEnumerable<string> SlowQuests() => Milestones.Quests
        .Zip(Milestones.Quests.Skip(1).Select(next => next.Seconds).Append(month.Bot.Diary.Seconds))
        .Where(pair => pair.Second - pair.First.Seconds > Month.DaySeconds && !AsksForStage(pair.First.Id))
        .Select(pair => $"quest {pair.First.Id} from {MonthReport.When(pair.First.Seconds)} to {MonthReport.When(pair.Second)}");

    /// <summary>
    /// The table holds the goal as text, so the enum is cast to get its digits and not its name.
    /// </summary>
    private static bool AsksForStage(int quest) => MainQuestConfigTable.Ins.Find(quest)!.CompleteId == $"{(int)Goal.StageCleared}";

    /// <summary>The second week against the last; by then every feature has loaded what it needs.</summary>
    private Promise MemoryIsLevel()
    {
        // Indexes start at 0, so these are days 8 to 14 and, in a month of thirty, 24 to 30. Fewer
        // than fourteen days would throw. From 400 MB, up to 440 passes.
        double early = Days[7..14].Average(day => day.Megabytes), late = Days[^7..].Average(day => day.Megabytes);
        return new("memory is level", late <= early * MostMemoryGrowth, $"from {early:F0} to {late:F0} MB");
    }
}
