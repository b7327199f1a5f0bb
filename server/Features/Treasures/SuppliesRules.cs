/*
 * Handles supplies on top of KeepsakeRules, which supplies the module gate, the goals and the
 * attribute sum. Levels and worn ids live in the player's Supplies part; the catalogue gives each
 * id its type, and the bonus table is read by type and level. Draw and LevelUp both check first,
 * then pay, then store the level, and only then build the reply, whose AddAttrs covers everything
 * owned.
 */
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>Drawing, raising and wearing supplies. The client waits for each reply, so a refusal sends an empty one.</summary>
internal sealed class SuppliesRules : KeepsakeRules<Supplies>
{
    public SuppliesRules(Rulebook rules) : base(rules, ModuleId.Supplies, ItemConfigTable.Category_Supplies)
    {
        Lists(Game.SuppliesDetailList, player => List(player.Get<Supplies>()));
        On<C2SRandomSupplies>(Game.SuppliesRandom, (player, _) => Draw(player), refused: _ => new S2CRandomSupplies());
        On<C2SEquipSupplies>(Game.SuppliesEquip, Wear, refused: _ => new S2CEquipSupplies());
        On<C2SLevelupSupplies>(Game.SuppliesLevelUp, LevelUp, refused: _ => new S2CLevelupSupplies());
    }

    private SuppliesDetailConfigTable Catalogue => Tables.Get<SuppliesDetailConfigTable>();
    private SuppliesOwnedConfigTable Bonuses => Tables.Get<SuppliesOwnedConfigTable>();

    /// <summary>
    /// Without a row the bonus is zero for both values.
    /// </summary>
    protected override (int, int) OwnedBonus(int id, int level) =>
        BonusRow(id, level) is { } row ? (row.atkPercent, row.hpPercent) : default;

    protected override bool HasRow(int id, int level) => Catalogue.ContainKey(id) && BonusRow(id, level) != null;

    /// <summary>
    /// One supply not yet owned is enough to make this false; for owned ones, a null cost means
    /// that the ladder ends there.
    /// </summary>
    protected override bool IsAtTop(Supplies owned) => Catalogue.Rows.All(row =>
        owned.Levels.TryGetValue(row.TypeId, out int level) && Bonuses.GetLevelCost(row.SuppliesType, level) == null);

    /// <summary>The type that the client names is not trusted: types fill in their order.</summary>
    private S2CRandomSupplies Draw(Player player)
    {
        Supplies owned = Open(player);
        // The table chooses the type from what is already owned.
        int type = Catalogue.GetDrawType(owned.Levels.ContainsKey);
        // Only supplies not yet owned are candidates, so a draw never yields a duplicate, and an
        // empty list is refused before anything is paid.
        var missing = Catalogue.Rows.Where(row => row.SuppliesType == type && !owned.Levels.ContainsKey(row.TypeId)).ToList();
        Refusal.Unless(missing.Count > 0, Tip.SoldOut);
        // The price depends on how many are owned before this draw: with three owned it is
        // GetCost(3). It must therefore be read before the new one is added.
        player.Pay(ItemId.Can, Tables.Get<SuppliedCostConfigTable>().GetCost(owned.Levels.Count));

        int id = Chance.Pick(missing, row => row.Weight).TypeId;
        owned.Levels[id] = 1;
        return new S2CRandomSupplies { NewSupplies = Detail(id, 1), AddAttrs = Attributes(owned) };
    }

    private S2CEquipSupplies Wear(Player player, C2SEquipSupplies request)
    {
        Open(player).Wear(request.SuppliesId, Catalogue);
        return new S2CEquipSupplies { EqSuppliesId = request.SuppliesId };
    }

    private S2CLevelupSupplies LevelUp(Player player, C2SLevelupSupplies request)
    {
        Supplies owned = Open(player);
        int id = request.SuppliesId, level = owned.LevelOfOwned(id);
        // The cost is worked out before Pay is entered, so at the highest level the refusal comes
        // with nothing taken.
        player.Pay(ItemId.Can, Bonuses.GetLevelCost(Catalogue.GetTypeById(id), level) ?? throw new Refusal(Tip.HighestLevel));
        owned.Levels[id] = level + 1;
        player.Report(Goal.ItemLevelUps, of: ItemConfigTable.Category_Supplies);
        return new S2CLevelupSupplies { UpdateSupplies = Detail(id, level + 1), AddAttrs = Attributes(owned) };
    }

    /// <summary>
    /// Shows levels as Known trims them, without changing what is stored: a stored 12 whose rows
    /// end at 10 is listed as 10. Worn ids missing from the catalogue are left out.
    /// </summary>
    private S2CSuppliesList List(Supplies owned) => new()
    {
        Detail = { Known(owned).Select(it => Detail(it.Id, it.Level)) },
        EquippedSupplies = { owned.Worn.Where(Catalogue.ContainKey) },
        Attrs = Attributes(owned),
    };

    private SuppliesDetail Detail(int id, int level) => new()
    {
        SuppliesId = id,
        Level = level,
        SkillId = Tables.Get<SuppliesLevelConfigTable>().GetSkillLevelId(id, level),
        SuppliesOwnId = BonusRow(id, level)?.TypeId ?? 0,
    };

    /// <summary>
    /// All supplies of one type share a bonus ladder, hence the step from id to type.
    /// </summary>
    private SuppliesOwnedConfig? BonusRow(int id, int level) => Bonuses.GetConfigByTypeAndLevel(Catalogue.GetTypeById(id), level);
}
