/*
 * Fills the player's dungeon progress from a table of cleared levels, then sets the zombie record
 * from a config row and empties the supplies tickets.
 */
namespace Kestrune.Driver;

/// <summary>Levels that were cleared, a score against the zombie, and one dungeon whose tickets are used up.</summary>
internal sealed class DungeonShare : SampleShare
{
    private static readonly (int Dungeon, int Levels)[] LevelsInAWeek =
        [(DungeonConfigTable.Boss, 19), (DungeonConfigTable.Money, 18), (DungeonConfigTable.Supplies, 16), (DungeonConfigTable.Hero, 5)];

    protected override void Add(Player player, Sample sample)
    {
        var dungeons = player.Get<Dungeons>();
        var rows = player.Tables.Get<DungeonConfigTable>();
        // A passed stage is the dungeon's id plus the levels cleared, so Boss after a week stands
        // at Boss + 19.
        foreach ((int id, int week) in LevelsInAWeek)
            dungeons.Of(id).PassedStage = id + sample.Pick(week, top: rows.LevelCount(id));

        IReadOnlyList<ZombieBossConfig> lives = player.Tables.Get<ZombieBossConfigTable>().Rows;
        // The week's player needs at least 31 rows here.
        ZombieBossConfig best = sample.Pick(week: lives[30], top: lives[^1]);
        Dungeons.Progress zombie = dungeons.Of(DungeonConfigTable.Zombie);
        (zombie.BestLevel, zombie.BestDamage) = (best.level, best.Hp);

        // Paying exactly what is held leaves none.
        player.Pay(ItemId.SuppliesTicket, player.Count(ItemId.SuppliesTicket));
    }
}
