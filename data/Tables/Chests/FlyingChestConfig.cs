using MessagePack;

namespace Kestrune.Data;

/// <summary>Chests that fly past the fight.</summary>
[MessagePackObject(true)]
public sealed class FlyingChestConfig : IConfig
{
    public int TypeId;
    public int ChestType;  // 3 gives a bonus for some time
    public string Show;    // sprite key of the chest
    public string Desc;
    public string Icon;    // sprite key of the reward
    public string? Text;
    public int weight;
    public string? Condition;
    public int para0;
    public int para1;      // minutes of the bonus
    [RefersTo<AdvertisementConfig>] public int advertisement;  // the advert that opens it

    public int GetKey() => TypeId;
}

public sealed class FlyingChestConfigTable : BaseConfigTable<FlyingChestConfigTable, FlyingChestConfig>;
