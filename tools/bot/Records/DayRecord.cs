using Kestrune.Client;
using Kestrune.Data;
using Kestrune.GamePlay;

namespace Kestrune.Bot;

/// <summary>Where the player stands at the end of a day.</summary>
public sealed class DayRecord(int number, CampaignBot bot, double[] factors, Visit[] visits)
{
    public int Number => number;
    public int Stage { get; } = Diary.Stage;
    public int Quest { get; } = QuestMgr.Ins.GetMainQuestId();
    public double Power { get; } = (double)Diary.Power;
    public double Attack { get; } = (double)GameRules.GetPlayerAttr(AttrId.Attack, false);
    public double Health { get; } = (double)GameRules.GetPlayerAttr(AttrId.Hp, false);
    public int AttackLevel { get; } = PlayerMgr.Ins.GetAttrLevelByAttrKey("attack");

    /// <summary>In the order of <see cref="Factor.All"/>.</summary>
    public double[] Factors => factors;

    /// <summary>Since the first day, in the order of <see cref="Ledger.Currencies"/>.</summary>
    public double[] Earned { get; } = [.. bot.Ledger.Earned];

    public Visit[] Visits => visits;

    /// <summary>How much of the day's coins gathered while he was away.</summary>
    public double ShareOfAbsence => visits.Sum(visit => visit.Gathered) / visits.Sum(visit => visit.Earned);

    public int Adverts { get; } = bot.Adverts.Watched;

    public int[] UnmetDailyQuests { get; } =
        [.. QuestMgr.Ins.dailyQuestDic.Values.Where(quest => quest.State == QuestState.Running).Select(quest => quest.Id)];

    /// <summary>What client and server hold on to.</summary>
    public double Megabytes { get; } = GC.GetTotalMemory(forceFullCollection: true) / 1e6;
}

/// <param name="Stage">The highest stage that was cleared when he left.</param>
/// <param name="BuyingMinutes">How many of its minutes brought something to buy for coins.</param>
/// <param name="CatchUp">How many levels he bought at once with what had gathered.</param>
/// <param name="Gathered">The coins that lay ready for him.</param>
/// <param name="Earned">All coins that it brought, those among them.</param>
public sealed record Visit(int Stage, int BuyingMinutes, int CatchUp, double Gathered, double Earned);
