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

public sealed class CompanionTypeTable : BaseConfigTable<CompanionTypeTable, CompanionType>;
