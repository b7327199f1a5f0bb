namespace Kestrune.Client;

/// <summary>Counts down to the end of the league's season, in hours however many; afterwards it keeps its last words.</summary>
public sealed class SeasonClock : Component
{
    private long _shown = -1;

    /// <summary>Words before the time.</summary>
    public string Prefix { get; set; } = "";

    protected override void LateUpdate()
    {
        long seconds = LeagueMgr.Ins.LeagueEndTime - (long)TimeUtil.ServerTime;
        if (seconds < 0 || seconds == _shown) return;
        _shown = seconds;
        GameObject.GetComponentInChildren<Text>()!.Content = Prefix + TimeUtil.ToTimeFormatNoDay((int)seconds);
    }
}
