using Kestrune.Data;
using Kestrune.Pack;

namespace Kestrune.Tables;

/// <summary>
/// The eight attributes that coins buy. Attack and health grow a little faster with every level, their prices faster still,
/// so that each level asks for a somewhat stronger hero than the one before. The first twenty cost about 300 coins together.
/// From the third day on a step of the three long ladders would cost much of a visit's coins, so it comes in parts, each a level.
/// </summary>
internal static class AttributeLevels
{
    private const int LongSteps = 700, WholeSteps = 560, Parts = 12;
    private const double ValueGrowth = 1.02;
    private const double PriceGrowth = 1.04;

    private static readonly int _longLadder = LevelOf(LongSteps);

    /// <summary>The level at which so many steps of a long ladder are done.</summary>
    public static int LevelOf(int steps) => steps + Math.Max(0, steps - WholeSteps) * (Parts - 1);

    [Ladder]
    public static IEnumerable<AttributeLevelConfig> Rows()
    {
        for (int level = 1; level <= _longLadder; level++)
            yield return new AttributeLevelConfig
            {
                TypeId = level,

                attack = Long(level, step => Strength(10, 2, step)),
                attactCost = LongPrice(10, level),
                atkMaxLevel = _longLadder,

                hp = Long(level, step => Strength(100, 20, step)),
                hpCost = LongPrice(8, level),
                hpMaxLevel = _longLadder,

                // In tenths a second, of which the fight counts only whole points: each level must add one.
                restoreHp = Long(level, step => Math.Max(10 * step, Strength(10, 5, step))),
                restoreHPCost = LongPrice(12, level),
                restoreHPMaxLevel = _longLadder,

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

    /// <summary>The steps that are done at a level, and the parts of the next.</summary>
    private static (int Steps, int Parts) Done(int level) =>
        level <= WholeSteps ? (level, 0) : (WholeSteps + (level - WholeSteps) / Parts, (level - WholeSteps) % Parts);

    private static int Long(int level, Func<int, int> valueOf)
    {
        (int steps, int parts) = Done(level);
        int value = valueOf(steps);
        return parts == 0 ? value : value + (valueOf(steps + 1) - value) / Parts * parts;
    }

    private static string LongPrice(double first, int level) => level == _longLadder ? AttributeLevelConfigTable.NoNextLevel
        : Curve.Power(level < WholeSteps ? first : first / Parts, PriceGrowth, Done(level).Steps - 1).ToString();

    private static int Strength(double first, double gain, int level) => (int)Curve.Sum(first, gain, ValueGrowth, level - 1);

    private static int Share(int first, int gain, int level, int top) => first + gain * (Math.Min(level, top) - 1);

    private static string Price(double first, double growth, int level, int top) =>
        level < top ? Curve.Power(first, growth, level - 1).ToString() : AttributeLevelConfigTable.NoNextLevel;
}
