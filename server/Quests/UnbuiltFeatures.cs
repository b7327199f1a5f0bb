/*
 * Tells whether a quest depends on a module whose gate is shut. Block takes the module ids that
 * ModulesFor gives for the quest's goal and Of, and tests the Condition of each one's config row
 * through a ModuleGate. Nothing is kept between calls.
 */
using Kestrune.Data;
using static Kestrune.Data.ItemConfigTable;

namespace Kestrune.Server;

/// <summary>The main quest line must not end at a feature whose gate is still shut for everybody.</summary>
internal static class UnbuiltFeatures
{
    /// <summary>
    /// One shut gate among several is enough. Without modules Any is false, so such a quest is not
    /// blocked. Each id listed below needs a row in the table, as its Condition is read unchecked.
    /// </summary>
    public static bool Block(Quest quest, ConfigTables tables) => ModulesFor(quest)
        .Any(module => new ModuleGate(tables.Get<ModuleConfigTable>().GetConfigItemById(module)!.Condition).IsShut);

    /// <summary>
    /// The first arm that matches wins, so TalentLevels with 2 has to stand before its catch-all: 2
    /// gives Promotion, 1 gives Talents. ItemsWorn, ItemsOwned or DungeonRuns with an Of not listed
    /// ends at the empty array.
    /// </summary>
    private static int[] ModulesFor(Quest quest) => (quest.Goal, quest.Of) switch
    {
        (Goal.ItemsWorn, Category_Weapon) => [ModuleId.Weapons, ModuleId.EquipmentSummon],
        (Goal.ItemsWorn, Category_Skill) => [ModuleId.Skills, ModuleId.SkillSummon],
        (Goal.ItemsWorn, Category_Companion) => [ModuleId.CompanionTab, ModuleId.CompanionSummon],
        (Goal.ItemsWorn, Category_Necklace) => [ModuleId.Necklaces, ModuleId.HeroRaid],
        (Goal.ItemsOwned, Category_Supplies) => [ModuleId.Supplies],
        (Goal.ItemsOwned, Category_Treasure) => [ModuleId.Treasures],
        (Goal.DungeonRuns, DungeonConfigTable.Boss) => [ModuleId.BossDungeon],
        (Goal.DungeonRuns, DungeonConfigTable.Money) => [ModuleId.GoldDungeon],
        (Goal.DungeonRuns, DungeonConfigTable.Hero) => [ModuleId.HeroRaid],
        (Goal.TalentLevels, 2) => [ModuleId.Promotion],
        (Goal.TalentLevels, _) => [ModuleId.Talents],
        (Goal.HighestHeroLevel, _) => [ModuleId.HeroRoster],
        (Goal.ItemsSummoned, _) => [ModuleId.EquipmentSummon],
        (Goal.CollectionLevels, _) => [ModuleId.Collection, ModuleId.EquipmentSummon],
        (Goal.BlessingsReceived, _) => [ModuleId.Blessings],
        (Goal.PitToolsUsed, _) => [ModuleId.Pit],
        (Goal.ResearchesBegun, _) => [ModuleId.Research],
        (Goal.WheelTurns, _) => [ModuleId.Wheel],
        (Goal.TraitRolls, _) => [ModuleId.Traits],
        (Goal.StarLevel, _) => [ModuleId.StarMine],
        (Goal.LeagueFights, _) => [ModuleId.League],
        _ => [],
    };
}
