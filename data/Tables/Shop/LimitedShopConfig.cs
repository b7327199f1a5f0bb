using MessagePack;

namespace Kestrune.Data;

/// <summary>Packs of the day and of the week, and diamonds.</summary>
[MessagePackObject(true)]
public sealed class LimitedShopConfig : IConfig
{
    public int TypeId;         // also the charge id
    public int ShopId;
    public string Name;
    [RefersTo<ItemConfig>] public string Item;  // "item_count,..."
    public int LimitTime;      // how often it can be bought, -1 without limit
    public int ResetType;      // 1 day, 2 week
    public string? Condition;
    public string? TimePointStr;
    [RefersTo<ItemConfig>] public string? FirstBuyBonus;  // "item_count", more of it the first time
    public string BgType;      // sprite key
    public string? SpineResc;  // template of an animation
    public string ValueTag;    // label, "0" for none; of diamonds the bonus
    public string PrefabResc;  // template of the cell, "0" for diamonds
    public int PresentOrder;

    public int GetKey() => TypeId;
}

public sealed class LimitedShopConfigTable : BaseConfigTable<LimitedShopConfigTable, LimitedShopConfig>
{
    public const int FreeDailyGift = 260213;

    public List<LimitedShopConfig> GetAllConfig() => [.. Rows];
}
