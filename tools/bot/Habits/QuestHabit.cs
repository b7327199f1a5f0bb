using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Takes the rewards of the main quest and of the daily quests that need no advert.</summary>
internal sealed class QuestHabit : Habit
{
    // What they pay is spent by the others.
    public override int Order => -100;

    public override bool Act(CampaignBot bot)
    {
        QuestMgr quests = QuestMgr.Ins;
        var waiting = quests.dailyQuestDic.Values
            .Where(quest => DaliyQuestConfigTable.Ins.GetConfigItemById(quest.Id)!.QuestType == 0)
            .Prepend(quests.mainQuest)
            .FirstOrDefault(quest => quest?.State == QuestState.Claimable);
        if (waiting != null) quests.ReqQuestReward(waiting.SourceType, waiting.Id);
        return waiting != null;
    }

    public override string Report() => $"main quest {QuestMgr.Ins.GetMainQuestId()}";
}
