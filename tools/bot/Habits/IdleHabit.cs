using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Collects the idle reward whenever its button shows, and the extra one with it.</summary>
internal sealed class IdleHabit : Habit
{
    public override int? Module => ModuleId.IdleReward;

    public override int Order => -100;

    public override bool Act(CampaignBot bot)
    {
        const int advert = PlaceMgr.ExPlaceRewardAdId;
        PlaceMgr place = PlaceMgr.Ins;
        if (!place.ShowIdleBtn) return false;
        place.RequestChestIdleRewardInfo(IdleRequest.Amounts);
        if (place.ExWaitTime >= place.ExtraIntervalTime)
            bot.Adverts.Watch(advert, () => place.RequestChestIdleRewardGain(IdleRequest.Extra, advert));
        place.RequestChestIdleRewardGain(IdleRequest.Gathered, 0);
        bot.Game.AwaitAnswers();
        bot.Diary.NoteGathered();
        return true;
    }
}
