using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>The rules of one kind of collectible. Every act checks all before it changes anything.</summary>
/// <param name="list">The message that tells what is owned and worn.</param>
/// <param name="attributes">The message that tells what it grants.</param>
internal sealed class Shelf(CollectibleKind kind, Game list, Game attributes) : IKeeper
{
    public CollectibleKind Kind => kind;

    public IEnumerable<int> Owned(Player player) => kind.Ids.Where(player.Get<Collectibles>().Owned.ContainsKey);

    /// <summary>The item in each slot, 0 for none or for one that is no longer in the tables.</summary>
    public int[] Worn(Player player) => player.Get<Collectibles>().Worn.TryGetValue(kind.Category, out int[]? worn)
        ? [.. worn.Select(id => kind.Has(id) ? id : 0)] : new int[kind.Slots];

    /// <summary>He owns every item of the kind, and none can rise.</summary>
    public bool IsAtTop(Player player) => kind.Ids.All(id => kind.IsMaxLevel(id, player.Get<Collectibles>().LevelOf(id)));

    public IEnumerable<T> Items<T>(Player player) where T : ICollectedItem, new() =>
        from id in Owned(player)
        let piece = player.Get<Collectibles>().Owned[id]
        select new T { ItemConfigId = id, Count = piece.Copies, Level = piece.Level };

    /// <summary>What all that is owned and worn adds to the kind's attribute.</summary>
    public long Bonus(Player player)
    {
        var all = player.Get<Collectibles>();
        return Owned(player).Sum(id => kind.OwnedBonus(id, all.LevelOf(id)))
            + Worn(player).Where(kind.Has).Sum(id => (long)kind.WornBonus(id, all.LevelOf(id)));
    }

    long IKeeper.Count(Player player, int itemId) => player.Get<Collectibles>().Owned.GetValueOrDefault(itemId)?.Copies ?? 0;

    List<ShowItem> IKeeper.Add(Player player, int itemId, int count)
    {
        AddCopies(player, itemId, count);
        player.Resend(list, attributes);
        return [ShowItem.Of(itemId, count)];
    }

    public void LevelUp(Player player, int id)
    {
        var piece = Require(player, id);
        Refusal.Unless(!kind.IsMaxLevel(id, piece.Level), Tip.HighestLevel);
        Refusal.Unless(kind.CanLevelUp(id, piece.Level, piece.Copies), Tip.NotEnoughItems);
        Raise(player, id, piece);
        player.Resend(list, attributes);
    }

    public void Merge(Player player, int id)
    {
        var piece = Require(player, id);
        Refusal.Unless(kind.IsMaxLevel(id, piece.Level), CollectibleTip.NotAtTop);
        Refusal.Unless(kind.NextId(id) > 0, CollectibleTip.BestThereIs);
        Refusal.Unless(kind.CanMerge(id, piece.Level, piece.Copies), Tip.NotEnoughItems);
        Merge(player, id, piece, times: 1);
        player.ResendAfterReply(list, attributes);
    }

    /// <summary>Every level-up and merge there is to be had. From the weakest up: what a merge makes grows in its turn.</summary>
    /// <param name="levelled">Takes each item that rose, with its new level.</param>
    /// <param name="made">Takes each item that merges made, with their number.</param>
    public void GrowAll(Player player, IList<ShowItem> levelled, IList<ShowItem> made)
    {
        player.Require(kind.Module);
        foreach (int id in Owned(player))
        {
            var piece = player.Get<Collectibles>().Owned[id];
            int before = piece.Level;
            while (kind.CanLevelUp(id, piece.Level, piece.Copies)) Raise(player, id, piece);
            if (piece.Level > before) levelled.Add(ShowItem.Of(id, piece.Level));
            if (!kind.CanMerge(id, piece.Level, piece.Copies)) continue;

            int times = piece.Copies / kind.MergeCost(id);
            Merge(player, id, piece, times);
            made.Add(ShowItem.Of(kind.NextId(id), times));
        }
        Refusal.Unless(levelled.Count + made.Count > 0, CollectibleTip.NothingToGrow);

        // The client takes the old levels from its own list.
        player.ResendAfterReply(list, attributes);
    }

    public void PutOn(Player player, int id, int slot)
    {
        Require(player, id);
        Refusal.Unless(slot >= 0 && slot < kind.Slots);
        player.Require(kind.FirstSlotModule + slot);
        Refusal.Unless(Worn(player)[slot] != id, CollectibleTip.WornAlready);
        Refusal.Unless(!Worn(player).Contains(id), CollectibleTip.WornElsewhere);
        Wear(player, slot, id);
    }

    public void TakeOff(Player player, int id, int slot)
    {
        Require(player, id);
        Refusal.Unless(Worn(player).ElementAtOrDefault(slot) == id, CollectibleTip.NotWorn);
        Wear(player, slot, 0);
    }

    private Collectibles.Piece Require(Player player, int id)
    {
        player.Require(kind.Module);
        var piece = player.Get<Collectibles>().Owned.GetValueOrDefault(id);
        Refusal.Unless(piece != null && kind.Has(id), Tip.NotOwned);
        return piece;
    }

    private void Raise(Player player, int id, Collectibles.Piece piece)
    {
        piece.Copies -= kind.LevelCost(id, piece.Level++);
        player.Report(Goal.ItemLevelUps, of: kind.Category);
    }

    private void Merge(Player player, int id, Collectibles.Piece piece, int times)
    {
        piece.Copies -= times * kind.MergeCost(id);
        AddCopies(player, kind.NextId(id), times);
    }

    private void Wear(Player player, int slot, int id)
    {
        int[] worn = Worn(player);
        long before = Bonus(player);
        worn[slot] = id;
        player.Get<Collectibles>().Worn[kind.Category] = worn;
        player.Resend(list);
        if (Bonus(player) != before) player.Resend(attributes);
    }

    private static void AddCopies(Player player, int id, int count)
    {
        var piece = player.Get<Collectibles>().Owned.GetOrNew(id);
        piece.Copies = int.CreateSaturating((long)piece.Copies + count);
    }
}
