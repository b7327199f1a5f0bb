using MessagePack;

namespace Kestrune.Data;

/// <summary>The supplies.</summary>
[MessagePackObject(true)]
public sealed class SuppliesDetailConfig : IConfig
{
    [RefersTo<ItemConfig>] public int TypeId;  // supply, also its item id
    [RefersTo<SuppliesTypeConfig>] public int SuppliesType;
    public int Weight;                  // its chance among those of its type that are still missing
    public int NextType;  // nothing reads it
    public string EquippedDescription;  // with places for the parameters of the skill
    public string? SuppliesIcon;  // nothing reads it

    public int GetKey() => TypeId;
}

public sealed class SuppliesDetailConfigTable()
    : KeepsakeTable<SuppliesDetailConfigTable, SuppliesDetailConfig>(row => row.SuppliesType, row => row.EquippedDescription)
{
    public int TotalCount => Rows.Count;

    /// <summary>Draws fill one type after the other: the first that lacks a supply, else the last.</summary>
    public int GetDrawType(Predicate<int> isOwned) =>
        AllTypes.FirstOrDefault(type => !TypeToIds[type].TrueForAll(isOwned), AllTypes.LastOrDefault());
}
