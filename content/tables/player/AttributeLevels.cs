using Kestrune.Data;
using Kestrune.Pack;

namespace Kestrune.Tables;

/// <summary>
/// The eight attributes that coins buy. Attack and health grow a little faster with every level, their prices faster still,
/// so that each level asks for a somewhat stronger hero than the one before. The first twenty cost about 300 coins together.
/// </summary>
internal static class AttributeLevels
{
    private const int LongLadder = 700;
    private const double ValueGrowth = 1.02;
    private const double PriceGrowth = 1.04;

    [Ladder]
    public static IEnumerable<AttributeLevelConfig> Rows()
    {
        for (int level = 1; level <= LongLadder; level++)
            yield return new AttributeLevelConfig
            {
                TypeId = level,

                attack = Strength(10, 2, level),
                attactCost = Price(10, PriceGrowth, level, LongLadder),
                atkMaxLevel = LongLadder,

                hp = Strength(100, 20, level),
                hpCost = Price(8, PriceGrowth, level, LongLadder),
                hpMaxLevel = LongLadder,

                // In tenths a second.
                restoreHp = Strength(10, 5, level),
                restoreHPCost = Price(12, PriceGrowth, level, LongLadder),
                restoreHPMaxLevel = LongLadder,

                critDmgPercent = Share(15000, 200, level, 301),
                critDamageCost = Price(30, 1.07, level, 301),
                critDamageMaxLevel = 301,

                // Two blows a second are seen, not only counted.
                atkSpeed = Share(10000, 200, level, 201),
                atkSpeedCost = Price(50, 1.1, level, 201),
                atkSpeedMaxLevel = 201,

                critRate = Share(0, 50, level, 201),
                critRateCost = Price(40, 1.09, level, 201),
                critRateMaxLevel = 201,

                doubleHitRate = Share(0, 50, level, 201),
                doubleHitRateCost = Price(500, 1.10, level, 201),
                doubleHitRateMaxLevel = 201,

                tripleHitRate = Share(0, 50, level, 201),
                tripleHitRateCost = Price(20000, 1.11, level, 201),
                tripleHitRateMaxLevel = 201,
            };
    }

    private static int Strength(double first, double gain, int level) => (int)Curve.Sum(first, gain, ValueGrowth, level - 1);

    private static int Share(int first, int gain, int level, int top) => first + gain * (Math.Min(level, top) - 1);

    private static string Price(double first, double growth, int level, int top) =>
        level < top ? Curve.Power(first, growth, level - 1).ToString() : "MAX";
}
