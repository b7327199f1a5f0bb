namespace Kestrune.Client;

/// <summary>The ranked league.</summary>
public sealed class LeagueMgr : BaseMgr<LeagueMgr>
{
    /// <summary>Free fights that are left.</summary>
    public int LeagueTickets { get; private set; }

    public override void ResetData() { }
}
