using MessagePack;

namespace Kestrune.Data;

/// <summary>Adverts that give something.</summary>
[MessagePackObject(true)]
public sealed class AdvertisementConfig : IConfig
{
    public int TypeId;    // advert id
    public int CoolTime;  // seconds between two
    public int DailyLimit;
    public int Reset;
    public int Category;
    [RefersTo<ItemConfig>] public string? Param;  // item_count, joined by commas: what the watch itself gives
    public int CodeID;    // the code by which the advert service knows it

    public int GetKey() => TypeId;
}

public sealed class AdvertisementConfigTable : BaseConfigTable<AdvertisementConfigTable, AdvertisementConfig>
{
    /// <summary>The place that the advert service fills when nobody knows which it is.</summary>
    private const int AnyPlace = 1000;

    public int GetCodeId(int adId) => GetConfigItemById(adId)?.CodeID ?? AnyPlace;
}
