/*
 * Moves the process to another time zone between two logins and checks that the remaining times of
 * research, blessing and daily refresh shrink only by the time away.
 */
namespace Kestrune.Tests.Client.Core;

public class TimeZoneTests : GameTest
{
    private const string ZoneVariable = "TZ";

    [Theory]
    [InlineData("Pacific/Kiritimati")]
    [InlineData("America/St_Johns")]
    public void A_player_who_travels_finds_his_timers_as_he_left_them(string zone)
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "A process cannot choose its zone there.");
        EnterGame(Sample.Week);
        double[] atHome = SecondsLeft();
        string? home = Environment.GetEnvironmentVariable(ZoneVariable);
        try
        {
            MoveTo(zone);
            // Proves that the move took effect; otherwise the test could pass without testing
            // anything.
            Assert.Equal(zone, TimeZoneInfo.Local.Id);
            Restart(away: TimeSpan.FromMinutes(10));
            // Ten minutes away are 600 seconds; the other 30 leave room for the restart itself.
            Assert.All(atHome.Zip(SecondsLeft()), timer => Assert.InRange(timer.First - timer.Second, 600, 630));
        }
        finally
        {
            // The variable belongs to the whole process, so later tests would inherit the zone.
            MoveTo(home);
        }
    }

    private static double[] SecondsLeft() =>
    [
        ResearchMgr.Ins.Researching!.ResearchEndTime - TimeUtil.ServerTime,
        BenedictionMgr.Ins.GetBlessingTime(BlessingListConfigTable.Strength),
        TimeUtil.GetServerRefreshTime(),
    ];

    private static void MoveTo(string? zone)
    {
        Environment.SetEnvironmentVariable(ZoneVariable, zone);
        // .NET caches the local zone and would go on using the old one.
        TimeZoneInfo.ClearCachedData();
    }
}
