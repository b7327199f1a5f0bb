/*
 * Looks a gift code up in the tables, marks its id as used in the player's RedeemedCodes and then
 * gives its items.
 */
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>Gift codes, each good once for every player.</summary>
internal sealed class RedeemRules : Feature
{
    public RedeemRules(Rulebook rules) : base(rules) =>
        On<C2SRedeemCode>(Game.PlayerRedeemCode, Redeem, refused: _ => new S2CRedeemCode());

    private S2CRedeemCode Redeem(Player player, C2SRedeemCode request)
    {
        var code = Tables.Get<RedeemCodeConfigTable>().Find(request.Code);
        Refusal.Unless(code != null, RedeemTip.CodeUnknown);
        // Add both tests and marks: it returns false for an id already in the set, which refuses a
        // repeat before any item is given.
        Refusal.Unless(player.Get<RedeemedCodes>().Ids.Add(code.TypeId), RedeemTip.CodeUsed);
        return new S2CRedeemCode { Success = true, GainItems = { player.Give(code.Items) } };
    }
}
