using MessagePack;

namespace Kestrune.Data;

/// <summary>The treasures.</summary>
[MessagePackObject(true)]
public sealed class StarTreasuresDetailConfig : IConfig
{
    [RefersTo<ItemConfig>] public int TypeId;  // treasure, also its item id
    [RefersTo<TreasureTypeConfig>] public int TreasuresType;
    public string BronzeBuyCost;        // "0" where a coin is not asked for
    public string SilverBuyCost;
    public string GoldBuyCost;
    public string EquippedDescription;  // with places for the parameters of the skill

    public int GetKey() => TypeId;
}

public sealed class StarTreasuresDetailConfigTable()
    : KeepsakeTable<StarTreasuresDetailConfigTable, StarTreasuresDetailConfig>(
        row => row.TreasuresType, row => row.EquippedDescription);
