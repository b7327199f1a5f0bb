using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Takes the day's free blessings; it watches no adverts.</summary>
internal sealed class BlessingHabit : Habit
{
    public override int? Module => ModuleId.Blessings;
    public override double Rest => 10;

    public override bool Act(CampaignBot bot)
    {
        if (BenedictionMgr.Ins.BenedictionDtoList.Find(blessing => blessing.FreeCount > 0) is not { } free) return false;
        BenedictionMgr.Ins.ReqBenedictionReceive(free.ConfigId);
        return true;
    }
}
