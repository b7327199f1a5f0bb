using System.Reflection;
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>What all features together have stated. Every <see cref="Feature"/> of the program is found by itself.</summary>
internal sealed class Rulebook
{
    public Rulebook(ConfigTables tables, GameClock clock)
    {
        Tables = tables;
        Clock = clock;
        foreach (var type in Assembly.GetExecutingAssembly().GetTypes().OrderBy(type => type.Name, StringComparer.Ordinal))
            if (type.IsSubclassOf(typeof(Feature)))
                Activator.CreateInstance(type, this);
    }

    public delegate Request Decoder(ReadOnlySpan<byte> message);

    public ConfigTables Tables { get; }
    public GameClock Clock { get; }

    public Dictionary<Game, Decoder> Requests { get; } = [];
    public Dictionary<int, Action<Player, int, int>> Keepers { get; } = [];
    public Dictionary<int, Action<Player>> Products { get; } = [];
    public Dictionary<string, GmAct> GmActs { get; } = [];
    public List<Func<Player, AttrSet>> Attributes { get; } = [];

    /// <summary>Takes an order's number and its secret.</summary>
    public Action<Player, string, string>? Payment { get; set; }

    public Action<Player>? Login { get; set; }
    public Action<Player>? NewDay { get; set; }
    public Action<Player>? Heartbeat { get; set; }

    /// <summary>The feature that keeps this item, or none when the bag counts it.</summary>
    public Action<Player, int, int>? KeeperOf(int itemId)
    {
        var items = Tables.Get<ItemConfigTable>();
        return items.ContainKey(itemId) ? Keepers.GetValueOrDefault(items.GetConfigItemById(itemId)!.ItemCategory) : null;
    }
}
