using MessagePack;

namespace Kestrune.Data;

/// <summary>
/// A read-only table of the config pack. <see cref="Ins"/> is the client's; the local server, which may run in the same
/// process, asks a <see cref="ConfigTables"/> of its own.
/// </summary>
public abstract class BaseConfigTable<TTable, TConfig> : IConfigTable
    where TTable : BaseConfigTable<TTable, TConfig>, new()
    where TConfig : class, IConfig
{
    private static TTable? _ins;

    // Lists on the screen follow the order of the pack, whatever the keys: the dictionary has to keep it.
    protected readonly OrderedDictionary<int, TConfig> _configDic = [];

    public static TTable Ins => _ins ??= ConfigTables.Client.Get<TTable>();

    /// <summary>All rows, in the order of the pack.</summary>
    public IReadOnlyList<TConfig> Rows => _configDic.Values;

    /// <summary>Look-ups that need another table find it here, never through its Ins.</summary>
    public ConfigTables Tables { get => field ?? ConfigTables.Client; init; }

    protected virtual string _configPath => typeof(TConfig).Name;

    public Type RecordType => typeof(TConfig);

    public string ConfigPath() => _configPath;

    public void InitAsync(List<byte[]> bytes)
    {
        _configDic.EnsureCapacity(bytes.Count);
        foreach (byte[] row in bytes)
        {
            var config = MessagePackSerializer.Deserialize<TConfig>(row, ConfigPack.Options);
            _configDic.Add(config.GetKey(), config);
            OnAddConfig(config);
        }
    }

    /// <summary>The row with this key. A miss is logged: use <see cref="Find"/> where one is to be expected.</summary>
    public TConfig? GetConfigItemById(int id)
    {
        if (_configDic.TryGetValue(id, out var config)) return config;

        LogUtil.Error($"{_configPath} 没有TypeId为 {id} 的项");
        return null;
    }

    /// <summary>The row with this key, where a miss is no fault: the key came from outside, or lies past a ladder.</summary>
    public TConfig? Find(int id) => _configDic.GetValueOrDefault(id);

    /// <summary>For a ladder: a stored level that the table no longer has counts as its top.</summary>
    public TConfig FindOrLast(int id) => Find(id) ?? Rows[^1];

    /// <summary>The same for a table of many ladders, each with its levels in rising order.</summary>
    public TConfig FindOrBelow(int id) => Find(id) ?? Rows.Last(row => row.GetKey() < id);

    public bool ContainKey(int id) => _configDic.ContainsKey(id);

    public int GetConfigItemCount() => _configDic.Count;

    string? IConfigTable.FindFault(IEnumerable<IConfig> rows) => FindFault([.. rows.Cast<TConfig>()]);

    /// <inheritdoc cref="IConfigTable.FindFault"/>
    protected virtual string? FindFault(List<TConfig> rows) => null;

    /// <summary>Runs after each row was added: the place to build an index.</summary>
    protected virtual void OnAddConfig(TConfig config) { }
}
