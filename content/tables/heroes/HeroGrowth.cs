using System.Numerics;
using Kestrune.Data;
using Kestrune.Pack;

namespace Kestrune.Tables;

/// <summary>Levels and stars, alike for all heroes. Every twentieth level waits for a star, which gives (4 + grade) % of attack.</summary>
internal static class HeroGrowth
{
    public const int Levels = 200;

    private const int Stars = 10, LevelsForStar = 20, Grades = 7, Percent = 100;

    [Ladder]
    public static IEnumerable<HeroLevelConfig> LevelRows() =>
        Enumerable.Range(1, Levels).Select(level => new HeroLevelConfig { TypeId = level, Exp = 90 + 10 * level });

    [Ladder]
    public static IEnumerable<HeroStarConfig> StarRows() => Enumerable.Range(1, Stars).Select(star => new HeroStarConfig
    {
        TypeId = star,
        Level = LevelsForStar * star,
        coinCost = $"{10_000 * BigInteger.Pow(7, star - 1)}",
        heroPromotionCost = 5 * star,
        atkPercent = string.Join(',', Enumerable.Range(1, Grades).Select(grade => $"{grade}_{(4 + grade) * Percent * star}")),
    });
}
