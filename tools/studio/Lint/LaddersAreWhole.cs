/*
 * Walks three kinds of level tables and reports each gap as a line of text. It reads the loaded
 * tables through their Ins, so they must be parsed before Faults is called.
 */
namespace Kestrune.Studio;

/// <summary>Research nodes, collection sets and blessings have a row for every level that can be reached.</summary>
internal sealed class LaddersAreWhole : Check
{
    public override IEnumerable<string> Faults(Content content) => [.. Research(), .. Sets(), .. Blessings()];

    /// <summary>
    /// A missing row yields null, so one comparison catches both a gap and a row of another
    /// attribute.
    /// </summary>
    private static IEnumerable<string> Research() =>
        from node in ResearchRescConfigTable.Ins.Rows
        from level in Enumerable.Range(1, node.MaxLevel)
        where ResearchConfigTable.Ins.GetLevelConfig(node.TypeId, level)?.AttributeId != node.AttributeId
        select $"ResearchRescConfig {node.TypeId}  has no level {level} of its attribute";

    /// <summary>
    /// Level 1 is asked for even when the highest level is 0.
    /// </summary>
    private static IEnumerable<string> Sets() =>
        from set in CollectionListConfigTable.Ins.Rows
        from level in Enumerable.Range(1, Math.Max(1, CollectionLevelConfigTable.Ins.GetMaxLevel(set.TypeId)))
        where CollectionLevelConfigTable.Ins.GetLevelConfig(set.TypeId, level) == null
        select $"CollectionListConfig {set.TypeId}  has no level {level}";

    /// <summary>
    /// A level's key is the one before it plus 1, and exp above 0 means that another follows:
    /// blessing 100 needs 101, and 101 with exp needs 102.
    /// </summary>
    private static IEnumerable<string> Blessings() =>
        from key in BlessingListConfigTable.Ins.Rows.Select(blessing => blessing.TypeId)
            .Concat(BlessingLevelConfigTable.Ins.Rows.Where(level => level.exp > 0).Select(level => level.TypeId))
        where !BlessingLevelConfigTable.Ins.ContainKey(key + 1)
        select $"BlessingLevelConfig {key + 1}  can be reached and is missing";
}
