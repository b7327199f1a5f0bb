/*
 * Claims one thing per call, tasks before track rewards before the box, and remembers the best
 * level for the promise.
 */
using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Takes the tasks and the free track of the battle pass.</summary>
internal sealed class PassHabit : Habit
{
    private int _bestLevel;

    public override int? Module => ModuleId.Pass;

    public override int Order => -100;

    public override bool Act(CampaignBot bot)
    {
        PassportMgr pass = PassportMgr.Ins;
        // The maximum is kept, so a later fall of PassportLevel does not lower what the promise is
        // judged by.
        _bestLevel = Math.Max(_bestLevel, pass.PassportLevel);
        // When no track reward can be claimed, FirstOrDefault gives a pair with a null Value,
        // which the pattern below rejects.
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

    public override string Report() => $"level {PassportMgr.Ins.PassportLevel}";

    public override Promise AfterMonth() => new("the pass's top is reached in its first season",
        _bestLevel == BattlePassLevelConfigTable.Ins.Rows[^1].Level, $"level {_bestLevel}");
}
