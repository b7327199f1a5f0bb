/*
 * Moves a test clock from 05:00 to 04:59 or 05:00 of the next day, at UTC+8, and checks that only
 * the second raises the game's day number, by one.
 */
namespace Kestrune.Tests.Server;

public class GameClockTests
{
    [Theory]
    [InlineData(4, 59, 0)]
    [InlineData(5, 0, 1)]
    public void A_day_begins_with_the_reset(int hour, int minute, int daysLater)
    {
        var time = new TestClock { Now = new DateTimeOffset(2030, 1, 1, 5, 0, 0, TimeSpan.FromHours(8)) };
        var clock = new GameClock(time, ConfigTables.Load(ConfigPack.ReadBuilt()));
        int before = clock.Today;
        time.Now = new DateTimeOffset(2030, 1, 2, hour, minute, 0, TimeSpan.FromHours(8));
        Assert.Equal(before + daysLater, clock.Today);
    }
}
