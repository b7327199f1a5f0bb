using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Keeps a research running, always the earliest that it can pay, and never pays to hurry one.</summary>
internal sealed class ResearchHabit : Habit
{
    public override int? Module => ModuleId.Research;
    public override double Rest => 10;

    private static ResearchMgr Mgr => ResearchMgr.Ins;
    private static IEnumerable<ResearchRescConfig> Nodes => ResearchRescConfigTable.Ins.Rows;

    public override bool Act(CampaignBot bot)
    {
        if (Mgr.Researching is { } running)
        {
            if (running.ResearchEndTime > TimeUtil.ServerTime) return false;
            Mgr.ReqAccelerate(running.ResearchNodeId, ResearchSpeedUp.TimeIsUp);
            return true;
        }
        if (Nodes.FirstOrDefault(Mgr.CheckItemCanUpgrade) is not { } node) return false;
        Mgr.ReqUpgrade(node.TypeId);
        return true;
    }

    public override string? Report() => Nodes.Sum(node => Mgr.GetLevel(node.TypeId)) is > 0 and int levels ? $"{levels} levels" : null;
}
