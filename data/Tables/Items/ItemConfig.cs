/*
 * Holds the items by id and answers views with the sprite keys and template paths they draw.
 * OnAddConfig files each added row under its category, so a category's items are found without a
 * search. Most other lookups step from an item to its Grade or ItemCategory and read the rest from
 * another table reached through Tables. An unknown item id gives 0, an empty string or a fallback
 * path instead of an exception.
 */
using MessagePack;

namespace Kestrune.Data;

/// <summary>Everything a player can own or receive.</summary>
[MessagePackObject(true)]
public sealed class ItemConfig : IConfig
{
    public int TypeId;        // item id
    public string Name;
    public string? Desc;      // of a bundle: what is inside, as "90003_10|90015_5"
    [RefersTo<CategoryConfig>] public int ItemCategory;
    public string? ItemType;  // a label for people
    [RefersTo<GradeConfig>] public int Grade;
    public string Icon;       // sprite key
    public string? Effect;

    public int GetKey() => TypeId;

    /// <summary>
    /// 0 is what an int holds when the row leaves the column out, so a missing category is reported
    /// here.
    /// </summary>
    public string? FindFault() => ItemCategory == 0 ? "has no ItemCategory" : null;
}

public sealed class ItemConfigTable : BaseConfigTable<ItemConfigTable, ItemConfig>
{
    public const int Category_Weapon = 1;
    public const int Category_Armor = 2;
    public const int Category_Necklace = 3;
    public const int Category_Companion = 4;
    public const int Category_Skill = 7;
    public const int Category_Hero = 10;
    public const int Category_Treasure = 11;
    public const int Category_Supplies = 12;
    public const int Category_Star = 36;
    public const int Category_Bundle = 99;

    public const int COIN = ItemId.Coin;
    public const int DIAMOND = ItemId.Diamond;
    public const int PICKAXE = ItemId.Pickaxe;
    public const int BOMB = ItemId.Bomb;
    public const int DRILL = ItemId.Drill;
    public const int MINE = ItemId.Ore;

    private readonly Dictionary<int, List<int>> categoryToIds = [];

    /// <summary>The items of a category in the order of the pack, or none.</summary>
    public List<int>? GetItemIdsByCategory(int category) => categoryToIds.GetValueOrDefault(category);

    /// <summary>
    /// A new list, so a caller may sort or filter it without disturbing Rows; the items in it are
    /// shared.
    /// </summary>
    public List<ItemConfig> GetAllItemConfigList() => [.. Rows];

    public int GetQuality(int itemId) => Find(itemId)?.Grade ?? 0;

    public string GetQualityName(int grade) => Grades.GetName(grade);

    public string GetQualityIconPath(int grade) => Or(Grades.GetLetterImagePath(grade), "UIAssets/Atlas/Item[ico_a]");

    public string GetQualityZhuangBeiDKPath(int grade) => Or(Grades.GetFrameResc(grade), "UIAssets/Atlas/Item[Item_pinzhi1]");

    /// <summary>
    /// The fallback covers an unknown item only; the frame of a known one is returned just as the
    /// grade table gives it.
    /// </summary>
    public string GetGradeDKByItemId(int itemId) =>
        _configDic.TryGetValue(itemId, out ItemConfig? item) ? Grades.GetFrameResc(item.Grade) : "UIAssets/Atlas/Item[Item_pinzhi1]";

    /// <summary>
    /// Goes from item to category to icon, and is empty when either step finds no row.
    /// </summary>
    public string GetCategoryIconByItemId(int itemId) => _configDic.TryGetValue(itemId, out ItemConfig? item)
        ? Tables.Get<CategoryConfigTable>().GetConfigItemById(item.ItemCategory)?.Icon ?? ""
        : "";

    public string GetCompanionDKIconPath(int grade) =>
        Or(Grades.GetCompanionDKImagePath(grade), "UIAssets/Atlas/Companion[Item_tongban0]");

    public string GetItemIcon(int itemId) => Find(itemId)?.Icon ?? "UIAssets/Atlas/Item[10001]";

    /// <summary>
    /// Differs from GetItemIcon only in the sprite shown for an unknown item.
    /// </summary>
    public string GetZhuangBeiIconPath(int itemId) => Find(itemId)?.Icon ?? "UIAssets/Atlas/Item[Item_can]";

    /// <summary>The empty frame.</summary>
    public string GetGrayDKIconPath() => "UIAssets/Atlas/Item[Item_wupingk]";

    /// <summary>
    /// ContainKey is asked first, which is why the result can be used with "!"; an unknown hero
    /// gets the figure of 100001.
    /// </summary>
    public string GetHeroSpinePath(int heroId)
    {
        var heroes = Tables.Get<HeroListConfigTable>();
        return heroes.ContainKey(heroId) ? heroes.GetConfigItemById(heroId)!.HeroUISpine : "Hero/100001";
    }

    public string GetSynergyIconPath(int type) => Tables.Get<SynergyConfigTable>().GetConfigByType(type)?.Icon ?? "";

    public string GetSuppliesTypeIconPath(int typeId) =>
        Tables.Get<SuppliesTypeConfigTable>().GetConfigItemById(typeId)?.IconResc ?? "";

    /// <summary>
    /// The numbers do not match the sprite names: frame 1 takes wupingk3, 2 takes wupingk and all
    /// others wupingk2.
    /// </summary>
    public string GetSuppliesDKPath(int frame) => frame switch
    {
        1 => "UIAssets/Atlas/Supplies[wuzi_bg_wupingk3]",
        2 => "UIAssets/Atlas/Supplies[wuzi_bg_wupingk]",
        _ => "UIAssets/Atlas/Supplies[wuzi_bg_wupingk2]",
    };

    /// <summary>The frame of a talent: 2 learnt, 3 learnt to its top, else not yet learnt.</summary>
    public string GetTalentDKPath(int state) => state switch
    {
        2 => "UIAssets/Atlas/Talent[tianfu_bg_k1]",
        3 => "UIAssets/Atlas/Talent[tianfu_bg_k3]",
        _ => "UIAssets/Atlas/Talent[tianfu_bg_k2]",
    };

    public string GetTalentIconPath(int nodeId, bool isCommon) => TalentTree.Of(Tables, isCommon).GetIcon(nodeId);

    protected override void OnAddConfig(ItemConfig config) => categoryToIds.GetOrNew(config.ItemCategory).Add(config.TypeId);

    /// <summary>
    /// Fetched at each use, so adding rows to this table does not need the grade table.
    /// </summary>
    private GradeConfigTable Grades => Tables.Get<GradeConfigTable>();

    /// <summary>
    /// Only an empty path is replaced; a null would pass through.
    /// </summary>
    private static string Or(string path, string fallback) => path == "" ? fallback : path;
}
