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

                // In tenths a second, of which the fight counts only whole points: each level must add one.
                restoreHp = Math.Max(10 * level, Strength(10, 5, level)),
                restoreHPCost = Price(12, PriceGrowth, level, LongLadder),
                restoreHPMaxLevel = LongLadder,

                critDmgPercent = Share(15000, 200, level, 301),
                critDamageCost = Price(30, 1.07, level, 301),
                critDamageMaxLevel = 301,

                // Up to 4 a second each blow is struck as counted: three here, and the talents and what is worn on top.
                atkSpeed = Share(10000, 200, level, 101),
                atkSpeedCost = Price(50, 1.13, level, 101),
                atkSpeedMaxLevel = 101,

                // 70 %, so that traits have something to add.
                critRate = Share(0, 50, level, 141),
                critRateCost = Price(40, 1.11, level, 141),
                critRateMaxLevel = 141,

                doubleHitRate = Share(0, 50, level, 201),
                doubleHitRateCost = Price(500, 1.065, level, 201),
                doubleHitRateMaxLevel = 201,

                // Opens with the last double hit, where their prices stand by then.
                tripleHitRate = Share(0, 50, level, 201),
                tripleHitRateCost = Price(100_000_000, 1.035, level, 201),
                tripleHitRateMaxLevel = 201,
            };
    }

    private static int Strength(double first, double gain, int level) => (int)Curve.Sum(first, gain, ValueGrowth, level - 1);

    private static int Share(int first, int gain, int level, int top) => first + gain * (Math.Min(level, top) - 1);

    private static string Price(double first, double growth, int level, int top) =>
        level < top ? Curve.Power(first, growth, level - 1).ToString() : "MAX";
}
