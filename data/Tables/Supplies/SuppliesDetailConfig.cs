using MessagePack;

namespace Kestrune.Data;

/// <summary>The supplies.</summary>
[MessagePackObject(true)]
public sealed class SuppliesDetailConfig : IConfig
{
    [RefersTo<ItemConfig>] public int TypeId;  // supply, also its item id
    [RefersTo<SuppliesTypeConfig>] public int SuppliesType;
    public int Weight;
    public int NextType;
    public string EquippedDescription;  // with places for the parameters of the skill
    public string? SuppliesIcon;

    public int GetKey() => TypeId;
}

public sealed class SuppliesDetailConfigTable : BaseConfigTable<SuppliesDetailConfigTable, SuppliesDetailConfig>;
