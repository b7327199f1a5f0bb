/*
 * Names the keys under which single constants stand in the table that ConfigTables.Constants
 * returns; the numbers are row keys, not the constants' values.
 */
namespace Kestrune.Data;

/// <summary>The rows of <see cref="InitConfig"/>. Each says what it means; a new one is 900000 + 1000 × module + n.</summary>
public static class ConstantId
{
    /// <summary>
    /// By the rule above, 905001 is row 1 of module 5, Mail, and 955001 is row 1 of module 55,
    /// EquipmentSummon. Keys below 900000 do not follow it.
    /// </summary>
    public const int DailyReset = 990001, HeroMoveSpeed = 990002, HeroReach = 990003;
    public const int DoubleHitUnlock = 24, TripleHitUnlock = 25;
    /// <summary>
    /// ExpStone and GrowthStone, like TalentPoint, PromotionPoint and TraitEssence below, also
    /// exist in ItemId with other numbers. Both are plain ints, so the compiler accepts a mix-up: 5
    /// here, 90003 there.
    /// </summary>
    public const int FirstHero = 2, ExpStone = 5, GrowthStone = 6, FirstPayHero = 102601, MemberDailyReward = 260303;
    public const int NecklacePowder = 8, NecklaceCapacity = 103501;
    public const int TalentPoint = 11, PromotionPoint = 12, TalentResetPrice = 26, PromotionResetPrice = 27;
    public const int TraitEssence = 15, TraitRollPrice = 16, TraitLockPrice = 17;
    public const int WheelDailyTurns = 9, WheelFreeTurns = 23;
    public const int FlyingChestInterval = 102701, FlyingChestDuration = 102703;
    public const int IdleMostSeconds = 103901, IdleExtraInterval = 103905, IdleExtraMinutes = 906001;
    public const int WelcomeMailDiamonds = 905001, AdvertMailDiamonds = 905002, WeeklyMailParcel = 905003;
    public const int PassLevelExp = 102301, PassMostBoxes = 102302, PassBoxItem = 102303, PassExpItem = 260304;
    public const int PassBoxContent = 908001, PassSeasonDays = 908002;
    public const int LeagueEntryPrices = 103806, LeagueRefreshPrices = 103808, LeagueFirstBattles = 103811;
    public const int PickaxeCapacity = 103602, PickaxeInterval = 950001;
    public const int ResearchDiamondsAMinute = 14, ResearchAdvertSeconds = 101301;
    public const int FirstEquipmentDraw = 955001, FirstSkillDraw = 956001, FirstCompanionDraw = 957001;
}
