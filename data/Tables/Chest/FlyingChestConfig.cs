using MessagePack;

namespace Kestrune.Data;

/// <summary>Chests that fly past the fight.</summary>
[MessagePackObject(true)]
public sealed class FlyingChestConfig : IConfig
{
    public int TypeId;
    public int ChestType;  // 1 coins, 2 diamonds, 3 shorter cool-downs for some time
    public string Show;    // sprite key of the chest
    public string Desc;
    public string Icon;    // sprite key of the reward
    public string? Text;
    public int weight;
    public string? Condition;
    public int para0;      // idle minutes, diamonds, or the cut of cool-downs per 10000
    public int para1;      // minutes of the bonus
    [RefersTo<AdvertisementConfig>] public int advertisement;  // the advert that opens it

    public int GetKey() => TypeId;

    public string? FindFault() => ChestType == FlyingChestConfigTable.DiamondType && Text != $"{para0}"
        ? "Text: the tip promises other diamonds than para0 pays"
        : null;
}

public sealed class FlyingChestConfigTable : BaseConfigTable<FlyingChestConfigTable, FlyingChestConfig>
{
    public const int CoinType = 1, DiamondType = 2, CoolDownType = 3;

    private const int GoldAirDrop = 1001, DiamondAirDrop = 1002, SkillAirDrop = 1003;
    private const int LockGoldAirDropId = ModuleId.GoldChest, LockDiamondAirDropId = ModuleId.DiamondChest;
    private const int LockSkillAirDrop = ModuleId.CoolDownChest;

    /// <summary>The gate that a chest waits for, if any.</summary>
    public static int? ModuleOf(int chestId) => chestId switch
    {
        GoldAirDrop => LockGoldAirDropId,
        DiamondAirDrop => LockDiamondAirDropId,
        SkillAirDrop => LockSkillAirDrop,
        _ => null,
    };
}
