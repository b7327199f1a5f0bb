/*
 * Quotes and pays a reward that grows with time, plus an extra one for an advert. Tell shows the
 * window and stores in IdleReward how many whole minutes it quoted. Gain then pays for that quote,
 * so an information request other than IdleRequest.Times has to come before a claim of the
 * gathered reward. Both work out amounts through YieldOf, and only a claim moves a start time or
 * stores new fractions.
 */
using System.Numerics;
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>
/// What gathers from the first login on, in play or away, and the extra reward for an advert. Both start times only ever move
/// forward, so a clock that is set back pays nothing until it has caught up.
/// </summary>
internal sealed class IdleRewardRules : Feature
{
    private const int SecondsInMinute = 60, MinutesInHour = 60;

    public IdleRewardRules(Rulebook rules) : base(rules)
    {
        On<C2SIdleRewardInfo>(Game.ChestIdleRewardInfo, Tell);
        On<C2SRewardIdleChest>(Game.ChestIdleRewardGain, Gain, refused: _ => new S2CRewardIdleChest());
        // Set at the first login only; later logins keep the running start.
        AtLogin(player => player.Get<IdleReward>().Start ??= Clock.Now);
    }

    private S2CIdleRewardInfo Tell(Player player, C2SIdleRewardInfo request)
    {
        var idle = player.Get<IdleReward>();
        int start = idle.Start ?? Clock.Now;
        var reply = new S2CIdleRewardInfo
        {
            RequestType = request.RequestType, IdleStartTime = start, ExtraStartTime = idle.ExtraStart,
        };
        if (request.RequestType == IdleRequest.Times) return reply;

        player.Require(ModuleId.IdleReward);
        int mostSeconds = Constants.GetIntValue(ConstantId.IdleMostSeconds);
        // Whole minutes, capped at the most that may gather: 150 seconds quote 2, and a clock
        // behind the start quotes 0.
        idle.QuotedMinutes = Math.Clamp(Clock.Now - start, 0, mostSeconds) / SecondsInMinute;
        // YieldOf reads the fractions but writes to a new dictionary, so opening the window uses
        // up none of them.
        Yield gathered = YieldOf(player, idle.QuotedMinutes, idle.Fractions), extra = ExtraYield(player);
        reply.NormalCoins = gathered.Coins.ToString();
        reply.NormalItems.Add(gathered.Items);
        reply.ExtraCoins = extra.Coins.ToString();
        reply.ExtraItems.Add(extra.Items);
        return reply;
    }

    private S2CRewardIdleChest Gain(Player player, C2SRewardIdleChest request)
    {
        player.Require(ModuleId.IdleReward);
        var idle = player.Get<IdleReward>();
        var reward = request.IdleChestType switch
        {
            IdleRequest.Gathered => TakeGathered(player, idle),
            IdleRequest.Extra => TakeExtra(player, idle),
            _ => throw new Refusal(Tip.Failed),
        };
        player.Give(ItemId.Coin, reward.Coins);
        player.Give(reward.Items);
        return new S2CRewardIdleChest { Success = true, IdleStartTime = idle.Start ?? Clock.Now, ExtraStartTime = idle.ExtraStart };
    }

    /// <summary>Pays for the minutes that the window shows, even if another has become full since.</summary>
    private Yield TakeGathered(Player player, IdleReward idle)
    {
        // Without a quote there is nothing to take. The time is checked again because the clock
        // may have been set back since the quote.
        Refusal.Unless(idle.QuotedMinutes > 0 && Clock.Now - idle.Start >= idle.QuotedMinutes * SecondsInMinute, Tip.TooSoon);
        // Worked out before the next line clears the quote and replaces the fractions it is based
        // on.
        var gathered = YieldOf(player, idle.QuotedMinutes, idle.Fractions);
        (idle.Start, idle.QuotedMinutes, idle.Fractions) = (Clock.Now, 0, gathered.Fractions);
        player.Report(Goal.IdleRewardsTaken);
        return gathered;
    }

    private Yield TakeExtra(Player player, IdleReward idle)
    {
        // Each extra reward restarts this wait, which runs apart from the gathered one.
        Refusal.Unless(Clock.Now - idle.ExtraStart >= Constants.GetIntValue(ConstantId.IdleExtraInterval), Tip.TooSoon);
        AdvertRules.Spend(player, AdvertId.ExtraIdleReward);
        idle.ExtraStart = Clock.Now;
        return ExtraYield(player);
    }

    /// <summary>
    /// A fixed number of minutes with no fractions carried in, and those left over are dropped.
    /// </summary>
    private Yield ExtraYield(Player player) => YieldOf(player, Constants.GetIntValue(ConstantId.IdleExtraMinutes), []);

    private Yield YieldOf(Player player, int minutes, Dictionary<int, int> fractions)
    {
        // A player whose top stage lies below the first one is paid by the first.
        int top = Math.Max(player.Get<Campaign>().Top, MainStageConfigTable.FirstStageId);
        var stage = Tables.Get<IdleChestConfigTable>().FindOrLast(top);
        var yield = new Yield(player.Boosted(BigInteger.Parse(stage.Gold) * minutes, AttrId.IdleRewardPercent), [], []);
        foreach (var hourly in ItemText.Parse([stage.DropItem, stage.Trait]))
        {
            int item = hourly.ItemConfigId;
            // Hourly amounts times minutes are sixtieths of an item. At 5 an hour, 30 minutes and
            // 10 left over make 160: 2 whole items, and 40 kept for the next claim.
            int sixtieths = (int)hourly.Count * minutes + fractions.GetValueOrDefault(item);
            (int whole, yield.Fractions[item]) = Math.DivRem(sixtieths, MinutesInHour);
            if (whole > 0) yield.Items.Add(ShowItem.Of(item, whole));
        }
        return yield;
    }

    private sealed record Yield(BigInteger Coins, List<ShowItem> Items, Dictionary<int, int> Fractions);
}
