using System.Numerics;
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>Counting, paying and giving. The client hears of new counts and currencies by itself, before all else.</summary>
internal sealed partial class Player
{
    /// <summary>The unit of coin rewards, which grows with the campaign. Bonuses are not in it.</summary>
    public BigInteger IdleMinute => Tables.Get<IdleChestConfigTable>().IdleMinute(Get<Campaign>().Top);

    public BigInteger Count(int itemId) => itemId switch
    {
        ItemId.Coin => Profile.Coins,
        ItemId.Diamond => Profile.Diamonds,
        _ => rules.KeeperOf(itemId)?.Count(this, itemId) ?? Get<Bag>().Items.GetValueOrDefault(itemId),
    };

    /// <summary>Takes the price, or refuses when the player cannot pay it.</summary>
    public void Pay(int itemId, BigInteger count)
    {
        Refusal.Unless(count >= 0);
        Refusal.Unless(Count(itemId) >= count, itemId switch
        {
            ItemId.Coin => Tip.NotEnoughCoins,
            ItemId.Diamond => Tip.NotEnoughDiamonds,
            >= ItemId.BossTicket and <= ItemId.RaidTicket => Tip.NotEnoughTickets,
            _ => Tip.NotEnoughItems,
        });
        if (count == 0) return;

        if (rules.KeeperOf(itemId) is { } keeper) keeper.Take(this, itemId, (int)count);
        else Set(itemId, Count(itemId) - count);
    }

    /// <param name="price">As tables write it: "90001_100,90002_5".</param>
    public void Pay(string price)
    {
        foreach (var item in ItemText.Parse(price))
            Pay(item.ItemConfigId, item.Amount);
    }

    /// <summary>Gives any item and answers with what is to be shown: a keeper may make something else of it.</summary>
    public List<ShowItem> Give(int itemId, BigInteger count)
    {
        Refusal.Unless(count >= 0);
        if (count == 0) return [];
        if (rules.KeeperOf(itemId) is { } keeper) return keeper.Add(this, itemId, (int)BigInteger.Min(count, int.MaxValue));

        Set(itemId, Count(itemId) + count);
        return [ShowItem.Of(itemId, count)];
    }

    public List<ShowItem> Give(IEnumerable<ShowItem> items) => [.. items.SelectMany(item => Give(item.ItemConfigId, item.Amount))];

    /// <param name="reward">As tables write it: "90001_100,90002_5".</param>
    public List<ShowItem> Give(string reward) => Give(ItemText.Parse(reward));

    /// <summary>One of the attributes of <see cref="RewardBonus"/>, as the client shows it.</summary>
    public long Bonus(int attrId) =>
        RewardBonus.Of(attrId, source => Granted(source, attrId)) ?? throw new ArgumentOutOfRangeException(nameof(attrId));

    /// <summary>An amount with its bonus, rounded down.</summary>
    public BigInteger Boosted(BigInteger amount, int attrId) => amount.Times(Bonus(attrId));

    private long Granted(AttrSource source, int attrId) => rules.Attributes.TryGetValue(source, out var attributes)
        ? Convert.ToInt64(AttrSet.Descriptor.FindFieldByNumber(attrId).Accessor.GetValue(attributes(this)))
        : 0;

    private void Set(int itemId, BigInteger count)
    {
        if (itemId == ItemId.Coin) Profile.Coins = count;
        else if (itemId == ItemId.Diamond) Profile.Diamonds = (long)BigInteger.Min(count, long.MaxValue);
        else Get<Bag>().Items[itemId] = (long)BigInteger.Min(count, long.MaxValue);
    }

    private Frame WholeBag() => new(Game.ItemInfoList, new S2CItemList { Items = { Get<Bag>().Differences(new Bag()) } });

    private IEnumerable<Frame> CountChanges()
    {
        if (_parts.IsOpen<Bag>() && Get<Bag>().Differences(_parts.Stored<Bag>()) is [_, ..] items)
            yield return new Frame(Game.ItemCommonUpdate, new S2CUpdateItem { UpdateItems = { items } });

        if (_parts.IsOpen<Profile>() && Profile.Differences(_parts.Stored<Profile>(), Id) is { } profile)
            yield return new Frame(Game.PlayerInfoUpdate, new S2CUpdatePlayer { PlayerInfo = profile });
    }
}
