/*
 * Goes through every level of every summon kind, parses that level's weights into pairs of grade
 * and weight, and checks their sum, their order and whether the item table can serve them.
 */
namespace Kestrune.Studio;

/// <summary>A summon's weights are shown as percentages by position: they add up, and each has items to draw.</summary>
internal sealed class SummonChancesAreTrue : Check
{
    /// <summary>
    /// Weights are parts of a million, so 250,000 is 25%.
    /// </summary>
    private const int Certain = 1_000_000;

    /// <summary>
    /// Math.Max has level 1 checked even for a kind whose highest level is 0.
    /// </summary>
    public override IEnumerable<string> Faults(Content content) =>
        from kind in SummonKind.All
        from level in Enumerable.Range(1, Math.Max(1, SummonLevelConfigTable.Ins.GetMaxLevel(kind.Type)))
        from fault in FaultsOf(kind, PairText.Parse(SummonLevelConfigTable.Ins.GetConfigByLevel(kind.Type, level)?.Weight))
        select $"tables/shop  summon {kind.Type}, level {level}: {fault}";

    private static IEnumerable<string> FaultsOf(SummonKind kind, List<(int Grade, int Weight)> weights)
    {
        var items = ItemConfigTable.Ins.Rows.Where(item => kind.Categories.Contains(item.ItemCategory));
        if (weights.Sum(it => it.Weight) != Certain) yield return "the chances are not 100% together";
        // The third pair must be grade 3; a weight of 0 needs no item.
        foreach ((int index, (int grade, int weight)) in weights.Index())
        {
            if (grade != index + 1) yield return $"grade {grade} is out of order";
            if (weight > 0 && !items.Any(item => item.Grade == grade)) yield return $"there is no item of grade {grade}";
        }
    }
}
