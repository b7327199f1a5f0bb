namespace Kestrune.Data;

/// <summary>A table as the loading sequence sees it.</summary>
public interface IConfigTable
{
    /// <summary>The type of the table's rows.</summary>
    Type RecordType { get; }

    /// <summary>The tables this one belongs to.</summary>
    ConfigTables Tables { get; init; }

    /// <summary>Fills the table from its rows, each a MessagePack document of its own. It is done when the call returns.</summary>
    void InitAsync(List<byte[]> bytes);

    /// <summary>The table's name in the pack.</summary>
    string ConfigPath();

    /// <summary>What is wrong with these rows taken together. The pack is not built with them.</summary>
    string? FindFault(IEnumerable<IConfig> rows);
}
