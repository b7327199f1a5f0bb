using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Keeps a research running, always the earliest that it can pay, and hurries it by adverts or before he leaves.</summary>
internal sealed class ResearchHabit : Habit
{
    private const int WorthAnAdvert = 10 * 60, MostDiamonds = 200;

    public override int? Module => ModuleId.Research;
    public override double Rest => 10;

    private static ResearchMgr Mgr => ResearchMgr.Ins;
    private static IEnumerable<ResearchRescConfig> Nodes => ResearchRescConfigTable.Ins.Rows;

    public override bool Act(CampaignBot bot)
    {
        if (Mgr.Researching is { } running)
        {
            double left = running.ResearchEndTime - TimeUtil.ServerTime;
            if (left > WorthAnAdvert)
                return bot.Adverts.Watch(ResearchMgr.AD_ID, () => Mgr.ReqAccelerate(running.ResearchNodeId, ResearchSpeedUp.Advert));
            if (left > 0) return false;
            Mgr.ReqAccelerate(running.ResearchNodeId, ResearchSpeedUp.TimeIsUp);
            return true;
        }
        if (Nodes.FirstOrDefault(Mgr.CheckItemCanUpgrade) is not { } node) return false;
        Mgr.ReqUpgrade(node.TypeId);
        return true;
    }

    /// <summary>One that is nearly done is worth some diamonds, so that the next can run while he is away.</summary>
    public override void BeforeLeaving(CampaignBot bot)
    {
        if (Mgr.Researching is not { } running || !Mgr.CheckNodeListCanUpgrade()) return;
        long price = ResearchConfigTable.Ins.FinishPrice(running.ResearchEndTime - TimeUtil.ServerTime);
        if (price is <= 0 or > MostDiamonds || !PlayerMgr.Ins.EnoughDiamond(price)) return;
        Mgr.ReqAccelerate(running.ResearchNodeId, ResearchSpeedUp.Diamonds);
        bot.Game.AwaitAnswers();
        Act(bot);
    }

    public override string? Report() => Nodes.Sum(node => Mgr.GetLevel(node.TypeId)) is > 0 and int levels ? $"{levels} levels" : null;
}
