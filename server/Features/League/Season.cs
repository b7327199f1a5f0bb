namespace Kestrune.Server;

/// <summary>One week in one group.</summary>
internal sealed class Season
{
    public int Group;
    public int JoinedAt, EndsAt;
    public List<Rival> Rivals = [];
    public int Score;
    public int WonBattle;   // the last one, 0 for none
    public int OpenBattle;  // paid for and not yet reported, 0 for none

    /// <summary>What the last report earned: the client tells it again until it hears an answer.</summary>
    public Earnings? LastFight;

    public int ScoreOf(Rival rival, int now) => rival.ScoreAfter(Math.Clamp(now, JoinedAt, EndsAt) - JoinedAt);

    /// <summary>The player stands before rivals of the same score.</summary>
    public int Rank(int now) => 1 + Rivals.Count(rival => ScoreOf(rival, now) > Score);

    public sealed record Earnings(int Battle, int Score, int Gear);
}
