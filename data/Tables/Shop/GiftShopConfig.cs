using MessagePack;

namespace Kestrune.Data;

/// <summary>Packs in the gift shop.</summary>
[MessagePackObject(true)]
public sealed class GiftShopConfig : IConfig
{
    public int TypeId;         // also the charge id
    public int ShopId;
    public string Name;
    [RefersTo<ItemConfig>] public string Item;  // "item_count,..."
    public int LimitTime;      // how often it can be bought, -1 without limit
    public int ResetType;
    public string? Condition;
    public string? TimePointStr;
    public string BgType;      // sprite key
    public string? SpineResc;  // template of an animation
    public string ValueTag;    // label, "0" for none
    public string PrefabResc;  // template of the cell
    public int PresentOrder;

    public int GetKey() => TypeId;
}

public sealed class GiftShopConfigTable : BaseConfigTable<GiftShopConfigTable, GiftShopConfig>;
