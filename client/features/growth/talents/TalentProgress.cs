using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>How far the player has climbed one talent tree.</summary>
public sealed class TalentProgress(bool isCommon)
{
    private readonly Dictionary<int, int> _levels = [];

    public bool IsCommon => isCommon;
    public TalentKind Kind => TalentKind.Of(ConfigTables.Client, isCommon);
    public TalentTree Tree => TalentTree.Of(ConfigTables.Client, isCommon);

    /// <summary>What the tree grants, by attribute id.</summary>
    public DictionaryEx<int, long> Attrs { get; } = new(0);

    /// <summary>The nodes that can take a level now.</summary>
    public List<int> Frontier { get; private set; } = [];

    internal IEnumerable<PackedSkill> Skills => _levels.Keys.Select(SkillOf);

    public int GetNodeLevel(int node) => _levels.GetValueOrDefault(node);
    public int GetCost(int node) => Tree.GetLevelCost(node, GetNodeLevel(node));
    public bool CanPay(int node) => ItemMgr.Ins.GetCount(Kind.Currency) >= GetCost(node);
    public bool HasReddot() => ItemMgr.Ins.GetCount(Kind.Currency) > 0 && Frontier.Exists(CanPay);

    public TalentState GetNodeState(int node) =>
        IsMastered(node) ? TalentState.Mastered
        : GetNodeLevel(node) > 0 ? TalentState.Learning
        : Frontier.Contains(node) ? TalentState.Open
        : TalentState.Locked;

    /// <summary>The learned node nearest to the frontier, as long as no reset node stands between; 0 for none.</summary>
    public int GetResetNode() => FindNotResetNode(Frontier);

    private int FindNotResetNode(List<int> nodes)
    {
        if (nodes.Count == 0) return 0;
        foreach (int node in nodes.Where(IsLearned))
        {
            int target = Tree.IsResetNode(node) ? Tree.GetParentNodeIds(node).FirstOrDefault(IsLearned) : node;
            if (target != 0) return target;
        }
        return FindNotResetNode([.. nodes.Where(node => !IsLearned(node)).SelectMany(Tree.GetChildrenNodeIds).Distinct()]);
    }

    internal PackedSkill SkillOf(int node) => new(Tree.GetNodeSkill(node, GetNodeLevel(node)));

    /// <summary>Nodes that the list leaves out stay as they are.</summary>
    internal void Merge(IEnumerable<TalentInfo> nodes, AttrSet? attributes)
    {
        foreach (TalentInfo node in nodes) _levels[node.TalentNodeId] = node.Level;
        Attrs.Refill(attributes);
        Frontier = FrontierFrom(Tree.LeafNodeIds);
    }

    /// <param name="totals">New totals, of the attributes that changed at least.</param>
    internal void Raise(int node, int level, AttrSet? totals)
    {
        _levels[node] = level;
        AttrUtil.ParseToMap(totals, Attrs);
        Frontier = FrontierFrom(Frontier);
    }

    internal void Clear()
    {
        _levels.Clear();
        Attrs.Clear();
        Frontier = [];
    }

    private bool IsLearned(int node) => GetNodeLevel(node) > 0;
    private bool IsMastered(int node) => _levels.TryGetValue(node, out int level) && level >= Tree.GetNodeMaxLevel(node);

    /// <summary>Climbs through mastered nodes. One that the server has named is open whatever its fathers are.</summary>
    private List<int> FrontierFrom(List<int> start)
    {
        HashSet<int> visited = [];
        return [.. start.SelectMany(SelectCurrentNode)];

        IEnumerable<int> SelectCurrentNode(int node) =>
            !visited.Add(node) ? []
            : IsMastered(node) ? Tree.GetParentNodeIds(node).SelectMany(SelectCurrentNode)
            : _levels.ContainsKey(node) || Tree.GetChildrenNodeIds(node).All(IsMastered) ? [node]
            : [];
    }
}
