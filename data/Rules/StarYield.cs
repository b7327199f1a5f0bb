namespace Kestrune.Data;

/// <summary>What a hero gets out of a star.</summary>
public static class StarYield
{
    private const float MostLoss = 97;
    private const double OwnTypeFactor = 1.5;

    /// <summary>Percent that a hero loses below the level that suits the star, cut to two decimals.</summary>
    public static float Loss(StarListConfig star, int heroLevel)
    {
        int missing = Math.Max(0, star.MiningLevel - heroLevel);
        return (int)(Math.Min(100 - 100f / (missing + 1), MostLoss) * 100) / 100f;
    }

    /// <summary>Output of one period; at least one, so that nobody works for nothing.</summary>
    /// <param name="loss">In percent.</param>
    public static long Speed(StarLevelConfig level, MiningLevelConfig mine, bool isOwnType, float loss)
    {
        double mineFactor = 1 + (double)mine.MiningBonus / PerTenThousand.One;
        double speed = level.MinePerTime * mineFactor * (isOwnType ? OwnTypeFactor : 1) * (1 - loss / 100.0);
        return Math.Max(1, (long)Math.Round(speed, MidpointRounding.AwayFromZero));
    }
}
