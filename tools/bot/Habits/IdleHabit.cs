/*
 * Asks for the amounts of the idle reward, claims the extra part through an advert once its wait
 * is over, then the gathered part, and notes the coins in the diary.
 */
using System.Globalization;
using System.Numerics;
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
        // Set only in the advert's callback, so the extra coins are counted just when their claim
        // was sent.
        bool hasExtra = false;
        place.RequestChestIdleRewardInfo(IdleRequest.Amounts);
        if (place.ExWaitTime >= place.ExtraIntervalTime)
            bot.Adverts.Watch(advert, () =>
            {
                place.RequestChestIdleRewardGain(IdleRequest.Extra, advert);
                hasExtra = true;
            });
        place.RequestChestIdleRewardGain(IdleRequest.Gathered, 0);
        bot.Game.AwaitAnswers();
        bot.Diary.NoteGathered(Coins(place.NormalCoins) + (hasExtra ? Coins(place.ExtraCoins) : 0));
        return true;
    }

    /// <summary>
    /// Throws a FormatException on text with a decimal point or a unit suffix.
    /// </summary>
    private static BigInteger Coins(string shown) => BigInteger.Parse(shown, CultureInfo.InvariantCulture);
}
