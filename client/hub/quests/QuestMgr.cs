/*
 * Holds the client's copy of the quests, sorted by source, and turns server messages into events
 * for the views. Requests only send; the state changes when a reply or an update is handled. A
 * whole list goes through MergeList and a single quest through MergeUpdate, and both store before
 * they raise events, because listeners read the new state back from the properties here. Rewards
 * are passed on without being stored.
 */
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>All quests, whoever shows them. What it holds is replaced by newer messages, never patched.</summary>
public sealed class QuestMgr : BaseMgr<QuestMgr>
{
    public const int DAILY_QUEST_AD_ID = AdvertId.DailyQuest;

    /// <summary>
    /// Each merge also brings the claimable count up to date, so changes must go through
    /// CountedQuests. The dictionaries below are therefore handed out read-only.
    /// </summary>
    private readonly CountedQuests _daily = new(), _heroDiary = new();

    /// <summary>None until the first has come.</summary>
    public QuestDto? mainQuest { get; private set; }

    public IReadOnlyDictionary<int, QuestDto> dailyQuestDic => _daily.ById;
    public IReadOnlyDictionary<int, QuestDto> heroDiaryQuestDic => _heroDiary.ById;
    public Dictionary<int, QuestDto> PassportQuestDic { get; } = [];

    /// <summary>Daily quests and those of the hero diary whose rewards wait.</summary>
    public int dailyFinishCount => _daily.Claimable;
    public int heroFnishCount => _heroDiary.Claimable;

    /// <summary>The star mine's task; its state is 0 until one has come.</summary>
    public int StarMineQuestId { get; private set; } = 1;
    public int StarMineQuestState { get; private set; }

    /// <summary>When the daily quests begin anew, by the server's clock.</summary>
    public int RefreshTimeHour { get; private set; }
    public int RefreshTimeMin { get; private set; }

    /// <summary>
    /// ResetData leaves these two alone, as they come from the config table and not from a message.
    /// </summary>
    public override void InitData() => (RefreshTimeHour, RefreshTimeMin) = InitConfigTable.Ins.DailyReset;

    public override void AddEvent()
    {
        Handle(Game.QuestModuleList, QuestTypeListUpdate);
        Handle(Game.QuestInstanceUpdate, QuestInstanceUpdate);
        Handle(Game.QuestModuleReward, ShowReward);
    }

    /// <summary>The main quest stays until the next login brings another.</summary>
    public override void ResetData()
    {
        _daily.Clear();
        _heroDiary.Clear();
        PassportQuestDic.Clear();
        (StarMineQuestId, StarMineQuestState) = (1, 0);
    }

    public int GetMainQuestId() => mainQuest?.Id ?? 0;
    /// <summary>
    /// Without a main quest the answers are id 0 and state Running, so a caller that must tell
    /// "none" apart has to look at the id.
    /// </summary>
    public int GetMainQuestState() => mainQuest?.State ?? QuestState.Running;

    /// <summary>
    /// The braces add questType to the request's list of sources, and the reply comes under the
    /// same message id, to QuestTypeListUpdate.
    /// </summary>
    public void ReqQuestList(int questType) => NetUtil.Send(Game.QuestModuleList, new C2SQuestTypeInfo { SourceType = { questType } });

    public void ReqQuestReward(int questType, int questId)
    {
        var request = new C2SQuestReward { SourceType = questType, QuestId = questId };
        NetUtil.Send(Game.QuestModuleReward, request);
        MessageLog.Write(nameof(QuestMgr), request);
    }

    // ---- Replies

    private void QuestTypeListUpdate(ByteBuf buffer)
    {
        foreach (QuestTypeDto list in NetUtil.Deserialize<S2CQuestTypeInfo>(buffer).QuestTypeDtos)
            MergeList(list.SourceType, list.QuestDtos);
    }

