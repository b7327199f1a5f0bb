using MessagePack;

namespace Kestrune.Data;

/// <summary>Everything that is paid with money.</summary>
[MessagePackObject(true)]
public sealed class ChargeConfig : IConfig
{
    public int TypeId;        // charge id
    public int Region;
    public int Money;         // yuan
    public string ProductName;
    public int ChargeType;  // nothing reads it
    public int CommodityID;  // nothing reads it
    public int ChargeParam;  // nothing reads it
    public string? ChargeID;  // product code; without one it costs nothing

    public int GetKey() => TypeId;
}

public sealed class ChargeConfigTable : BaseConfigTable<ChargeConfigTable, ChargeConfig>
{
    public const int ClubMembership = 260303, BattlePass = 260306;

    /// <summary>Kinds of orders. An advert is ordered, too, and costs nothing.</summary>
    public const int PurchaseOrder = 1, AdvertOrder = 67;
}
