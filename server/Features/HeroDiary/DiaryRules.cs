using Kestrune.Data;
using Kestrune.Protocol;
using static Kestrune.Data.HeroDiaryQuestConfigTable;

namespace Kestrune.Server;

/// <summary>The hero diary of a player's first seven days: each opens its quests, whose claims add up to milestones.</summary>
internal sealed class DiaryRules : Feature
{
    private const int LeftoversMail = 11001;  // a row of MailConfig

    public DiaryRules(Rulebook rules) : base(rules)
    {
        Lists(Game.HeroDiaryInfo, Info);
        Offers(new QuestBoard(QuestSource.HeroDiary, Quests, Pay));
        On<C2SHeroDiaryReward>(Game.HeroDiaryReward, ClaimMilestone);
        OnNewDay(TurnPage);
    }

    private HeroDiaryQuestConfigTable Rows => Tables.Get<HeroDiaryQuestConfigTable>();
    private HeroDiaryProgressConfigTable Milestones => Tables.Get<HeroDiaryProgressConfigTable>();

    private int DayOf(HeroDiary diary) => Clock.Today - diary.FirstDay + 1;

    private S2CHeroDiaryInfo Info(Player player)
    {
        var diary = player.Get<HeroDiary>();
        return new()
        {
            Progress = diary.Progress,
            ReceiveTypeIds = { diary.Taken },
            Day = DayOf(diary),
            // Far in the past once it is over: the client's clock may be a moment behind.
            CloseTime = diary.IsOver ? 0 : Clock.StartOf(diary.FirstDay + Days),
        };
    }

    private IEnumerable<Quest> Quests(Player player)
    {
        var diary = player.Get<HeroDiary>();
        if (!player.IsOpen(ModuleId.SevenDays) || diary.IsOver) return [];
        int day = DayOf(diary);
        return Rows.Rows.Select(row =>
            new Quest(row.TypeId, row.CompleteId, row.CompleteCondition, row.CompleteValue) { IsHeldBack = row.DayCount > day });
    }

    private List<ShowItem> Pay(Player player, int questId)
    {
        var row = Rows.Find(questId)!;
        player.Get<HeroDiary>().Progress += row.progress;
        player.ResendAfterReply(Game.HeroDiaryInfo);
        return player.Give(row.Reward);
    }

    private S2CHeroDiaryReward ClaimMilestone(Player player, C2SHeroDiaryReward request)
    {
        player.Require(ModuleId.SevenDays);
        var diary = player.Get<HeroDiary>();
        Refusal.Unless(!diary.IsOver, Tip.Ended);
        var milestone = Milestones.Find(request.TypeId);
        Refusal.Unless(milestone != null && milestone.Progress <= diary.Progress, Tip.NotFulfilled);
        Refusal.Unless(diary.Taken.Add(milestone.TypeId), Tip.AlreadyTaken);
        player.ResendAfterReply(Game.HeroDiaryInfo);
        return new S2CHeroDiaryReward { Reward = { player.Give(milestone.Reward) } };
    }

    private void TurnPage(Player player)
    {
        var diary = player.Get<HeroDiary>();
        if (diary.IsOver) return;
        // Who left before its gate opened has not seen the event, and would come back to a dead one.
        if (diary.FirstDay == 0 || !player.IsOpen(ModuleId.SevenDays)) diary.FirstDay = Clock.Today;
        if (DayOf(diary) > Days) End(player, diary);
        player.Resend(Game.HeroDiaryInfo);
    }

    /// <summary>What was earned but not taken comes by mail, with the milestones that those quests would have reached.</summary>
    private void End(Player player, HeroDiary diary)
    {
        diary.IsOver = true;
        var log = player.Get<QuestLog>().Of(QuestSource.HeroDiary);
        var quests = Rows.Rows.Where(row => log.GetValueOrDefault(row.TypeId)?.State == QuestState.Claimable).ToList();
        log.Clear();
        diary.Progress += quests.Sum(row => row.progress);
        var milestones = Milestones.Rows.Where(row => row.Progress <= diary.Progress && !diary.Taken.Contains(row.TypeId)).ToList();
        diary.Taken.UnionWith(milestones.Select(row => row.TypeId));

        var rewards = milestones.Select(row => row.Reward).Reverse().Concat(quests.Select(row => row.Reward));
        MailRules.SendLeftovers(player, LeftoversMail, rewards);
    }
}
