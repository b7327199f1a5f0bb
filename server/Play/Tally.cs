/*
 * Adds every count to lifetime, day and week totals at once, so that Count is one lookup and
 * BeginDay need only empty the shorter periods.
 */
using Kestrune.Data;
using Counts = System.Collections.Generic.Dictionary<string, long>;

namespace Kestrune.Server;

/// <summary>How often a player did what quests count, by "goal_of".</summary>
internal sealed class Tally : IPart
{
    private const int Any = 0;

    public static string Key => "Tally";

    public Counts Life = [], Day = [], Week = [];

    public long Count(Goal goal, int of, Period period) => Over(period).GetValueOrDefault(Name(goal, of));

    public void Add(Goal goal, int of, long count)
    {
        // For goal number 3 and of 5, both "3_0" and "3_5" grow. With of 0 the two names are
        // equal, and without Distinct the count would go in twice.
        foreach (var counts in new[] { Life, Day, Week })
            foreach (string name in new[] { Name(goal, Any), Name(goal, of) }.Distinct())
                counts[name] = counts.GetValueOrDefault(name) + count;
    }

    public void BeginDay(bool isNewWeek)
    {
        Day.Clear();
        if (isNewWeek) Week.Clear();
    }

    private Counts Over(Period period) => period switch { Period.Day => Day, Period.Week => Week, _ => Life };

    private static string Name(Goal goal, int of) => $"{(int)goal}_{of}";
}
