using MessagePack;

namespace Kestrune.Data;

/// <summary>Kinds of companions.</summary>
[MessagePackObject(true)]
public sealed class CompanionType : IConfig
{
    public int TypeId;  // a bit: 1, 2, 4, ...
    public string CN_Name;

    public int GetKey() => TypeId;
}

public sealed class CompanionTypeTable : BaseConfigTable<CompanionTypeTable, CompanionType>
{
    /// <summary>The kinds whose bits are set, in the order of the table.</summary>
    public List<int> GetTypeIds(int mask) => [.. Kinds(mask).Select(kind => kind.TypeId)];

    public List<string> GetTypeNames(int mask) => [.. Kinds(mask).Select(kind => kind.CN_Name)];

    public string GetEmptyTypeName() => GetConfigItemById(0)?.CN_Name ?? "";

    private IEnumerable<CompanionType> Kinds(int mask) => Rows.Where(kind => (mask & kind.TypeId) > 0);
}
