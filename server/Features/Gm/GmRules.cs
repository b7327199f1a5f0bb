/*
 * Registers GM commands that give a player items or money or open his modules, taking their values
 * from text parameters.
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
            // One unknown id refuses the whole list, since the check comes before Give.
            Refusal.Unless(items.All(item => Tables.Get<ItemConfigTable>().ContainKey(item.ItemConfigId)));
            player.Give(items);
        });
        OnGm("addMoney", (player, parameter) =>
        {
            player.Give(ItemId.Coin, BigInteger.Parse(parameter("coin") ?? "0"));
            player.Give(ItemId.Diamond, BigInteger.Parse(parameter("diamond") ?? "0"));
        });
        OnGm("unlockModules", (player, _) => player.OpenAll());
    }
}
