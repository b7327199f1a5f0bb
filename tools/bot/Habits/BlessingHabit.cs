/*
 * Takes one blessing a turn, the first in the manager's list that has run out, and reports nothing
 * to do when none can be had.
 */
using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Renews each blessing that is over: free once a day, then for an advert.</summary>
internal sealed class BlessingHabit : Habit
{
    public override int? Module => ModuleId.Blessings;
    public override double Rest => 10;

    private static BenedictionMgr Mgr => BenedictionMgr.Ins;

    public override bool Act(CampaignBot bot)
    {
        List<int> blessings = Mgr.BenedictionDtoList.ConvertAll(blessing => blessing.ConfigId);
        foreach (int id in blessings.Where(id => Mgr.GetBlessingTime(id) < 1))
        {
            // A free one is used before an advert is; if no advert is to be had, the next blessing
            // is tried.
            if (Mgr.GetFreeCount(id) > 0) Mgr.ReqBenedictionReceive(id);
            else if (!bot.Adverts.Watch(BenedictionMgr.GetAdIdByBenediction(id), () => Mgr.ReqBenedictionReceive(id))) continue;
            return true;
        }
        return false;
    }
}
