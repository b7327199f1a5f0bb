namespace Kestrune.Data;

/// <summary>The rows of <see cref="AdvertisementConfig"/>, by what they pay for. Dungeons and flying chests name their own.</summary>
public static class AdvertId
{
    public const int EquipmentSummon = 1, SkillSummon = 2, CompanionSummon = 3;
    public const int StrengthBlessing = 7, WealthBlessing = 8, WisdomBlessing = 9;
    public const int Mail = 10, Wheel = 11, League = 20, Research = 21, FasterFight = 22, ExtraIdleReward = 23;
    public const int RaidRefresh = 24, StarMineSpeedUp = 27, DailyQuest = 28;

    // These give their items by themselves.
    public const int Pickaxes = 12, Drill = 13, Bombs = 14, ExpStones = 25, TraitEssence = 26;
}
