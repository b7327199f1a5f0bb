using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>Pickaxes come back with time until the bag is full, also while the player is away.</summary>
internal sealed class PickaxeRules : Feature
{
    public PickaxeRules(Rulebook rules) : base(rules)
    {
        On<C2SAddHoe>(Game.MiningAddHole, (player, _) => new S2CAddHoe { NextAddHoeTime = Refill(player) });
        OnOpen(ModuleId.Pit, RefillAndTell);
        OnHeartbeat(RefillAndTell);
    }

    /// <summary>Gives what is due and says when the next one comes. The wait begins when there is room for it.</summary>
    public static int Refill(Player player)
    {
        var constants = player.Tables.Constants;
        long speed = player.Bonus(AttrId.HoeAddSpPercent);
        int interval = (int)Math.Max(1, (long)constants.GetIntValue(ConstantId.PickaxeInterval) * PerTenThousand.One / speed);
        int now = player.Clock.Now;
        if (!player.IsOpen(ModuleId.Pit)) return now + interval;

        var pit = player.Get<Pit>();
        long room = Math.Max(0, constants.GetPickaxeCapacity() + player.Bonus(AttrId.HoeMaxAdd) - (long)player.Count(ItemId.Pickaxe));
        int next = pit.NextPickaxe == 0 ? now + interval : pit.NextPickaxe;
        int overdue = player.Clock.ClientNow - next, due = overdue < 0 ? 0 : 1 + overdue / interval;
        player.Give(ItemId.Pickaxe, Math.Min(due, room));

        bool isFull = due >= room;
        pit.NextPickaxe = isFull ? 0 : next + due * interval;
        return isFull ? now + interval : pit.NextPickaxe;
    }

    /// <summary>For where the client has not asked.</summary>
    public static void RefillAndTell(Player player)
    {
        int before = player.Get<Pit>().NextPickaxe, next = Refill(player);
        if (player.Get<Pit>().NextPickaxe != before) player.Push(Game.MiningAddHole, new S2CAddHoe { NextAddHoeTime = next });
    }
}
