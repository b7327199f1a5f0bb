namespace Kestrune.Data;

/// <summary>The moment of the day at which quests, shops and the like begin anew. All times are server wall time.</summary>
public readonly record struct DailyReset(int Hour, int Minute)
{
    /// <summary>Reads "hour:minute".</summary>
    public static DailyReset Parse(string text)
    {
        var parts = MathUtil.ParseToIntArray(text, ':');
        return new DailyReset(parts[0], parts[1]);
    }

    /// <summary>The game day: before the reset it is still yesterday.</summary>
    public DateTime GameDay(DateTime now) => IsPast(now) ? now.Date : now.Date.AddDays(-1);

    public int SecondsUntilNext(DateTime now)
    {
        var reset = now.Date.AddHours(Hour).AddMinutes(Minute);
        if (IsPast(now)) reset = reset.AddDays(1);
        return (int)(reset - now).TotalSeconds;
    }

    /// <summary>The week ends with the reset that begins a Monday.</summary>
    public int SecondsUntilWeekEnd(DateTime now)
    {
        int weekday = (int)GameDay(now).DayOfWeek;
        return SecondsUntilNext(now) + (7 - weekday) % 7 * (int)TimeSpan.SecondsPerDay;
    }

    private bool IsPast(DateTime now) => (now.Hour, now.Minute).CompareTo((Hour, Minute)) >= 0;
}
