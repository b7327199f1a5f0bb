using Google.Protobuf;
using Google.Protobuf.Reflection;
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>What all features together have stated. <see cref="Feature"/> says what each entry means.</summary>
internal sealed class Rulebook(ConfigTables tables, GameClock clock, Random chance)
{
    public delegate Request Decoder(ReadOnlySpan<byte> message);

    public ConfigTables Tables => tables;
    public GameClock Clock => clock;
    public Random Chance => chance;

    public Dictionary<Game, (MessageDescriptor Message, Decoder Decode)> Requests { get; } = [];
    public OrderedDictionary<Game, Func<Player, IMessage>> Lists { get; } = [];
    public Dictionary<string, GmAct> GmActs { get; } = [];

    public List<Action<Player>> Login { get; } = [];
    public List<Action<Player>> NewDay { get; } = [];
    public List<Action<Player>> NewWeek { get; } = [];
    public List<Action<Player>> Heartbeat { get; } = [];
    public List<Action<Player>> Changed { get; } = [];
    public List<(int Module, Action<Player> Act)> Openings { get; } = [];

    public List<(Goal Goal, Func<Player, int, long> Measure)> States { get; } = [];
    public List<(Goal Goal, Func<Player, bool> IsExhausted)> Limits { get; } = [];
    public Dictionary<ConditionTypes, Func<Player, int>> Standings { get; } = [];
    public Dictionary<AttrSource, Func<Player, AttrSet>> Attributes { get; } = [];
    public SortedDictionary<int, QuestList> QuestLists { get; } = [];
    public Dictionary<int, Shop> Shops { get; } = [];
    public Dictionary<int, IKeeper> CategoryKeepers { get; } = [];
    public Dictionary<int, IKeeper> ItemKeepers { get; } = [];

    public Dictionary<int, Product> Products { get; } = [];
    public List<Action<Player>> Purchased { get; } = [];

    /// <summary>Takes an order's number and its secret.</summary>
    public Action<Player, string, string>? Payment { get; set; }

    /// <summary>Has every <see cref="Feature"/> of the program state its rules, in the order of their names.</summary>
    public Rulebook WithAllFeatures()
    {
        foreach (var type in typeof(Feature).Assembly.GetTypes().OrderBy(type => type.Name, StringComparer.Ordinal))
            if (type.IsSubclassOf(typeof(Feature)) && !type.IsAbstract)
                Activator.CreateInstance(type, this);
        return this;
    }

    /// <summary>The feature that keeps this item, or none when the bag counts it.</summary>
    public IKeeper? KeeperOf(int itemId)
    {
        if (ItemKeepers.TryGetValue(itemId, out var keeper)) return keeper;
        return Tables.Get<ItemConfigTable>().Find(itemId) is { } item ? CategoryKeepers.GetValueOrDefault(item.ItemCategory) : null;
    }
}

/// <summary>Something that is sold for money.</summary>
internal sealed record Product(Action<Player> Deliver, Func<Player, bool> IsOnSale);
