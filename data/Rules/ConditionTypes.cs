namespace Kestrune.Data;

/// <summary>
/// What a module may wait for; the numbers stand in the table. 10, 11 and 14 have no rule: a module that waits for one of
/// them stays shut.
/// </summary>
public enum ConditionTypes
{
    None = 0,
    HeroLevel = 1,
    PassStage = 2,
    EnterStage = 3,
    FinishQuest = 4,
    PassBoss = 5,
    PassMoney = 6,
    PassSuppliestage = 7,
    PassHerostage = 8,
    MinePit = 9,
    HasQuest = 12,
    FinishGuide = 13,
    ChallengeHero = 15,
    ZombieHero = 16,

    /// <summary>Another module; means something only as a second condition.</summary>
    Module = 17,
}
