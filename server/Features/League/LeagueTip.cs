namespace Kestrune.Server;

/// <summary>The refusals that only the rules of the league have.</summary>
internal enum LeagueTip
{
    SeasonOver = 12001,
    SignedUp = 12002,
    ResultWaits = 12003,
    NoTicket = 12004,
}
