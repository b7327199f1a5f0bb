/*
 * Asks for one talent level or one reset a turn: the common tree goes before the promotion tree,
 * and resets are considered only when neither shows a red dot. Act counts the levels for Report,
 * while a reset ends the turn without counting as one.
 */
using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Spends every point on the cheapest node that is open. In his second week he tries each tree's reset, once.</summary>
internal sealed class TalentHabit : Habit
{
    private const double ResetsAfter = 7 * Month.DaySeconds;

    private readonly HashSet<int> _resetModules = [];
    private int _levels;

    public override int? Module => ModuleId.Talents;

    private static TalentMgr Mgr => TalentMgr.Ins;

    public override bool Act(CampaignBot bot)
    {
        if (Mgr.HasCommonReddot()) Mgr.ReqCommonLevelUp(Cheapest(Mgr.Common));
        else if (Mgr.HasPromotReddot()) Mgr.ReqPromotLevelUp(Cheapest(Mgr.Promot));
        else if (bot.Diary.Seconds < ResetsAfter) return false;
        else return Reset(Mgr.Common, Mgr.ReqCommonReset) || Reset(Mgr.Promot, Mgr.ReqPromotReset);
        _levels++;
        return true;
    }

    public override string? Report() => _levels == 0 ? null : $"{_levels} levels learned";

    private static int Cheapest(TalentProgress tree) => tree.Frontier.MinBy(tree.GetCost);

    private bool Reset(TalentProgress tree, Action<int> request)
    {
        // This comes before the tree is marked as tried, so a missing node or too few diamonds
        // leaves the one try for a later turn.
        if (tree.GetResetNode() is not (> 0 and int node) || !PlayerMgr.Ins.EnoughDiamond(tree.Kind.ResetDiamonds)) return false;
        if (!_resetModules.Add(tree.Kind.Module)) return false;
        request(node);
        return true;
    }
}
