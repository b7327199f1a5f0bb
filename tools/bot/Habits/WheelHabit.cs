using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Takes the wheel's free turn, and further ones for adverts.</summary>
internal sealed class WheelHabit : Habit
{
    public override int? Module => ModuleId.Wheel;

    public override int Order => -100;

    public override bool Act(CampaignBot bot)
    {
        if (WheelMgr.Ins.FreeRemainCount == 0) return bot.Adverts.Watch(WheelMgr.AD_ID, WheelMgr.Ins.ReqWheelTurn);
        WheelMgr.Ins.ReqWheelTurn();
        return true;
    }
}
