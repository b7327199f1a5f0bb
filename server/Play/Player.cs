using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;
using Google.Protobuf;
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>
/// A player as the features see one. Each act works on fresh copies of the parts it opens: <see cref="Commit"/> stores the
/// changed ones in one transaction, <see cref="Forget"/> drops them all.
/// </summary>
internal sealed class Player
{
    public const int CoinId = ItemConfigTable.COIN;
    public const int DiamondId = ItemConfigTable.DIAMOND;

    private static readonly JsonSerializerOptions Json = new() { IncludeFields = true, Converters = { new BigIntegerText() } };

    private readonly Store _store;
    private readonly Rulebook _rules;
    private readonly long _login;
    private readonly Dictionary<string, string> _stored = [];
    private readonly Dictionary<Type, object> _open = [];
    private readonly List<Frame> _pushes = [];

    public Player(long id, Store store, Rulebook rules)
    {
        Id = id;
        _store = store;
        _rules = rules;
        _login = store.Open(id, _stored);
    }

    public readonly record struct Frame(Game Code, IMessage Message);

    public long Id { get; }

    /// <summary>The client has its data and follows every change. Before that it gets everything as a whole.</summary>
    public bool HasEntered { get; set; }

    public Profile Profile => Get<Profile>();

    public ConfigTables Tables => _rules.Tables;

    /// <summary>
    /// A feature's part of this player, to be read and changed at will. It is stored under the name of its class, with all
    /// its public fields: a field that is renamed begins anew.
    /// </summary>
    public T Get<T>() where T : class, new()
    {
        if (!_open.TryGetValue(typeof(T), out object? part))
            _open.Add(typeof(T), part = Stored<T>());
        return (T)part;
    }

    /// <summary>Tells the client something. It leaves after the act is stored, before the reply.</summary>
    public void Push(Game code, IMessage message) => _pushes.Add(new Frame(code, message));

    public BigInteger Count(int itemId) => itemId switch
    {
        CoinId => Profile.Coins,
        DiamondId => Profile.Diamonds,
        _ => Get<Bag>().Items.GetValueOrDefault(itemId),
    };

    /// <summary>Takes the price, or refuses when the player cannot pay it. The client hears of the new count by itself.</summary>
    public void Pay(int itemId, BigInteger count)
    {
        Refusal.Unless(count >= 0);
        Refusal.Unless(Count(itemId) >= count, itemId switch
        {
            CoinId => Tip.NotEnoughCoins,
            DiamondId => Tip.NotEnoughDiamonds,
            _ => Tip.NotEnoughItems,
        });
        Set(itemId, Count(itemId) - count);
    }

    /// <summary>Gives items, currencies, or whatever a feature keeps of the item's category.</summary>
    public void Give(int itemId, BigInteger count)
    {
        Refusal.Unless(count >= 0);
        if (_rules.KeeperOf(itemId) is { } keep)
            keep(this, itemId, (int)BigInteger.Min(count, int.MaxValue));
        else
            Set(itemId, Count(itemId) + count);
    }

    public void Give(IEnumerable<ShowItem> items)
    {
        foreach (var item in items)
            Give(item.ItemConfigId, item.HasLargeCount ? BigInteger.Parse(item.LargeCount) : item.Count);
    }

    /// <summary>Stores what the act changed and gives what the client is to hear of it, counts and currencies first.</summary>
    /// <exception cref="LoginLostException">Another login owns the player now.</exception>
    public List<Frame> Commit()
    {
        var changed = _open
            .Select(part => KeyValuePair.Create(part.Key.Name, JsonSerializer.Serialize(part.Value, part.Key, Json)))
            .Where(part => _stored.GetValueOrDefault(part.Key) != part.Value)
            .ToList();
        if (changed.Count > 0 && !_store.Save(Id, _login, changed)) throw new LoginLostException();

        List<Frame> told = [.. HasEntered ? CountChanges() : [WholeBag()], .. _pushes];
        foreach (var (name, json) in changed)
            _stored[name] = json;
        Forget();
        return told;
    }

    public void Forget()
    {
        _open.Clear();
        _pushes.Clear();
    }

    public void DropPushes() => _pushes.Clear();

    private T Stored<T>() where T : class, new() =>
        _stored.TryGetValue(typeof(T).Name, out string? json) ? JsonSerializer.Deserialize<T>(json, Json)! : new T();

    private void Set(int itemId, BigInteger count)
    {
        if (itemId == CoinId) Profile.Coins = count;
        else if (itemId == DiamondId) Profile.Diamonds = (long)BigInteger.Min(count, long.MaxValue);
        else Get<Bag>().Items[itemId] = (long)BigInteger.Min(count, long.MaxValue);
    }

    private Frame WholeBag()
    {
        var items = new S2CItemList();
        foreach (var (id, count) in Get<Bag>().Items)
            items.Items.Add(new CommonItem { ItemConfigId = id, Count = count });
        return new Frame(Game.ItemInfoList, items);
    }

    private IEnumerable<Frame> CountChanges()
    {
        if (_open.ContainsKey(typeof(Bag)))
        {
            var before = Stored<Bag>().Items;
            var items = new S2CUpdateItem();
            foreach (var (id, count) in Get<Bag>().Items)
                if (before.GetValueOrDefault(id) != count)
                    items.UpdateItems.Add(new CommonItem { ItemConfigId = id, Count = count });
            if (items.UpdateItems.Count > 0) yield return new Frame(Game.ItemCommonUpdate, items);
        }

        if (_open.ContainsKey(typeof(Profile)))
        {
            var before = Stored<Profile>().ToMessage(Id);
            var profile = Profile.ToMessage(Id);
            if (before.Equals(profile)) yield break;

            // The client takes what is present, so only what changed may be.
            foreach (var field in PlayerInfo.Descriptor.Fields.InDeclarationOrder())
                if (field.HasPresence && Equals(field.Accessor.GetValue(before), field.Accessor.GetValue(profile)))
                    field.Accessor.Clear(profile);
            yield return new Frame(Game.PlayerInfoUpdate, new S2CUpdatePlayer { PlayerInfo = profile });
        }
    }

    private sealed class BigIntegerText : JsonConverter<BigInteger>
    {
        public override BigInteger Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            BigInteger.Parse(reader.GetString()!);

        public override void Write(Utf8JsonWriter writer, BigInteger value, JsonSerializerOptions options) =>
            writer.WriteStringValue(value.ToString());
    }
}

/// <summary>The player has logged in again elsewhere; this login can no longer change anything.</summary>
internal sealed class LoginLostException : Exception;
