/*
 * Plays one evening after another on a server whose clock may be wrong, and checks which time the
 * game shows and how many days it counts. Play does the work: it starts a server at the first time
 * given, moves the clock through the others with a heartbeat after each, and returns the last time
 * and day count as a Visit. Evenings are linked only by the folder they share, so within a test
 * their order matters and each must end before the next begins.
 */
namespace Kestrune.Tests.Server;

/// <summary>The machine's clock was wrong for an evening, and is put right before the next start or in play.</summary>
public sealed class WrongClockTests : StrictTest, IDisposable
{
    /// <summary>
    /// The time that the tests measure from. It has to be a whole second, since the server answers
    /// in seconds and visits are compared for equality.
    /// </summary>
    private static readonly DateTimeOffset Right = new TestClock().Now;

    /// <summary>Where a machine begins each time whose clock has no battery.</summary>
    private static readonly DateTimeOffset Lost = new(2020, 1, 1, 0, 0, 0, TimeSpan.Zero);

    /// <summary>
    /// The clock offsets below are in days. 9.9 of these are 594 seconds and 10.1 are 606, which
    /// puts the cases on either side of ten minutes.
    /// </summary>
    private const double Minute = 1 / 1440.0;  // of a day

    /// <summary>
    /// The test framework makes a new object for each case, so a case has a folder of its own,
    /// while the servers it starts one after another find the same saved game.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    /// <summary>
    /// After a clock that was 3 days ahead, the game may not go back and must differ from the right
    /// time by whole weeks, so it stands at 7 days ahead or more. A remainder of 0 over seven days
    /// keeps both the hour and the weekday.
    /// </summary>
    [Theory]
    [InlineData(3)]
    [InlineData(14)]
    [InlineData(365)]
    [InlineData(-3650)]
    public async Task Days_go_on_and_keep_their_hour_and_weekday(int daysAhead)
    {
        Visit wrong = await Play(Right.AddDays(daysAhead));
        Visit corrected = await Play(Right);
        Visit next = await Play(Right.AddDays(1));

        Assert.True(corrected.Time >= wrong.Time);
        Assert.Equal(corrected.DaysPlayed + 1, next.DaysPlayed);
        Assert.Equal(0, (corrected.Time - Right).Ticks % TimeSpan.FromDays(7).Ticks);
    }

    /// <summary>
    /// One day back is little enough to be followed: the game shows the right time again, and the
    /// day already counted is not counted twice.
    /// </summary>
    [Fact]
    public async Task A_step_back_over_the_reset_is_waited_out()
    {
        await Play(Right.AddDays(1));
        Assert.Equal(new Visit(Right, DaysPlayed: 1), await Play(Right));
    }

    /// <summary>
    /// ServerTime is an int of Unix seconds, which ends in January 2038. The third evening equals
    /// the first, so the failed start has left nothing behind in the folder.
    /// </summary>
    [Fact]
    public async Task A_date_whose_seconds_would_overflow_stops_the_start()
    {
        await Play(Right);
        await Assert.ThrowsAsync<WrongClockException>(() => Play(Right.AddYears(70)));
        Assert.Equal(new Visit(Right, DaysPlayed: 1), await Play(Right));
    }

    [Fact]
    public async Task A_day_that_no_calendar_can_have_given_moves_nobodys_time()
    {
        // The braces close this server before Play opens the same folder. Of the two evenings
        // after it, the first counts one new day and the second none, and both show the right
        // time.
        using (var server = new TestServer(_folder))
        {
            await using var client = await TestClient.Enter(server.Url);
            server.Act(client, player => player.Profile.Day = 99_999);
        }
        Assert.Equal(new Visit(Right, DaysPlayed: 2), await Play(Right));
        Assert.Equal(new Visit(Right, DaysPlayed: 2), await Play(Right));
    }

    /// <summary>
    /// Each start sees the lost time twice before the right one. The starts at hours 0 and 3 of a
    /// day expect the same count, such as 2 on day 1, so the detour must not add a day. Eight days
    /// go past a full week.
    /// </summary>
    [Fact]
    public async Task A_clock_that_hears_the_time_after_each_start_leaves_the_game_at_the_right_one()
    {
        await Play(Right);
        for (int day = 1; day <= 8; day++)
            foreach (int hour in (int[])[0, 3])
            {
                var now = Right.AddDays(day).AddHours(hour);
                Assert.Equal(new Visit(now, DaysPlayed: day + 1), await Play(Lost, Lost.AddMinutes(1), now));
            }
    }

