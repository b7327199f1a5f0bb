using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Collects the idle reward whenever its button shows.</summary>
internal sealed class IdleHabit : Habit
{
    public override int? Module => ModuleId.IdleReward;

    public override int Order => -100;

    public override bool Act(CampaignBot bot)
    {
        if (!PlaceMgr.Ins.ShowIdleBtn) return false;
        PlaceMgr.Ins.RequestChestIdleRewardInfo(IdleRequest.Amounts);
        PlaceMgr.Ins.RequestChestIdleRewardGain(IdleRequest.Gathered, 0);
        return true;
    }
}
