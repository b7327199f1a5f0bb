using Kestrune.Client;
using Kestrune.Data;
using Kestrune.GamePlay;
using Kestrune.Protocol;

namespace Kestrune.Bot;

/// <summary>
/// Takes the free gift and the advert draws, and spends diamonds on the open summon that has had the fewest draws. He touches his savings
/// for the day's quest, and when a boss has stood for as long as a visit.
/// </summary>
internal sealed class SummonHabit : Habit
{
    public override int? Module => ModuleId.ShopTab;

    // After the quests that pay for it, before what is drawn is worn.
    public override int Order => -50;

    private static bool IsAskedFor => QuestMgr.Ins.dailyQuestDic.Values
        .Any(quest => quest.State == QuestState.Running && quest.GoalDtos[0].Type == (int)Goal.ItemsSummoned);

    private static bool IsHeldUp(CampaignBot bot) =>
        GameRules.GameMode is MainGameMode { InCycle: true } && bot.Diary.Stages[^1].Seconds > Month.VisitSeconds;

    public override bool Act(CampaignBot bot)
    {
        if (ShopMgr.Ins.IsFreeGiftWaiting)
        {
            ShopMgr.Ins.RequestShopBuy(Shops.Limited, LimitedShopConfigTable.FreeDailyGift, 1);
            return true;
        }

        if (SummonKind.All.Where(kind => ModuleLockMgr.Ins.IsOpen(kind.Module)).Any(kind =>
                bot.Adverts.Watch(kind.Advert, () => SummonMgr.Ins.RequestSummonLottery(kind.Type, SummonKind.AdvertDraw))))
            return true;

        SummonDto? poorest = SummonMgr.Ins.SummonDtoList
            .Where(summon => ModuleLockMgr.Ins.IsOpen(SummonMgr.GetModuleId(summon.Type)))
            .MinBy(summon => (summon.Lv, summon.Exp));
        if (poorest == null) return false;

        // From the third level on it is worth saving for the large draw.
        SummonTypeConfig config = SummonTypeConfigTable.Ins.GetConfigItemById(poorest.Type)!;
        bool saves = poorest.Lv >= 3;
        long price = PairText.Count(saves ? config.HighCost : config.LowCost);
        bool touchesSavings = IsAskedFor || IsHeldUp(bot);
        if (!PlayerMgr.Ins.EnoughDiamond(price + (touchesSavings ? 0 : HeroHabit.Savings(bot)))) return false;
        SummonMgr.Ins.RequestSummonLottery(poorest.Type, saves ? SummonKind.HighDraw : SummonKind.LowDraw);
        return true;
    }

    public override string Report() => string.Join(", ", SummonMgr.Ins.SummonDtoList.Select(summon =>
        $"{summon.Type} level {summon.Lv} and {summon.Exp}"));
}
