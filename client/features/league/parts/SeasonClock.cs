namespace Kestrune.Client;

/// <summary>Counts down to the end of the league's season. Until the next season is known it keeps its last words.</summary>
public sealed class SeasonClock : CountdownClock
{
    private static long Left => LeagueMgr.Ins.LeagueEndTime - (long)TimeUtil.ServerTime;

    protected override void Awake() => Follow(() => Left >= 0 ? Left : null);
}
