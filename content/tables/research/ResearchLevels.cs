using Kestrune.Data;
using Kestrune.Pack;

namespace Kestrune.Tables;

/// <summary>The levels of the research tree. All levels of a node cost the same; the later the node, the more.</summary>
internal static class ResearchLevels
{
    private const int Nodes = 33, Levels = 5;

    /// <summary>Every third node helps in the pit; the others give attack and health in turn.</summary>
    private static readonly (int Attribute, int ALevel)[] _pitNodes =
    [
        (AttrId.OreAddPercent, 400), (AttrId.HoeAddSpPercent, 400), (AttrId.HoeMaxAdd, 2), (AttrId.HoeAddSpPercent, 500),
        (AttrId.OreAddPercent, 600), (AttrId.HoeAddSpPercent, 600), (AttrId.HoeMaxAdd, 4), (AttrId.OreAddPercent, 1000),
        (AttrId.HoeAddSpPercent, 800), (AttrId.HoeMaxAdd, 6), (AttrId.OreAddPercent, 1500),
    ];

    [Ladder]
    public static IEnumerable<ResearchConfig> All() =>
        from node in Enumerable.Range(1, Nodes)
        from level in Enumerable.Range(1, Levels)
        let gain = Gain(node)
        select new ResearchConfig
        {
            TypeId = node * 100 + level,
            NodeId = node,
            Level = level,
            MaxLevel = Levels,
            AttributeId = gain.Attribute,
            Value = gain.ALevel * level,
            timeCost = node * node * 60,
            levelCost = $"{100 * node * (20 + node * 2 / 3)}",
        };

    private static (int Attribute, int ALevel) Gain(int node) => (node % 3) switch
    {
        1 => (AttrId.AtkPercent, 400 * node),
        2 => (AttrId.HpPercent, 400 * node),
        _ => _pitNodes[node / 3 - 1],
    };
}
