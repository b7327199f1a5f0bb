using MessagePack;

namespace Kestrune.Data;

/// <summary>Kinds of stars, and of heroes who mine them.</summary>
[MessagePackObject(true)]
public sealed class StarTypeConfig : IConfig
{
    public int TypeId;
    public string TypeName;
    public string TypeIcon;     // sprite key
    public string TypeIconCut;  // sprite key of the small badge

    public int GetKey() => TypeId;
}

public sealed class StarTypeConfigTable : BaseConfigTable<StarTypeConfigTable, StarTypeConfig>;
