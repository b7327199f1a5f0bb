namespace Kestrune.Data;

/// <summary>The rows of <see cref="ModuleConfig"/>: everything that a gate opens.</summary>
public static class ModuleId
{
    // Beside the battle.
    public const int Blessings = 2, Club = 3, Mail = 5, IdleReward = 6, Wheel = 7, Pass = 8, DailyQuests = 9, Collection = 10;
    public const int SevenDays = 11, League = 12, GoldChest = 14, DiamondChest = 15, CoolDownChest = 16, SignIn = 17;

    public const int HeroTab = 19, CompanionTab = 32, DungeonTab = 43, ActivityTab = 49, ShopTab = 54;

    // Behind the tabs, from left to right.
    public const int HeroRoster = 20, Weapons = 21, Armour = 22, Necklaces = 23, Skills = 24;
    public const int Supplies = 38, Talents = 39, Promotion = 40, Traits = 41;
    public const int BossDungeon = 44, GoldDungeon = 45, SuppliesDungeon = 46, ZombieDungeon = 47, HeroRaid = 48;
    public const int Pit = 50, Research = 51, StarMine = 52, Treasures = 53;
    public const int EquipmentSummon = 55, SkillSummon = 56, CompanionSummon = 57;

    // A slot's module is the first one plus its index.
    public const int FirstSkillSlot = 25, LastSkillSlot = 30, FirstCompanionSlot = 33, LastCompanionSlot = 37;
}
