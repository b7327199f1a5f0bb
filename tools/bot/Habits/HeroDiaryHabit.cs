/*
 * Sends at most one claim per call of Act, quests before milestones, and keeps the list of unmet
 * quests that the report and the promise read.
 */
using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Takes the quests and milestones of the seven-day event.</summary>
internal sealed class HeroDiaryHabit : Habit
{
    /// <summary>
    /// Starts with every quest of the table, so an event never acted on counts as wholly unmet.
    /// </summary>
    private List<int> _unmet = [.. HeroDiaryQuestConfigTable.Ins.Rows.Select(quest => quest.TypeId)];

    public override int? Module => ModuleId.SevenDays;

    public override int Order => -100;

    public override bool Act(CampaignBot bot)
    {
        HeroDiaryMgr diary = HeroDiaryMgr.Ins;
        if (TimeUtil.ServerTime >= diary.DiaryInfo.CloseTime) return false;
        // Refreshed only before CloseTime, so once the event is over the last list seen stands.
        _unmet = [.. QuestMgr.Ins.heroDiaryQuestDic.Values
            .Where(quest => quest.State < QuestState.Claimable).Select(quest => quest.Id)];
        if (QuestMgr.Ins.heroFnishCount > 0)
            QuestMgr.Ins.ReqQuestReward(QuestSource.HeroDiary, QuestSource.AllQuests);
        else if (HeroDiaryProgressConfigTable.Ins.Rows.FirstOrDefault(diary.CanClaim) is { } milestone)
            diary.ReqProgressReward(milestone.TypeId);
        else
            return false;
        return true;
    }

    public override string Report() => $"{_unmet.Count} quests unmet";

    public override Promise AfterMonth() =>
        new("every quest of the seven-day event is met in time", _unmet.Select(id => $"quest {id}"));
}
