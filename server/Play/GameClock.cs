using Kestrune.Data;

namespace Kestrune.Server;

/// <summary>The time players live by, the same on every machine whatever its own zone.</summary>
internal sealed class GameClock(TimeProvider time, ConfigTables tables)
{
    private readonly DailyReset _reset = tables.Get<InitConfigTable>().DailyReset;

    /// <summary>Seconds since 1970, UTC.</summary>
    public int Now => (int)time.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>The number of the game day, one higher after each daily reset.</summary>
    public int Today => (int)(_reset.GameDay(TimeUtil.ServerTimeKind.AddSeconds(Now)) - DateTime.UnixEpoch).TotalDays;
}
