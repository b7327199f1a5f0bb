using MessagePack;

namespace Kestrune.Data;

/// <summary>Goods of the league's season shop.</summary>
[MessagePackObject(true)]
public sealed class RankingMatchSeasonShopConfig : ILeagueGoods
{
    public int TypeId;
    public int ShopId;
    public int LimitTime;  // how often it can be bought
    public int ResetType;
    public int Quality;
    public string Name;
    public string? Desc;
    public string Image;   // sprite key
    [RefersTo<ItemConfig>] public string Item;  // "item_count"
    [RefersTo<ItemConfig>] public string Price;  // "item_count"
    public string? Condition;

    public int GetKey() => TypeId;

    public (string Item, string Price, int Limit) Terms() => (Item, Price, LimitTime);
}

public sealed class RankingMatchSeasonShopConfigTable
    : BaseConfigTable<RankingMatchSeasonShopConfigTable, RankingMatchSeasonShopConfig>;
