using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Spends every point on the cheapest node that is open.</summary>
internal sealed class TalentHabit : Habit
{
    private int _levels;

    public override int? Module => ModuleId.Talents;

    private static TalentMgr Mgr => TalentMgr.Ins;

    public override bool Act(CampaignBot bot)
    {
        if (Mgr.HasCommonReddot()) Mgr.ReqCommonLevelUp(Cheapest(Mgr.Common));
        else if (Mgr.HasPromotReddot()) Mgr.ReqPromotLevelUp(Cheapest(Mgr.Promot));
        else return false;
        _levels++;
        return true;
    }

    private static int Cheapest(TalentProgress tree) => tree.Frontier.MinBy(tree.GetCost);

    public override string? Report() => _levels == 0 ? null : $"{_levels} levels";
}
