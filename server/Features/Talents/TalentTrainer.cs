using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>The rules of one talent tree.</summary>
internal sealed class TalentTrainer(ConfigTables tables, bool isCommon)
{
    private readonly TalentKind _kind = TalentKind.Of(tables, isCommon);

    private TalentTree Tree => _kind.Tree;

    public IEnumerable<TalentInfo> Learned(Player player) => Levels(player).Select(node => Info(node.Key, node.Value));

    public long LevelsInAll(Player player) => Levels(player).Values.Sum();

    /// <summary>A level's row has all that its node grants, not what the level adds.</summary>
    public AttrSet Attributes(Player player) => AttrSet.Sum(
        from node in Levels(player)
        let row = Tree.GetLevel(node.Key, Math.Min(node.Value, Tree.GetNodeMaxLevel(node.Key)))
        where row is { AttrId: > 0 }
        select (row.AttrId, row.Value));

    public TalentInfo LevelUp(Player player, int node)
    {
        player.Require(_kind.Module);
        var levels = Levels(player);
        int level = levels.GetValueOrDefault(node);
        Refusal.Unless(level < Tree.GetNodeMaxLevel(node), Tip.HighestLevel);
        Refusal.Unless(Tree.GetChildrenNodeIds(node).All(IsMastered), Tip.Locked);

        player.Pay(_kind.Currency, Tree.GetLevelCost(node, level));
        levels[node] = level + 1;
        return Info(node, level + 1);

        bool IsMastered(int father) => levels.GetValueOrDefault(father) >= Tree.GetNodeMaxLevel(father);
    }

    /// <summary>Unlearns the node and all that grew from it, and gives every point back.</summary>
    public (List<TalentInfo> Nodes, List<ShowItem> Refund) Reset(Player player, int target)
    {
        player.Require(_kind.Module);
        Refusal.Unless(Levels(player).ContainsKey(target));
        player.Pay(ItemId.Diamond, _kind.ResetDiamonds);
        var refund = player.Give(_kind.Currency, Unlearn(Levels(player), target));

        // With the target at level 0, since the client reads an empty list as a refusal.
        return ([.. Learned(player), Info(target, 0)], refund);
    }

    /// <summary>Answers with the points that had gone into them.</summary>
    private int Unlearn(Dictionary<int, int> levels, int node)
    {
        if (!levels.Remove(node, out int reached)) return 0;
        Refusal.Unless(!Tree.IsResetNode(node));
        return Enumerable.Range(0, reached).Sum(level => Tree.GetLevelCost(node, level))
            + Tree.GetParentNodeIds(node).Sum(dependant => Unlearn(levels, dependant));
    }

    private Dictionary<int, int> Levels(Player player) => player.Get<Talents>().Of(isCommon);

    private static TalentInfo Info(int node, int level) =>
        new() { TalentNodeId = node, Level = level, ConfigId = LevelKey.Of(node, level) };
}
