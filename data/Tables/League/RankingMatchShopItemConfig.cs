using MessagePack;

namespace Kestrune.Data;

/// <summary>Goods of the league's shop of the day.</summary>
[MessagePackObject(true)]
public sealed class RankingMatchShopItemConfig : ILeagueGoods
{
    public int TypeId;
    public int ShopId;
    public int groupId;  // nothing reads it
    public int LimitTime;  // how often it can be bought
    public int ResetType;
    public int quality;
    public string Name;
    public string? Desc;
    public string NumText;  // the amount on its cell
    public string Image;   // sprite key
    [RefersTo<ItemConfig>] public string Item;  // "item_count"
    [RefersTo<ItemConfig>] public string Price;  // "item_count"
    public int Weight;

    public int GetKey() => TypeId;

    public (string Item, string Price, int Limit) Terms() => (Item, Price, LimitTime);
}

public sealed class RankingMatchShopItemConfigTable : BaseConfigTable<RankingMatchShopItemConfigTable, RankingMatchShopItemConfig>;
