using Kestrune.Data;
using Kestrune.Pack;

namespace Kestrune.Tables;

/// <summary>
/// The levels of the hero raid. The last layer of each is as hard as a stage of the campaign. No clock runs, so the enemies
/// strike hard rather than stand long: a level that is too hard must end in defeat, not in a fight that nobody can win.
/// </summary>
internal static class RaidLevels
{
    private const int Levels = 24, LevelsAGrade = 6, HpGrowth = 11200, AttackGrowth = 10700;

    /// <summary>Bosses hold layers 5, 10 and 15. The groups are explained in HeroRaidEventConfig.txt.</summary>
    private const string Cards = "1,1,1|1,1,1|2,1,2|1,1,1|3,4|1,1,1|2,1,2|1,1,1|1,2,1|3,5,4|1,1,1|2,1,2|1,1,1|1,2,1|4,5";

    private static IEnumerable<int> All => Enumerable.Range(1, Levels);

    [Ladder]
    public static IEnumerable<HeroRaidStageConfig> Stages() => All.Select(level => new HeroRaidStageConfig
    {
        TypeId = DungeonConfigTable.Hero + level, LevelType = 1 + (level - 1) / LevelsAGrade, LevelEvent = Cards,
    });

    [Ladder]
    public static IEnumerable<HeroRaidConfig> Strengths() =>
        from level in All
        let common = BeforeGrowth(level, hp: 16, attack: BossAttack(level) / 5)
        let boss = BeforeGrowth(level, hp: 165, attack: BossAttack(level))
        select new HeroRaidConfig
        {
            TypeId = DungeonConfigTable.Hero + level,
            NextStageId = level < Levels ? DungeonConfigTable.Hero + level + 1 : 0,
            NormalHp = common.Hp, NormalHpFactor = HpGrowth, NormalAtk = common.Attack, NormalAtkFactor = AttackGrowth,
            BossHp = boss.Hp, BossHpFactor = HpGrowth, BossAtk = boss.Attack, BossAtkFactor = AttackGrowth,
            NecklaceLevel = 2 * level,
            ExtraReward = $"{ItemId.Powder}_30,{ItemId.PromotionPoint}_10",
        };

    /// <summary>Every hero of the team is a life, and the team fills in the first week.</summary>
    private static double BossAttack(int level) => Math.Min(45 + 30 * level, 255);

    /// <summary>What has grown to these numbers by the last layer.</summary>
    private static (string Hp, string Attack, string Gold) BeforeGrowth(int level, double hp, double attack) =>
        Campaign.As(55 + 10 * level, hp / Math.Pow(HpGrowth / 1e4, Raid.Layers), attack / Math.Pow(AttackGrowth / 1e4, Raid.Layers));
}
