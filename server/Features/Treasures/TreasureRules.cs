/*
 * Handles treasures on top of KeepsakeRules, with levels and worn ids in the player's Treasures
 * part. Buying is a raise from level 0, so Buy and LevelUp differ in their checks and both end in
 * Raise, which prices, charges and stores the new level. Unlike supplies, the level rows are
 * looked up by the treasure's own id, and a worn treasure can also be taken off.
 */
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>Buying, raising and wearing treasures.</summary>
internal sealed class TreasureRules : KeepsakeRules<Treasures>
{
    public TreasureRules(Rulebook rules) : base(rules, ModuleId.Treasures, ItemConfigTable.Category_Treasure)
    {
        Lists(Game.TreasureDetailList, player => List(player.Get<Treasures>()));
        On<C2SBuyTreasure>(Game.TreasureBuy, Buy);
        On<C2SLevelupTreasure>(Game.TreasureLevelUp, LevelUp);
        On<C2SEquipTreasure>(Game.TreasureEquip, (player, request) =>
        {
            Open(player).Wear(request.TreasureId, Catalogue);
            return new S2CEquipTreasure { EqTreasureId = request.TreasureId };
        });
        On<C2SDemountTreasure>(Game.TreasureDemount, (player, request) =>
        {
            // Remove answers false for a treasure that is not worn, which turns the request into a
            // refusal.
            Refusal.Unless(Open(player).Worn.Remove(request.TreasureId));
            return new S2CDemountTreasure { DemountTreasureId = request.TreasureId };
        });
    }

    private StarTreasuresDetailConfigTable Catalogue => Tables.Get<StarTreasuresDetailConfigTable>();
    private StarTreasuresLevelConfigTable Levels => Tables.Get<StarTreasuresLevelConfigTable>();

    protected override (int, int) OwnedBonus(int id, int level) =>
        Levels.GetLevelConfig(id, level) is { } row ? (row.atkPercent, row.hpPercent) : default;

    protected override bool HasRow(int id, int level) => Catalogue.ContainKey(id) && Levels.GetLevelConfig(id, level) != null;

    /// <summary>
    /// A treasure not owned counts as level 0, where the next level is the purchase; as long as
    /// that has a price, the player is not at the top.
    /// </summary>
    protected override bool IsAtTop(Treasures owned) =>
        Catalogue.Rows.All(row => TreasurePrice.OfNextLevel(Tables, row.TypeId, owned.Levels.GetValueOrDefault(row.TypeId)) == null);

    private S2CBuyTreasure Buy(Player player, C2SBuyTreasure request)
    {
        Treasures owned = Open(player);
        // An owned treasure must be refused here, since raising it from 0 would set its level back
        // to 1.
        Refusal.Unless(Catalogue.ContainKey(request.TreasureId) && !owned.Levels.ContainsKey(request.TreasureId));
        // The initializer runs in written order, so Raise has stored the level before Attributes
        // sums it up.
        return new S2CBuyTreasure { NewTreasure = Raise(player, request.TreasureId, from: 0), AddAttrs = Attributes(owned) };
    }

    private S2CLevelupTreasure LevelUp(Player player, C2SLevelupTreasure request)
    {
        Treasures owned = Open(player);
        // LevelOfOwned refuses a treasure that is not owned, so a level-up cannot serve as a
        // purchase.
        TreasureDetail raised = Raise(player, request.TreasureId, from: owned.LevelOfOwned(request.TreasureId));
        player.Report(Goal.ItemLevelUps, of: ItemConfigTable.Category_Treasure);
        return new S2CLevelupTreasure { UpdateTreasure = raised, AddAttrs = Attributes(owned) };
    }

    /// <summary>
    /// The caller vouches for the current level in from; it is not compared with the stored one.
    /// </summary>
    private TreasureDetail Raise(Player player, int id, int from)
    {
        // No price means no further level, and that is settled before the first coin is paid. A
        // price may name several coins, each paid in turn.
        TreasurePrice price = TreasurePrice.OfNextLevel(Tables, id, from) ?? throw new Refusal(Tip.HighestLevel);
        foreach (var (coin, count) in price.Coins) player.Pay(coin, count);
        player.Get<Treasures>().Levels[id] = from + 1;
        return Detail(id, from + 1);
    }

    private S2CTreasureList List(Treasures owned) => new()
    {
        Detail = { Known(owned).Select(it => Detail(it.Id, it.Level)) },
        EquippedTreasures = { owned.Worn.Where(Catalogue.ContainKey) },
        Attrs = Attributes(owned),
    };

    /// <summary>
    /// LevelConfId falls back to 0 when the level has no row.
    /// </summary>
    private TreasureDetail Detail(int id, int level) => new()
    {
        TreasureId = id,
        Level = level,
        SkillId = Levels.GetSkillLevelId(id, level),
        LevelConfId = Levels.GetLevelConfig(id, level)?.TypeId ?? 0,
    };
}
