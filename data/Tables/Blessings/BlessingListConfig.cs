using MessagePack;

namespace Kestrune.Data;

/// <summary>The blessings.</summary>
[MessagePackObject(true)]
public sealed class BlessingListConfig : IConfig
{
    public int TypeId;
    public string CnName;
    public string BlessingDesc;
    public string? Icon;  // sprite key

    public int GetKey() => TypeId;
}

public sealed class BlessingListConfigTable : BaseConfigTable<BlessingListConfigTable, BlessingListConfig>
{
    public const int Strength = 180100, Wealth = 180200, Wisdom = 180300;

    /// <summary>The advert that pays for a blessing, -1 for an unknown one.</summary>
    public static int AdvertOf(int blessingId) => blessingId switch
    {
        Strength => AdvertId.StrengthBlessing,
        Wealth => AdvertId.WealthBlessing,
        Wisdom => AdvertId.WisdomBlessing,
        _ => -1,
    };
}
