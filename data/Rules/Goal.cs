namespace Kestrune.Data;

/// <summary>
/// What a quest of any list may ask for: its <c>CompleteId</c>. Brackets say what its <c>CompleteCondition</c> narrows the goal
/// to; 0 there means any.
/// </summary>
public enum Goal
{
    // States: read from the player as he is now.
    StageCleared = 190001,  // (stage id) 1 or 0
    AttackLevel = 190004,
    AttackSpeedLevel = 190005,
    HealthLevel = 190006,
    RegenerationLevel = 190007,
    CriticalRateLevel = 190008,
    ItemsWorn = 190009,     // (category)
    ItemsOwned = 190010,    // (category)
    HighestHeroLevel = 190011,
    HeroStars = 190012,
    DungeonLevel = 190013,  // (dungeon) the highest one cleared
    TalentLevels = 190014,  // (1 common, 2 promotion)
    CollectionLevels = 190015,
    StarLevel = 190016,     // (star)
    StarMineLevel = 190017,

    // Counts: reported as they happen.
    EnemiesDefeated = 190002,
    DaysPlayed = 190003,
    AttributeLevelsBought = 190020,
    ItemsSummoned = 190021,  // (summon)
    ItemLevelUps = 190022,   // (category)
    DungeonRuns = 190023,    // (dungeon) ended or swept
    TraitRolls = 190024,
    PitToolsUsed = 190025,
    ResearchesBegun = 190026,
    StarGatherings = 190027,
    BlessingsReceived = 190028,
    WheelTurns = 190029,
    IdleRewardsTaken = 190030,
    LeagueFights = 190031,
    AdvertsWatched = 190032,
}

/// <summary>What tells the two kinds of goals apart.</summary>
public static class Goals
{
    /// <summary>Whether it adds up what happened; every other goal is a state.</summary>
    public static bool IsCount(this Goal goal) => goal is Goal.EnemiesDefeated or Goal.DaysPlayed or >= Goal.AttributeLevelsBought;
}
