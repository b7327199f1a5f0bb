using System.Numerics;

namespace Kestrune.Server;

/// <summary>
/// How fast the campaign's kills can come. Each uses up some of the server's time, by its share of what the stage is worth, and
/// time that has not passed yet pays nothing.
/// </summary>
internal sealed class KillPace : IPart
{
    /// <summary>The fastest hero needs longer just to walk from wave to wave.</summary>
    public const int FastestStageSeconds = 4;

    /// <summary>Unused time outlasts a lost link, after which all that was fought meanwhile is told at once.</summary>
    public const int CatchUpSeconds = 2 * Gate.KeepLostSessionSeconds;

    private const long Second = TimeSpan.MillisecondsPerSecond;

    public static string Key => "KillPace";

    public long UsedUntil;  // milliseconds

    /// <summary>Uses the time for as many of the kills as it suffices for, and says how many those are.</summary>
    public int Allow(int kills, BigInteger worth, BigInteger stageWorth, int now)
    {
        // Time that lies ahead was used before the clock was set back.
        long earliest = (now - CatchUpSeconds) * Second;
        if (UsedUntil < earliest || UsedUntil > now * Second) UsedUntil = earliest;

        long each = Math.Max(1, (long)(FastestStageSeconds * Second * worth / BigInteger.Max(1, stageWorth)));
        int allowed = (int)Math.Min(kills, (now * Second - UsedUntil) / each);
        UsedUntil += allowed * each;
        return allowed;
    }
}
