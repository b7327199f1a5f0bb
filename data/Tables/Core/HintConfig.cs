using MessagePack;

namespace Kestrune.Data;

/// <summary>What the server tells the player by a tip code.</summary>
[MessagePackObject(true)]
public sealed class HintConfig : IConfig
{
    public int TypeId;           // tip code
    public string? English;  // nothing reads it
    public string SimplifiedCN;  // the text shown
    public int hintstyle;  // nothing reads it
    public string? jumpUrl;  // nothing reads it

    public int GetKey() => TypeId;
}

public sealed class HintConfigTable : BaseConfigTable<HintConfigTable, HintConfig>;