    private void MergeList(int source, IList<QuestDto> quests)
    {
        switch (source)
        {
            // An empty list matches no case, so the quest held so far stays and no event is
            // raised.
            case QuestSource.Main when quests.Count > 0:
                // Only the first quest counts. The unlock checks belong to UpdateMainQuest and are
                // not run for a list.
                mainQuest = quests[0];
                Announce(EventID.MainQuestUpdate);
                break;
            case QuestSource.Daily:
                _daily.MergeList(quests);
                Announce(EventID.DailyQuestListUpdate, EventID.DailyRedPointUpdate);
                break;
            case QuestSource.HeroDiary:
                _heroDiary.MergeList(quests);
                Announce(EventID.HeroDiaryRedPointUpdate, EventID.HeroDiaryQuestListUpdate);
                break;
            case QuestSource.StarMine:
                // The order within the list does not matter: the highest id wins.
                foreach (QuestDto quest in quests) KeepNewerStarMineQuest(quest);
                Announce(EventID.STARMINE_TASK_UPDATE);
                break;
            case QuestSource.Pass:
                // Unlike the daily and hero diary lists, this one replaces what was there, so
                // quests it no longer names are gone.
                PassportQuestDic.Clear();
                foreach (QuestDto quest in quests) PassportQuestDic[quest.Id] = quest;
                Announce(EventID.BattlePassTaskListUpdate, EventID.BattlePassRedPoint);
                break;
        }
    }

    private void QuestInstanceUpdate(ByteBuf buffer)
    {
        foreach (QuestDto quest in NetUtil.Deserialize<S2CQuestUpdate>(buffer).QuestDtos) MergeUpdate(quest);
    }

    private void MergeUpdate(QuestDto quest)
    {
        switch (quest.SourceType)
        {
            case QuestSource.Main:
                UpdateMainQuest(quest);
                break;
            case QuestSource.Daily:
                _daily.MergeUpdate(quest);
                // Carries the quest itself, so that a view can refresh one row instead of the
                // whole list. It goes out after the merge, when the count behind the red point is
                // already right.
                EventDispatcher.TriggerEvent(EventID.OneDailyQuestUpdate, quest);
                Announce(EventID.DailyRedPointUpdate);
                break;
            case QuestSource.HeroDiary:
                _heroDiary.MergeUpdate(quest);
                Announce(EventID.HeroDiaryRedPointUpdate, EventID.HeroDiaryQuestListUpdate);
                break;
            case QuestSource.StarMine:
                KeepNewerStarMineQuest(quest);
                Announce(EventID.STARMINE_TASK_UPDATE);
                break;
            case QuestSource.Pass:
                PassportQuestDic[quest.Id] = quest;
                EventDispatcher.TriggerEvent(EventID.BattlePassTaskUpdate, quest.Id);
                Announce(EventID.BattlePassRedPoint);
                break;
        }
    }

    private void UpdateMainQuest(QuestDto quest)
    {
        // Kept before the overwrite, since the checks below compare the two.
        QuestDto? old = mainQuest;
        mainQuest = quest;
        Announce(EventID.MainQuestUpdate);
        // The first quest is announced like any other, but with nothing to compare it to, it sets
        // off no unlock check.
        if (old == null) return;
        // Another id means a quest was received; the same id going from Running or below to
        // Claimable means one was finished. A repeated Claimable message for the same quest
        // triggers neither.
        if (old.Id != quest.Id)
            EventDispatcher.TriggerEvent(EventID.MODULE_CHECK_UNLOCK, (int)ConditionTypes.HasQuest);
        else if (old.State <= QuestState.Running && quest.State == QuestState.Claimable)
            EventDispatcher.TriggerEvent(EventID.MODULE_CHECK_UNLOCK, (int)ConditionTypes.FinishQuest);
    }

    private void KeepNewerStarMineQuest(QuestDto quest)
    {
        // With quest 5 held, a message for 4 is ignored, one for 5 renews the state and one for 6
        // takes its place. The id starts at 1, so the first task with that id or a higher one is
        // accepted.
        if (quest.Id >= StarMineQuestId) (StarMineQuestId, StarMineQuestState) = (quest.Id, quest.State);
    }

    /// <summary>The quest's new state comes in an update of its own.</summary>
    private static void ShowReward(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CQuestReward>(buffer);
        // Without rewards there is nothing to fly, so listeners hear nothing.
        if (reply.Rewards.Count == 0) return;
        LogUtil.Debug($"<color=lime>得到了奖励！任务类型：{reply.SourceType} 任务ID：{reply.QuestId} 任务奖励种类个数：{reply.Rewards.Count}</color>");
        // ToList gives the List<ShowItem> that the listeners of this event declare as their third
        // argument.
        EventDispatcher.TriggerEvent(EventID.QuestRewardUpdate, reply.SourceType, reply.QuestId, reply.Rewards.ToList());
    }

    /// <summary>
    /// Raises events without arguments, one after another in the order given.
    /// </summary>
    private static void Announce(params ReadOnlySpan<int> events)
    {
        foreach (int id in events) EventDispatcher.TriggerEvent(id);
    }
}
