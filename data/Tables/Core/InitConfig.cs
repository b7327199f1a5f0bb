using MessagePack;

namespace Kestrune.Data;

/// <summary>Constants that code reads by id.</summary>
[MessagePackObject(true)]
public sealed class InitConfig : IConfig
{
    public int TypeId;
    public string? FunctionID;  // what the constant is for
    public string Value;        // a whole number or a list, as the reader of the id expects

    public int GetKey() => TypeId;
}

public sealed class InitConfigTable : BaseConfigTable<InitConfigTable, InitConfig>;
