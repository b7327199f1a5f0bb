namespace Kestrune.Data;

/// <summary>
/// Weapons, armour, companions or skills, as client and server both count them. Copies of an item raise its level; at the top
/// they merge into the next item. Whatever is owned grants a bonus, and some of it is worn.
/// </summary>
public sealed class CollectibleKind
{
    private const int CompanionSlots = ModuleId.LastCompanionSlot - ModuleId.FirstCompanionSlot + 1;
    private const int SkillSlots = ModuleId.LastSkillSlot - ModuleId.FirstSkillSlot + 1;

    private readonly ItemConfigTable _items;
    private readonly Func<int, int, IOwnedConfig?> _levelRow;
    private readonly Func<int, int, bool> _isMaxLevel;
    private readonly Func<int, ICombineConfig?> _mergeRow;
    private readonly Func<int, int, int?> _wornBonus = (_, _) => 0;

    /// <summary>Any category but those of weapons, companions and skills reads as armour.</summary>
    public CollectibleKind(ConfigTables tables, int category)
    {
        _items = tables.Get<ItemConfigTable>();
        Category = category;
        switch (category)
        {
            case ItemConfigTable.Category_Weapon:
                (_levelRow, _isMaxLevel) = Ladder(tables.Get<WeaponOwnedConfigTable>());
                _mergeRow = tables.Get<WeaponCombineConfigTable>().Find;
                _wornBonus = (id, level) => tables.Get<WeaponEquippedConfigTable>().GetConfig(id, level)?.atkPercent;
                (Module, FirstSlotModule, Slots) = (ModuleId.Weapons, ModuleId.Weapons, 1);
                break;
            case ItemConfigTable.Category_Companion:
                (_levelRow, _isMaxLevel) = Ladder(tables.Get<CompanionOwnedConfigTable>());
                _mergeRow = tables.Get<CompanionCombineConfigTable>().Find;
                (Module, FirstSlotModule, Slots) = (ModuleId.CompanionTab, ModuleId.FirstCompanionSlot, CompanionSlots);
                break;
            case ItemConfigTable.Category_Skill:
                (_levelRow, _isMaxLevel) = Ladder(tables.Get<SkillOwnedConfigTable>());
                _mergeRow = tables.Get<SkillCombineConfigTable>().Find;
                (Module, FirstSlotModule, Slots) = (ModuleId.Skills, ModuleId.FirstSkillSlot, SkillSlots);
                break;
            default:
                (_levelRow, _isMaxLevel) = Ladder(tables.Get<ArmorOwnedConfigTable>());
                _mergeRow = tables.Get<ArmorCombineConfigTable>().Find;
                _wornBonus = (id, level) => tables.Get<ArmorEquippedConfigTable>().GetConfig(id, level)?.hpPercent;
                (Module, FirstSlotModule, Slots) = (ModuleId.Armour, ModuleId.Armour, 1);
                break;
        }
    }

    public int Category { get; }
    public int Module { get; }
    public int Slots { get; }

    /// <summary>Each further slot opens with the next module.</summary>
    public int FirstSlotModule { get; }

    /// <summary>The attribute that its bonuses raise.</summary>
    public int Attribute => Category == ItemConfigTable.Category_Armor ? AttrId.HpPercent : AttrId.AtkPercent;

    /// <summary>The whole catalogue, from the weakest up.</summary>
    public IReadOnlyList<int> Ids => _items.GetItemIdsByCategory(Category) ?? [];

    public bool Has(int id) => _items.Find(id)?.ItemCategory == Category;

    public bool IsMaxLevel(int id, int level) => _isMaxLevel(_items.GetQuality(id), level);
    public int LevelCost(int id, int level) => _levelRow(_items.GetQuality(id), level)?.GetLevelCost() ?? 0;

    /// <summary>What a merge makes, 0 for the best there is.</summary>
    public int NextId(int id) => _mergeRow(id)?.GetMerge().NextId ?? 0;

    public int MergeCost(int id) => _mergeRow(id)?.GetMerge().Cost ?? 0;

    /// <summary>Per 10000, as is <see cref="WornBonus"/>.</summary>
    public long OwnedBonus(int id, int level) => _levelRow(_items.GetQuality(id), level)?.GetBonus() ?? 0;

    /// <summary>Companions and skills have none: they fight instead.</summary>
    public int WornBonus(int id, int level) => _wornBonus(id, level) ?? 0;

    public bool CanLevelUp(int id, int level, int copies) => !IsMaxLevel(id, level) && copies >= LevelCost(id, level);
    public bool CanMerge(int id, int level, int copies) => IsMaxLevel(id, level) && NextId(id) > 0 && copies >= MergeCost(id);

    private static (Func<int, int, IOwnedConfig?>, Func<int, int, bool>) Ladder<TTable, TRow>(LevelConfigTable<TTable, TRow> table)
        where TTable : LevelConfigTable<TTable, TRow>, new()
        where TRow : class, IOwnedConfig => (table.GetConfig, table.IsMaxLevel);
}
