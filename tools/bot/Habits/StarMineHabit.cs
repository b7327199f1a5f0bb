/*
 * Asks for the mine's state and its quests until StarInfos has entries, and does nothing else
 * before. After that the steps are tried in a fixed order, and the first that returns true ends
 * the call. A hero is therefore sent before coins are spent on a star, and the advert comes last.
 */
using Kestrune.Client;
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Bot;

/// <summary>Claims the mine's quest, gathers when a store is a quarter full, mans and raises the stars.</summary>
internal sealed class StarMineHabit : Habit
{
    public override int? Module => ModuleId.StarMine;

    public override double Rest => 20;

    private static StarMineMgr Mine => StarMineMgr.Ins;

    public override bool Act(CampaignBot bot)
    {
        if (Mine.StarInfos.Count > 0) return Claim() || Gather() || Dispatch() || Raise() || SpeedUp(bot);
        Mine.ReqStarMineInfo();
        QuestMgr.Ins.ReqQuestList(QuestSource.StarMine);
        return true;
    }

    public override string? Report() => Mine.StarInfos.Count == 0 ? null
        : $"level {Mine.MineLevel}, stars {string.Join(' ', Mine.StarInfos.Values.Select(star => star.Lv))}";

    /// <summary>
    /// With 40 quests in the table, quest 20 is not enough and quest 21 is.
    /// </summary>
    public override Promise AfterMonth() => new("half of the star mine's quests are done",
        2 * QuestMgr.Ins.StarMineQuestId > StarQuestConfigTable.Ins.Rows.Count, $"at quest {QuestMgr.Ins.StarMineQuestId}");

    private static bool Claim()
    {
        if (QuestMgr.Ins.StarMineQuestState != QuestState.Claimable) return false;
        QuestMgr.Ins.ReqQuestReward(QuestSource.StarMine, QuestMgr.Ins.StarMineQuestId);
        return true;
    }

    private static bool Gather()
    {
        // With a StorageMax of 100, an amount of 25 is enough. One such star sets off the request
        // for all of them.
        bool isWorthIt = Mine.StarInfos.Values.Any(star => Mine.GetRun(star).Amount(TimeUtil.ServerTime) * 4 >= star.StorageMax);
        if (!isWorthIt) return false;
        Mine.ReqStarReward(StarListConfigTable.AllStars);
        return true;
    }

    private static bool Dispatch()
    {
        StarDto? star = Mine.StarInfos.Values.FirstOrDefault(star => star is { Lv: > 0, HeroId: 0 });
        // Of the heroes on no star, the one with the highest level; 0 means that none is free.
        int hero = HeroMgr.Ins.Items.Keys.Where(id => Mine.GetHeroMineStar(id) == 0).OrderBy(HeroMgr.Ins.GetHeroLevel).LastOrDefault();
        if (star == null || hero == 0) return false;
        Mine.ReqStarSettleHero(star.ConfigId, hero);
        return true;
    }

    /// <summary>
    /// Without a hero on some star no advert is asked for.
    /// </summary>
    private static bool SpeedUp(CampaignBot bot) => Mine.StarInfos.Values.Any(star => star.HeroId > 0)
        && bot.Adverts.Watch(StarMineMgr.MineAccelerateAdId, Mine.ReqStarProduceAccelerate);

    /// <summary>Keeps half of the coins for treasures. A star is only worth its price with a hero for it, or for the quest.</summary>
    private static bool Raise()
    {
        // Compared below as text with each star's id, so the star that the quest names is wanted
        // even beyond the number of heroes.
        string asked = StarQuestConfigTable.Ins.GetConfigItemById(QuestMgr.Ins.StarMineQuestId)!.CompleteCondition;
        var wanted = StarListConfigTable.Ins.Rows.Where((star, i) => i < HeroMgr.Ins.GetCurrentCount() || $"{star.TypeId}" == asked);
        // The last fitting row wins, so later stars are raised before earlier ones. A price of 300
        // needs 600 of the star's own currency, which leaves at least half of it.
        StarListConfig? cheap = wanted.LastOrDefault(star =>
        {
            int level = Mine.GetStarLevel(star.TypeId);
            long price = long.Parse(StarLevelConfigTable.Ins.GetConfig(star.TypeId, level).CostValue);
            return Mine.MineLevel >= star.UnlockLevel && level < star.MaxLevel && 2 * price <= ItemMgr.Ins.GetCount(star.CostId);
        });
        if (cheap != null) Mine.ReqStarUpgrade(cheap.TypeId);
        return cheap != null;
    }
}
