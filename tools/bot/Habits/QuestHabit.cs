/*
 * Claims one quest per call, from the main quest and the daily ones together, and leaves those
 * that need an advert for last.
 */
using Kestrune.Client;
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Bot;

/// <summary>Takes the rewards of the main quest and of the daily quests.</summary>
internal sealed class QuestHabit : Habit
{
    // What they pay is spent by the others.
    public override int Order => -100;

    public override bool Act(CampaignBot bot)
    {
        QuestMgr quests = QuestMgr.Ins;
        // OfType drops a missing main quest. MinBy puts false before true and keeps the first of
        // equals, so the prepended main quest goes before daily ones without an advert.
        var waiting = quests.dailyQuestDic.Values.Prepend(quests.mainQuest).OfType<QuestDto>()
            .Where(quest => quest.State == QuestState.Claimable)
            .MinBy(NeedsAdvert);
        if (waiting == null) return false;
        if (NeedsAdvert(waiting)) return bot.Adverts.Watch(QuestMgr.DAILY_QUEST_AD_ID, Claim);
        Claim();
        return true;

        void Claim() => quests.ReqQuestReward(waiting.SourceType, waiting.Id);
    }

    public override string Report() => $"main quest {QuestMgr.Ins.GetMainQuestId()} of {MainQuestConfigTable.Ins.Rows.Count}"
        + (QuestMgr.Ins.mainQuest is { State: QuestState.Running or QuestState.Claimable } ? "" : ", done");

    /// <summary>
    /// The source is tested first, so the daily table is not searched for another quest's id.
    /// </summary>
    private static bool NeedsAdvert(QuestDto quest) =>
        quest.SourceType == QuestSource.Daily && DaliyQuestConfigTable.Ins.GetConfigItemById(quest.Id)!.QuestType != 0;
}
