using Kestrune.Data;
using Kestrune.Pack;

namespace Kestrune.Tables;

/// <summary>The levels of the summons, alike for all three. Each makes rare items likelier, and some bring a new grade.</summary>
internal static class SummonLevels
{
    private const int Grades = 7, Certain = 1_000_000, Hundredth = 100;

    private static readonly int[] _drawsToNext = [30, 60, 120, 200, 300, 450, 650, 900, 1300, 0];

    /// <summary>The fourth grade waits for the third level: a single item of it would decide how far the first evening goes.</summary>
    private static readonly int[] _bestGrade = [3, 3, 4, 5, 5, 6, 6, 7, 7, 7];

    [Ladder]
    public static IEnumerable<SummonLevelConfig> Rows() =>
        from kind in SummonKind.All
        from level in Enumerable.Range(1, _drawsToNext.Length)
        select new SummonLevelConfig
        {
            TypeId = SummonLevelConfigTable.KeyOf(kind.Type, level),
            summonTime = _drawsToNext[level - 1],
            Weight = string.Join(',', Weights(level).Select((weight, i) => $"{i + 1}_{weight}")),
        };

    /// <summary>
    /// A level deals whole items, so its chances are made of them. In hundredths of a percent that add up to a hundred, since the player
    /// reads them as they are.
    /// </summary>
    private static int[] Weights(int level)
    {
        double[] shares = [.. Enumerable.Range(0, Grades).Select(i => i < _bestGrade[level - 1] ? Math.Pow(0.15 + 0.04 * level, i) : 0)];
        double items = _drawsToNext[level - 1] is > 0 and var draws ? draws : SummonLevelConfigTable.ItemsOfTop;
        int[] weights = [.. shares.Select(share => Whole(share / shares.Sum() * items) / items)
            .Select(chance => (int)Math.Round(chance * Certain / Hundredth) * Hundredth)];
        weights[0] += Certain - weights.Sum();
        return weights;
    }

    /// <summary>The nearest number, and at least one. One more of the rarest would carry whoever draws it early through the first evening.</summary>
    private static double Whole(double items) => items == 0 ? 0 : Math.Max(1, Math.Round(items));
}
