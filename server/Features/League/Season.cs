namespace Kestrune.Server;

/// <summary>One week in one group.</summary>
internal sealed class Season
{
    public const int Seconds = GameClock.DaysInWeek * (int)TimeSpan.SecondsPerDay;

    public int Group;
    public int EndsAt;
    public double Days = GameClock.DaysInWeek;  // from his sign-up to its end
    public List<Rival> Rivals = [];
    public int Score;
    public int WonBattle;   // the last one, 0 for none
    public int OpenBattle;  // paid for and not yet reported, 0 for none

    /// <summary>What the last report earned: the client tells it again until it hears an answer.</summary>
    public Earnings? LastFight;

    /// <summary>Rivals have fought since Monday, whenever the player signed up: who comes late has less time, not weaker rivals.</summary>
    public int ScoreOf(Rival rival, int now) => rival.ScoreAfter(Math.Clamp(now - EndsAt + Seconds, 0, Seconds));

    /// <summary>The player stands before rivals of the same score.</summary>
    public int Rank(int now) => 1 + Rivals.Count(rival => ScoreOf(rival, now) > Score);

    public sealed record Earnings(int Battle, int Score, int Gear);
}
