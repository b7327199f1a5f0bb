using MessagePack;

namespace Kestrune.Data;

/// <summary>Kinds of treasures. One of each can be worn.</summary>
[MessagePackObject(true)]
public sealed class TreasureTypeConfig : IConfig
{
    public int TypeId;
    public string TypeDescription;
    public string IconResc;  // sprite key

    public int GetKey() => TypeId;
}

public sealed class TreasureTypeConfigTable : BaseConfigTable<TreasureTypeConfigTable, TreasureTypeConfig>
{
    public IReadOnlyList<int> AllTypes => _configDic.Keys;
}
