namespace Kestrune.Data;

/// <summary>
/// One of the two trees of talents. A node can be learned once all its fathers are at their top level. The lookups see the tree
/// hanging from its crown: a node's "children" are its fathers, its "parents" those that depend on it, and the "leaves" its roots.
/// </summary>
public sealed class TalentTree
{
    public const int MostInALayer = 3;

    private readonly Dictionary<int, TalentLevel> _levels = [];
    private readonly Dictionary<int, int> NodeMaxLevel = [];
    private readonly DictionaryEx<int, List<int>> ParentToChildren = new(_ => []), ChildToParent = new(_ => []);

    /// <summary>The roots, in the order of the table.</summary>
    public List<int> LeafNodeIds { get; } = [];

    /// <summary>From the roots upwards. A node stands one layer above its first father.</summary>
    public List<List<int>> Layers => field ??= FindLayers();

    public static TalentTree Of(ConfigTables tables, bool isCommon) =>
        isCommon ? tables.Get<CommonTalentConfigTable>().Tree : tables.Get<PromotionTalentConfigTable>().Tree;

    public void Add(TalentLevel level)
    {
        int node = LevelKey.IdOf(level.Key);
        _levels[level.Key] = level;
        NodeMaxLevel.TryAdd(node, level.MaxLevel);
        if (level.Fathers is null or "0")
        {
            AddOnce(LeafNodeIds, node);
            return;
        }
        foreach (int father in level.Fathers.Split('_').Select(int.Parse))
        {
            AddOnce(ParentToChildren[node], father);
            AddOnce(ChildToParent[father], node);
        }
    }

    /// <summary>Its fathers.</summary>
    public IReadOnlyList<int> GetChildrenNodeIds(int node) => ParentToChildren.TryGetValue(node, out var fathers) ? fathers : [];

    /// <summary>Its dependants.</summary>
    public IReadOnlyList<int> GetParentNodeIds(int node) => ChildToParent.TryGetValue(node, out var dependants) ? dependants : [];

    /// <summary>How many layers there are.</summary>
    public int GetTotalCeng() => Layers.Count;

    public TalentLevel? GetLevel(int node, int level) => _levels.GetValueOrDefault(LevelKey.Of(node, level));
    public int GetNodeMaxLevel(int node) => NodeMaxLevel.GetValueOrDefault(node);
    public int GetNodeAttrId(int node, int level) => GetLevel(node, level)?.AttrId ?? 0;
    public int GetNodeAttrValue(int node, int level) => GetLevel(node, level)?.Value ?? 0;
    public int GetNodeSkill(int node, int level) => GetLevel(node, level)?.Skill ?? 0;
    public int GetNodeSkillParam0(int node, int level) => GetLevel(node, level)?.SkillParam0 ?? 0;
    public int GetNodeSkillParam1(int node, int level) => GetLevel(node, level)?.SkillParam1 ?? 0;
    public string GetIcon(int node) => GetLevel(node, 1)?.Icon ?? "";

    /// <summary>A reset never takes back such a node, nor anything below it.</summary>
    public bool IsResetNode(int node) => GetLevel(node, 1)?.StopsReset ?? false;

    /// <summary>What the step from this level to the next costs. The first row serves level 0, too.</summary>
    public int GetLevelCost(int node, int level) => GetLevel(node, Math.Max(level, 1))?.Cost ?? 0;

    /// <summary>Why a tree of these rows could not be drawn or climbed.</summary>
    public static string? FindFault(IEnumerable<TalentLevel> levels)
    {
        var tree = new TalentTree();
        foreach (TalentLevel level in levels)
        {
            bool isReadable = level.Fathers?.Split('_').All(father => int.TryParse(father, out _)) == true;
            if (!isReadable) return $"{level.Key} names no fathers";
            tree.Add(level);
        }
        if (tree.LeafNodeIds.Count == 0) return "the tree has no root";

        HashSet<int> below = [];
        foreach (List<int> layer in tree.Layers)
        {
            if (layer.Count > MostInALayer) return $"nodes {string.Join(", ", layer)} are too many for one layer";
            foreach (int node in layer)
                if (!tree.GetChildrenNodeIds(node).All(below.Contains)) return $"node {node} has a father in no earlier layer";
            below.UnionWith(layer);
        }
        return tree.NodeMaxLevel.Keys.Except(below).ToList() is [var loose, ..] ? $"no root leads to node {loose}" : null;
    }

    private List<List<int>> FindLayers()
    {
        List<List<int>> layers = [];
        HashSet<int> placed = [.. LeafNodeIds];
        for (var layer = LeafNodeIds; layer.Count > 0; layer = [.. layer.SelectMany(GetParentNodeIds).Where(placed.Add)])
            layers.Add(layer);
        return layers;
    }

    private static void AddOnce(List<int> nodes, int node)
    {
        if (!nodes.Contains(node)) nodes.Add(node);
    }
}
