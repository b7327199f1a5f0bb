using System.Text.Json.Nodes;
using Kestrune.Data;

namespace Kestrune.Server;

/// <summary>A player's division, his season, and what he may still enter with today.</summary>
internal sealed class League : IPart
{
    public const int TicketsADay = 1;

    public static string Key => "League";

    public static Action<JsonObject>[] Upgrades =>
    [
        league =>
        {
            foreach (string season in (string[])[nameof(Season), nameof(LastSeason)]) league[season]?.AsObject().Remove("JoinedAt");
        },
    ];

    public int Division = Leagues.LowestDivision;
    public int Tickets = TicketsADay;
    public int DiamondEntries;

    /// <summary>What he earned a day in his last season, in first victories. His next rivals are about as keen.</summary>
    public double Pace = 2;

    /// <summary>From the sign-up to the end of its week.</summary>
    public Season? Season;

    /// <summary>Until the next sign-up: a fight that was paid for in it may still be reported.</summary>
    public Season? LastSeason;

    /// <summary>A finished season whose chest has not been taken.</summary>
    public SeasonResult? Result;
}
