namespace Kestrune.Client;

/// <summary>How a countdown words the time that is left.</summary>
public enum CountdownFormat
{
    /// <summary>"3天", and on the last day "23:59:59".</summary>
    DaysOrClock,

    /// <summary>"72:00:00", in hours however many.</summary>
    Clock,

    /// <summary>"2天5小时"</summary>
    DaysAndHours,

    /// <summary>"5小时", "12分钟"</summary>
    LargestUnit,

    /// <summary>"04：59"</summary>
    Minutes,
}

internal static class CountdownFormats
{
    /// <param name="room">The clocks that run every second are written there, and make no garbage.</param>
    public static ReadOnlySpan<char> Word(this CountdownFormat format, long seconds, Span<char> room) => format switch
    {
        CountdownFormat.Clock => TimeUtil.ToTimeFormatNoDay(seconds, room),
        CountdownFormat.DaysAndHours => TimeUtil.ToTimeFormatDayHour(seconds, room),
        CountdownFormat.LargestUnit => MathUtil.TimeToString(seconds),
        CountdownFormat.Minutes => room[..(room.TryWrite($"{seconds / 60:00}：{seconds % 60:00}", out int length) ? length : 0)],
        _ => TimeUtil.ToTimeFormat(seconds, room),
    };
}
