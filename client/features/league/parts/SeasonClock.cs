namespace Kestrune.Client;

/// <summary>Counts down to the end of the league's season.</summary>
public sealed class SeasonClock : CountdownClock
{
    protected override void Awake() => Follow(() => LeagueMgr.Ins.LeagueEndTime - (long)TimeUtil.ServerTime);
}