    [Fact]
    public async Task A_clock_that_never_hears_the_time_has_its_days_too()
    {
        await Play(Right);
        // The count after the first lost evening is taken as it comes; what is tested is that each
        // later evening adds exactly one.
        long before = (await Evening(0)).DaysPlayed;
        for (int day = 1; day <= 8; day++) Assert.Equal(before + day, (await Evening(day)).DaysPlayed);

        Task<Visit> Evening(int day) => Play(Lost.AddDays(day), Lost.AddDays(day).AddMinutes(10));
    }

    [Fact]
    public async Task Who_was_taken_years_ahead_by_it_goes_on_from_there_day_by_day()
    {
        await Play(Right.AddYears(6));
        Visit first = await Play(Lost, Right);
        // Going on in whole weeks may cost up to seven days once. From then on each real day must
        // move the game by exactly one.
        Assert.InRange(first.Time, Right.AddYears(6), Right.AddYears(6).AddDays(7));
        for (int day = 1; day <= 8; day++)
            Assert.Equal(new Visit(first.Time.AddDays(day), first.DaysPlayed + day), await Play(Lost, Right.AddDays(day)));
    }

    /// <summary>
    /// The first evening is daysBehind after Right; the second starts at Right and then shows the
    /// clock values, in days from Right. Passed and daysBegun are counted from the first evening.
    /// For 30, 0, 0.25 the game follows to day 30, cannot go back to 0 and so takes the next whole
    /// week, 35, and ends at 35.25, having begun two days.
    /// </summary>
    [Theory]
    [InlineData(0, new[] { 0.3 }, 0.3, 0)]  // the machine slept
    [InlineData(0, new[] { 10.0 }, 10, 1)]
    [InlineData(364, new[] { 0.3 }, 0.3, 0)]
    [InlineData(364, new[] { 3.0 }, 3, 1)]
    [InlineData(0, new[] { -0.3 }, -0.3, 0)]  // put right by some hours
    [InlineData(364, new[] { 364.0 }, 0, 0)]  // put right by all that it was behind
    [InlineData(364, new[] { 365.0 }, 1, 1)]
    [InlineData(364, new[] { 366.0, 367 }, 3, 2)]
    [InlineData(0, new[] { 30.0, 0, 0.25 }, 35.25, 2)]  // a month ahead and back
    [InlineData(364, new[] { 30.0, 0, 0.25 }, 7.25, 2)]
    [InlineData(0, new[] { -2.0, -1.75 }, 5.25, 1)]  // set back for good
    [InlineData(0, new[] { -2, -2 + 9.9 * Minute, 9.9 * Minute }, 9.9 * Minute, 0)]  // wrong for a moment
    [InlineData(364, new[] { -2, -2 + 9.9 * Minute, 9.9 * Minute }, 9.9 * Minute, 0)]
    [InlineData(364, new[] { -2, -2 + 9.9 * Minute, 0 }, 0, 0)]  // put right by hand, and these minutes forgotten
    [InlineData(0, new[] { -2, -2 + 10.1 * Minute, 10.1 * Minute }, 7 + 10.1 * Minute, 2)]  // for too long
    [InlineData(0, new[] { -2.0, 0, -30, 0, -2, 0 }, 0, 0)]  // it wobbles
    public async Task A_clock_that_is_set_in_play_is_followed_as_by_a_new_start(int daysBehind, double[] clock, double passed, int daysBegun)
    {
        Visit before = await Play(Right.AddDays(daysBehind));
        // The second evening starts at Right before the listed times, so a case with 364 begins
        // with a clock that far behind the game.
        Visit after = await Play([Right, .. clock.Select(days => Right.AddDays(days))]);
        Assert.Equal(new Visit(before.Time.AddDays(passed), before.DaysPlayed + daysBegun), after);
    }

    /// <summary>One evening, during which the machine's clock shows these times.</summary>
    private async Task<Visit> Play(params DateTimeOffset[] clock)
    {
        // At least one time is needed, as the first one is the server's start.
        using var server = new TestServer(_folder, start: clock[0]);
        await using var client = await TestClient.Enter(server.Url);
        // Stands as the result when no further times are given; otherwise each heartbeat replaces
        // it and the last one counts.
        int time = client.Account.ServerTime;
        foreach (var now in clock[1..])
        {
            server.Clock.Now = now;
            time = (await client.Ask<S2CHeartbeat>(Game.GtPlayerHeartbeat, new C2SHeartbeat())).ServerTime;
        }
        long days = 0;
        // Read while the server is still running, after the last heartbeat has had its effect on
        // the day count.
        server.Act(client, player => days = player.Progress(Goal.DaysPlayed));
        return new Visit(DateTimeOffset.FromUnixTimeSeconds(time), days);
    }

    /// <summary>
    /// A record, so that Assert.Equal compares time and day count by value.
    /// </summary>
    private sealed record Visit(DateTimeOffset Time, long DaysPlayed);
}
