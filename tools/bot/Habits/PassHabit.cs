using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Takes the tasks and the free track of the battle pass.</summary>
internal sealed class PassHabit : Habit
{
    public override int? Module => ModuleId.Pass;

    public override int Order => -100;

    public override bool Act(CampaignBot bot)
    {
        PassportMgr pass = PassportMgr.Ins;
        if (QuestMgr.Ins.PassportQuestDic.Values.FirstOrDefault(pass.CanClaim) is { } task)
            QuestMgr.Ins.ReqQuestReward(QuestSource.Pass, task.Id);
        else if (pass.PassportRewardDic.FirstOrDefault(entry => pass.CanClaim(entry.Value)) is { Value: not null } reward)
            pass.RequestRewarded(reward.Key);
        else if (pass.IsBoxDue)
            pass.RequestBattlePassBoxReward(UIRoot.Instance.Transform);
        else
            return false;
        return true;
    }

    public override string Report() => $"pass level {PassportMgr.Ins.PassportLevel}";
}
