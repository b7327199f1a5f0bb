using Kestrune.Data;

namespace Kestrune.Server;

/// <summary>The time players live by, the same on every machine whatever its own zone.</summary>
internal sealed class GameClock(TimeProvider time, ConfigTables tables)
{
    public const int DaysInWeek = 7;

    /// <summary>The client's clock may be this far ahead, and it asks only once whether a time has come.</summary>
    private const int GraceSeconds = 1;

    private readonly DailyReset _reset = tables.Constants.DailyReset;

    /// <summary>Seconds since 1970, UTC.</summary>
    public int Now => (int)time.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>The latest that <see cref="Now"/> can be for the client: what has ended by then has ended.</summary>
    public int ClientNow => Now + GraceSeconds;

    /// <summary>The number of the game day, one higher after each daily reset.</summary>
    public int Today => (int)(_reset.GameDay(WallTime) - DateTime.UnixEpoch).TotalDays;

    public int Week => WeekOf(Today);

    /// <summary>When the next game day begins, in the seconds of <see cref="Now"/>.</summary>
    public int Tomorrow => Now + _reset.SecondsUntilNext(WallTime);

    public int NextWeek => Now + _reset.SecondsUntilWeekEnd(WallTime);

    /// <summary>When a game day begins or began.</summary>
    public int StartOf(int day) => Tomorrow + (day - Today - 1) * (int)TimeSpan.SecondsPerDay;

    private DateTime WallTime => TimeUtil.ServerTimeKind.AddSeconds(Now);

    /// <summary>Weeks begin on Monday, and day 0 was a Thursday.</summary>
    public static int WeekOf(int day) => (day + 3) / DaysInWeek;
}
