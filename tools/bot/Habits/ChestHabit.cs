/*
 * Trades a drifting chest for an advert, and sends the catch request only as the reward once the
 * advert is paid.
 */
using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Catches the chest that flies past, if it is worth an advert to him.</summary>
internal sealed class ChestHabit : Habit
{
    public override int? Module => ModuleId.GoldChest;

    public override bool Act(CampaignBot bot)
    {
        if (UIRoot.GetSingleUI<FlyingChestUIView>() is not { IsDrifting: true } flying) return false;
        FlyingChestConfig chest = FlyingChestConfigTable.Ins.Find(flying.ChestId)!;
        // Asked before the chest is closed, so one he has no advert left for flies on untouched.
        if (!bot.Adverts.Wants(chest.advertisement)) return false;
        flying.Close(true);
        FlyingChestMgr.Ins.CatchOrFlyAway();
        return bot.Adverts.Watch(chest.advertisement,
            () => FlyingChestMgr.Ins.ReqCatch(chest.TypeId, chest.advertisement, MainStageMgr.Ins.TopStageId));
    }
}
