namespace Kestrune.Data;

/// <summary>
/// One set of all tables. The client reads <see cref="Client"/> through the tables' Ins; the server loads a set of its own
/// and asks it with <see cref="Get"/>.
/// </summary>
public sealed class ConfigTables
{
    private readonly Dictionary<Type, IConfigTable> _byType = [];

    public ConfigTables()
    {
        CfgList =
        [
            Add<AudioConfigTable>(),
            Add<HintConfigTable>(),
            Add<InitConfigTable>(),
            Add<GradeConfigTable>(),
            Add<CategoryConfigTable>(),
            Add<HelpInfoConfigTable>(),
        ];
        ServerList = [];
    }

    public static ConfigTables Client { get; } = new();

    /// <summary>The tables that the client loads, in this order.</summary>
    public IReadOnlyList<IConfigTable> CfgList { get; }

    /// <summary>The tables that only the server reads.</summary>
    public IReadOnlyList<IConfigTable> ServerList { get; }

    /// <summary>A new set with every table filled.</summary>
    public static ConfigTables Load(ConfigPack pack)
    {
        var tables = new ConfigTables();
        foreach (var table in tables.CfgList.Concat(tables.ServerList))
            Fill(table, pack);
        return tables;
    }

    public T Get<T>() where T : IConfigTable => (T)_byType[typeof(T)];

    internal static void Fill(IConfigTable table, ConfigPack pack)
    {
        int index = pack.ClassNames.IndexOf(table.ConfigPath());
        if (index >= 0)
            table.InitAsync(pack.DataBytes[index]);
        else
            LogUtil.Error("Inited Error " + table.ConfigPath());
    }

    private T Add<T>() where T : IConfigTable, new()
    {
        var table = new T { Tables = this };
        _byType.Add(typeof(T), table);
        return table;
    }
}
