using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>Chests that fly past the fight. The client decides when; how many there are is the quota of their adverts.</summary>
internal sealed class FlyingChestRules : Feature
{
    public FlyingChestRules(Rulebook rules) : base(rules)
    {
        Lists(Game.ChestPushFlyingChests, Catchable);
        On<C2SCatchFlyingChest>(Game.ChestCatchFlyingChests, Catch, refused: _ => new S2CCatchFlyingChest());
        OnNewDay(player => player.Resend(Game.ChestPushFlyingChests));
    }

    /// <summary>Each as often as it can still be caught: the client strikes one off for each catch, and skips locked ones.</summary>
    private S2CFlyingChests Catchable(Player player)
    {
        var ids = Tables.Get<FlyingChestConfigTable>().Rows
            .SelectMany(chest => Enumerable.Repeat(chest.TypeId, AdvertRules.Left(player, chest.advertisement)));
        return new S2CFlyingChests { FlyingChestIds = { ids } };
    }

    /// <summary>Advert and stage are the server's own, whatever the request names.</summary>
    private S2CCatchFlyingChest Catch(Player player, C2SCatchFlyingChest request)
    {
        var chest = Tables.Get<FlyingChestConfigTable>().Find(request.FlyingChestId);
        Refusal.Unless(chest != null);
        if (FlyingChestConfigTable.ModuleOf(chest.TypeId) is { } module) player.Require(module);
        AdvertRules.Spend(player, chest.advertisement);

        List<ShowItem> rewards = chest.ChestType switch
        {
            FlyingChestConfigTable.CoinType => player.Give(ItemId.Coin, player.IdleMinute * chest.para0),
            FlyingChestConfigTable.DiamondType => player.Give(ItemId.Diamond, chest.para0),
            _ => [],  // the client runs the bonus
        };
        return new S2CCatchFlyingChest { Success = true, CatchChestId = chest.TypeId, ShowItems = { rewards } };
    }
}
