using System.Globalization;

namespace Kestrune.Data;

/// <summary>
/// The client's copy of the server's clock, and the texts of countdowns. The server corrects the clock with every login
/// and heartbeat; in between it runs on the frames' unscaled time.
/// </summary>
public static class TimeUtil
{
    /// <summary>Room for the text of any countdown.</summary>
    public const int LongestText = 32;

    private static readonly TimeSpan ServerZone = TimeSpan.FromHours(8);

    public static int ResetTimeHour => Reset.Hour;
    public static int ResetTimeMinute => Reset.Minute;

    /// <summary>The server's wall time when <see cref="ServerTime"/> is 0.</summary>
    public static readonly DateTime ServerTimeKind = DateTime.UnixEpoch.Add(ServerZone).WithoutZone();

    /// <summary>Seconds since 1970-01-01 00:00 UTC.</summary>
    public static double ServerTime { get; set; }

    /// <summary>The server's wall time, which is UTC+8 whatever the device's zone.</summary>
    public static DateTime ServerDateTime => ServerTimeKind.AddSeconds(ServerTime);

    private static DailyReset Reset { get; set; }

    public static void CorrectTimeByServer(double serverTime) => ServerTime = serverTime;

    /// <summary>Called once a frame with the frame's time in seconds, unaffected by game speed and pause.</summary>
    public static void ServerTimeElapse(double unscaledFrameTime) => ServerTime += unscaledFrameTime;

    /// <summary>Reads the time of the daily reset. The tables must be loaded.</summary>
    public static void InitGameTime() => Reset = InitConfigTable.Ins.DailyReset;

    /// <summary>Whole seconds until the next daily reset.</summary>
    public static int GetServerRefreshTime() => Reset.SecondsUntilNext(ServerDateTime);

    /// <summary>Whole seconds until the daily reset that begins the next Monday.</summary>
    public static int GetServerWeekEndTime() => Reset.SecondsUntilWeekEnd(ServerDateTime);

    /// <summary>The device's clock in milliseconds, for short local time-outs only.</summary>
    public static long GetTimeStamp() => (long)Math.Round((DateTime.UtcNow - DateTime.UnixEpoch).TotalMilliseconds);

    public static long GetPastTimeToNow(long timeStamp) => GetTimeStamp() - timeStamp;

    /// <summary>Whole seconds since 1970-01-01 00:00 UTC. A time without a zone is server wall time on every machine.</summary>
    public static long ConvertDateTime(DateTime time)
    {
        var utc = time.Kind == DateTimeKind.Unspecified ? time - ServerZone : time.ToUniversalTime();
        return (utc.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerSecond;
    }

    /// <summary>A countdown with years and days: "3天", "23:59:59".</summary>
    public static string ToTimeFormat(double time) => new(ToTimeFormat(time, stackalloc char[LongestText]));

    /// <summary>Hours, minutes and seconds; the hours go on past 24.</summary>
    public static string ToTimeFormatNoDay(long time) => new(ToTimeFormatNoDay(time, stackalloc char[LongestText]));

    /// <summary>Days and hours, the hours rounded up.</summary>
    public static string ToTimeFormatDayHour(long time) => new(ToTimeFormatDayHour(time, stackalloc char[LongestText]));

    // The same texts without a string, for clocks that run: each returns the part of the room that it has filled.

    public static ReadOnlySpan<char> ToTimeFormat(double time, Span<char> room) => time switch
    {
        > 31536000 => room[..Put(room, 0, Whole(time / 31536000), "N0", "年")],
        > 86400 => room[..Put(room, 0, Whole(time / 86400), "N0", "天")],
        _ => ToTimeFormatNoDay((int)time, room),
    };

    public static ReadOnlySpan<char> ToTimeFormatNoDay(long time, Span<char> room)
    {
        int s = (int)time;
        int end = Put(room, 0, s / 3600, "D2", ":");
        end = Put(room, end, s % 3600 / 60, "D2", ":");
        return room[..Put(room, end, s % 60, "D2", "")];
    }

    public static ReadOnlySpan<char> ToTimeFormatDayHour(long time, Span<char> room)
    {
        int s = (int)time;
        int end = s < 86400 ? 0 : Put(room, 0, s / 86400, "D", "天");
        return room[..Put(room, end, (int)MathF.Ceiling(s % 86400 / 3600f), "D", "小时")];
    }

    /// <summary>Returns where the unit ends.</summary>
    private static int Put(Span<char> room, int at, long number, string format, string unit)
    {
        number.TryFormat(room[at..], out int digits, format, CultureInfo.InvariantCulture);
        unit.CopyTo(room[(at + digits)..]);
        return at + digits + unit.Length;
    }

    private static long Whole(double value) => (long)Math.Round(value, MidpointRounding.AwayFromZero);

    private static DateTime WithoutZone(this DateTime time) => DateTime.SpecifyKind(time, DateTimeKind.Unspecified);
}
