using MessagePack;

namespace Kestrune.Data;

/// <summary>Bonus of every supply owned, and the price of its next level.</summary>
[MessagePackObject(true)]
public sealed class SuppliesOwnedConfig : IConfig
{
    public int TypeId;        // type and three digits of level
    [RefersTo<SuppliesTypeConfig>] public int SuppliesType;
    public int Level;
    public int atkPercent;    // per 10000
    public int hpPercent;     // per 10000
    public string LevelCost;  // cans

    public int GetKey() => TypeId;
}

public sealed class SuppliesOwnedConfigTable : BaseConfigTable<SuppliesOwnedConfigTable, SuppliesOwnedConfig>
{
    public const int AttrId1 = AttrId.AtkPercent, AttrId2 = AttrId.HpPercent;

    public SuppliesOwnedConfig? GetConfigByTypeAndLevel(int type, int level) => Find(LevelKey.Of(type, level));

    /// <summary>Cans from this level to the next; none at the highest.</summary>
    public long? GetLevelCost(int type, int level) =>
        GetConfigByTypeAndLevel(type, level + 1) != null && GetConfigByTypeAndLevel(type, level) is { } row
            ? long.Parse(row.LevelCost)
            : null;
}
