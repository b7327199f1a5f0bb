namespace Kestrune.Tests.Server;

/// <summary>The machine's clock was wrong for an evening, and is put right before the next start.</summary>
public sealed class WrongClockTests : StrictTest, IDisposable
{
    private static readonly DateTimeOffset Right = new TestClock().Now;

    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;

    public void Dispose() => Directory.Delete(_folder, true);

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

    [Fact]
    public async Task A_step_back_over_the_reset_is_waited_out()
    {
        await Play(Right.AddDays(1));
        Assert.Equal(new Visit(Right, DaysPlayed: 1), await Play(Right));
    }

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
        using (var server = new TestServer(_folder))
        {
            await using var client = await TestClient.Enter(server.Url);
            server.Act(client, player => player.Profile.Day = 99_999);
        }
        Assert.Equal(new Visit(Right, DaysPlayed: 2), await Play(Right));
        Assert.Equal(new Visit(Right, DaysPlayed: 2), await Play(Right));
    }

    private async Task<Visit> Play(DateTimeOffset machineTime)
    {
        using var server = new TestServer(_folder, start: machineTime);
        await using var client = await TestClient.Enter(server.Url);
        long days = 0;
        server.Act(client, player => days = player.Progress(Goal.DaysPlayed));
        return new Visit(DateTimeOffset.FromUnixTimeSeconds(client.Account.ServerTime), days);
    }

    private sealed record Visit(DateTimeOffset Time, long DaysPlayed);
}
