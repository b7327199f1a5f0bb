/*
 * Pins how spans of time are written and counted: three formatters first, then DailyReset built
 * with (5, 0), whose day ends at 05:00, and last the conversion of a DateTime to seconds. Each
 * test passes fixed times, so no result hangs on the clock.
 */
namespace Kestrune.Tests.Data;

public class TimeTextTests
{
    /// <summary>
    /// Fractions of a second are dropped. 216000 / 86400 = 2.5 must give 3, which rounding halves
    /// to the even number would miss.
    /// </summary>
    [Theory]
    [InlineData(3661.9, "01:01:01")]
    [InlineData(86400, "24:00:00")]  // exactly one day still counts down
    [InlineData(86401, "1天")]
    [InlineData(129600, "2天")]      // halves round up
    [InlineData(216000, "3天")]
    [InlineData(31536000, "365天")]
    [InlineData(78840000, "3年")]
    public void Countdown(double seconds, string text) => Assert.Equal(text, TimeUtil.ToTimeFormat(seconds));

    /// <summary>
    /// Hours are rounded up without a carry into the days: 172799 - 86400 leaves 86399 seconds,
    /// shown as 24 hours beside one day.
    /// </summary>
    [Theory]
    [InlineData(0, "0小时")]
    [InlineData(3601, "2小时")]
    [InlineData(86399, "24小时")]
    [InlineData(86400, "1天0小时")]
    [InlineData(172799, "1天24小时")]
    public void Days_and_hours(long seconds, string text) => Assert.Equal(text, TimeUtil.ToTimeFormatDayHour(seconds));

    [Theory]
    [InlineData(0.5f, "0:00")]
    [InlineData(5, "0:05")]
    [InlineData(59.4f, "0:59")]
    [InlineData(60, "1:00")]
    [InlineData(3600, "60:00")]
    public void Minutes_and_seconds(float seconds, string text) => Assert.Equal(text, MathUtil.SecondToTime(seconds));

    /// <summary>
    /// At the very moment of the reset a whole new day is left, not zero.
    /// </summary>
    [Theory]
    [InlineData("2026-03-04 04:59:59", 1)]      // Wednesday
    [InlineData("2026-03-04 05:00:00", 86400)]
    [InlineData("2026-03-04 05:00:30", 86370)]
    public void Seconds_until_the_day_ends(string now, int seconds) =>
        Assert.Equal(seconds, new DailyReset(5, 0).SecondsUntilNext(DateTime.Parse(now)));

    [Theory]
    [InlineData("2026-03-08 06:00", 0)]  // Sunday: the week ends with the day
    [InlineData("2026-03-09 04:00", 0)]  // Monday before the reset still belongs to the old week
    [InlineData("2026-03-09 06:00", 6)]
    [InlineData("2026-03-11 06:00", 4)]
    public void Days_after_today_until_the_week_ends(string time, int days)
    {
        var reset = new DailyReset(5, 0);
        var now = DateTime.Parse(time);
        // Taking off what is left of today leaves whole days: Monday at 06:00 has six after it.
        Assert.Equal(days * 86400, reset.SecondsUntilWeekEnd(now) - reset.SecondsUntilNext(now));
    }

    [Fact]
    public void Server_wall_time_means_the_same_moment_on_every_machine()
    {
        Assert.Equal(0, TimeUtil.ConvertDateTime(TimeUtil.ServerTimeKind));
        Assert.Equal(1_700_000_000, TimeUtil.ConvertDateTime(TimeUtil.ServerTimeKind.AddSeconds(1_700_000_000.9)));
        // A local time is converted by its kind, so the result is 60 in any time zone.
        Assert.Equal(60, TimeUtil.ConvertDateTime(DateTime.UnixEpoch.AddMinutes(1).ToLocalTime()));
    }
}
