using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>The quests of the day. Each appears with the feature that it asks for; some are paid for an advert.</summary>
internal sealed class DailyQuestRules : Feature
{
    public DailyQuestRules(Rulebook rules) : base(rules) => Offers(new QuestBoard(QuestSource.Daily, Today, Pay));

    private DaliyQuestConfigTable Rows => Tables.Get<DaliyQuestConfigTable>();

    private IEnumerable<Quest> Today(Player player) =>
        from row in Rows.Rows
        where player.IsOpen(ModuleId.DailyQuests) && (row.Condition == null || player.IsOpen(int.Parse(row.Condition)))
        select new Quest(row.TypeId, row.CompleteId, row.CompleteCondition, row.CompleteValue) { Period = Period.Day };

    private List<ShowItem> Pay(Player player, int id)
    {
        var row = Rows.Find(id)!;
        if (row.QuestType != 0) AdvertRules.Spend(player, AdvertId.DailyQuest);
        return player.Give(row.Reward);
    }
}
