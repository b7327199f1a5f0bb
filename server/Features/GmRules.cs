/*
 * Registers two GM commands, one for items and one for coin and diamond, which parse text
 * parameters and give the player the result.
 */
using System.Numerics;
using Kestrune.Data;

namespace Kestrune.Server;

/// <summary>Gifts for play tests.</summary>
internal sealed class GmRules : Feature
{
    public GmRules(Rulebook rules) : base(rules)
    {
        OnGm("addItem", (player, parameter) =>
        {
            var items = ItemText.Parse(parameter("items") ?? "", '|');
            // Checked before Give, so a list with one unknown id gives nothing.
            Refusal.Unless(items.All(item => Tables.Get<ItemConfigTable>().ContainKey(item.ItemConfigId)));
            player.Give(items);
        });
        OnGm("addMoney", (player, parameter) =>
        {
            player.Give(Player.CoinId, BigInteger.Parse(parameter("coin") ?? "0"));
            player.Give(Player.DiamondId, BigInteger.Parse(parameter("diamond") ?? "0"));
        });
    }
}
