using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>How far the player has climbed one talent tree.</summary>
public sealed class TalentProgress(bool isCommon)
{
    /// <summary>The level of each node that the server has named.</summary>
    private readonly Dictionary<int, int> Items = [];

    public bool IsCommon => isCommon;
    public TalentKind Kind => TalentKind.Of(ConfigTables.Client, isCommon);
    public TalentTree Tree => TalentTree.Of(ConfigTables.Client, isCommon);

    /// <summary>What the tree grants, by attribute id.</summary>
    public DictionaryEx<int, long> Attrs { get; } = new(0);

    /// <summary>The nodes that can take a level now.</summary>
    public List<int> Frontier { get; private set; } = [];

    internal IEnumerable<int> Nodes => Items.Keys;

    public int GetNodeLevel(int node) => Items.GetValueOrDefault(node);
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
        foreach (TalentInfo node in nodes) Items[node.TalentNodeId] = node.Level;
        Attrs.Refill(attributes);
        CalCurrent(Tree.LeafNodeIds);
    }

    /// <param name="totals">New totals, of the attributes that changed at least.</param>
    internal void Raise(int node, int level, AttrSet? totals)
    {
        Items[node] = level;
        AttrUtil.ParseToMap(totals, Attrs);
        CalCurrent(Frontier);
    }

    internal void Clear()
    {
        Items.Clear();
        Attrs.Clear();
        Frontier = [];
    }

    private bool IsLearned(int node) => GetNodeLevel(node) > 0;
    private bool IsMastered(int node) => Items.TryGetValue(node, out int level) && level >= Tree.GetNodeMaxLevel(node);

    /// <summary>Climbs through mastered nodes to the frontier. One that the server has named is open whatever its fathers are.</summary>
    private void CalCurrent(List<int> start)
    {
        HashSet<int> visited = [];
        Frontier = [.. start.SelectMany(SelectCurrentNode)];

        IEnumerable<int> SelectCurrentNode(int node) =>
            !visited.Add(node) ? []
            : IsMastered(node) ? Tree.GetParentNodeIds(node).SelectMany(SelectCurrentNode)
            : Items.ContainsKey(node) || Tree.GetChildrenNodeIds(node).All(IsMastered) ? [node]
            : [];
    }
}
