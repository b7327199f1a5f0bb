/*
 * Charges each turn to the day's free count in LuckyWheel or, once that is used up, to an advert,
 * then picks a slot by weight and gives its item. A new day sets the count back to zero.
 */
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>The lucky wheel: the free turns of the day first, then one for each advert.</summary>
internal sealed class WheelRules : Feature
{
    public WheelRules(Rulebook rules) : base(rules)
    {
        Lists(Game.WheelInfo, player => new S2CWheelInfo { RemainCount = FreeTurnsLeft(player) });
        On<C2SWheelTurn>(Game.WheelTurn, Turn);
        OnNewDay(player =>
        {
            player.Get<LuckyWheel>().FreeTurnsTaken = 0;
            player.Resend(Game.WheelInfo);
        });
    }

    /// <summary>
    /// Never below zero: with 3 free turns allowed and 5 taken, 0 are left.
    /// </summary>
    private int FreeTurnsLeft(Player player) =>
        Math.Max(0, Constants.GetIntValue(ConstantId.WheelFreeTurns) - player.Get<LuckyWheel>().FreeTurnsTaken);

    private S2CWheelTurn Turn(Player player, C2SWheelTurn request)
    {
        player.Require(ModuleId.Wheel);
        if (FreeTurnsLeft(player) > 0) player.Get<LuckyWheel>().FreeTurnsTaken++;
        else AdvertRules.Spend(player, AdvertId.Wheel);
        player.Report(Goal.WheelTurns);
        // Comes after the count has changed, since the list is computed from it.
        player.Resend(Game.WheelInfo);

        var slot = Chance.Pick(Tables.Get<WheelConfigTable>().Rows, row => row.Weight);
        return new S2CWheelTurn { ConfigId = slot.TypeId, Rewards = { player.Give(slot.ItemID) } };
    }
}
