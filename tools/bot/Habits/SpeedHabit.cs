using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Keeps the fight fast by adverts, once he has found his feet.</summary>
internal sealed class SpeedHabit : Habit
{
    public override int? Module => ModuleId.Blessings;
    public override double Rest => 30;

    public override bool Act(CampaignBot bot) => !MainStageMgr.Ins.IsSpeedAdd
        && bot.Adverts.Watch(MainStageMgr.speedAdId, () => MainStageMgr.Ins.ReqFightSpeedUp(MainStageMgr.speedAdId));
}
