using Kestrune.Data;
using Kestrune.Pack;

namespace Kestrune.Tables;

/// <summary>
/// The levels of the hero raid. The last layer of each is as hard as a stage of the campaign: its enemies are stronger than
/// that stage's by what the cards and the rest of the team have added by then.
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
        let common = BeforeGrowth(level, hp: 100, attack: 8)
        let boss = BeforeGrowth(level, hp: 1100, attack: 40)
        select new HeroRaidConfig
        {
            TypeId = DungeonConfigTable.Hero + level,
            NextStageId = level < Levels ? DungeonConfigTable.Hero + level + 1 : 0,
            NormalHp = common.Hp, NormalHpFactor = HpGrowth, NormalAtk = common.Attack, NormalAtkFactor = AttackGrowth,
            BossHp = boss.Hp, BossHpFactor = HpGrowth, BossAtk = boss.Attack, BossAtkFactor = AttackGrowth,
            NecklaceLevel = 2 * level,
            ExtraReward = $"{ItemId.Powder}_30,{ItemId.PromotionPoint}_10",
        };

    /// <summary>What has grown to these numbers by the last layer.</summary>
    private static (string Hp, string Attack, string Gold) BeforeGrowth(int level, double hp, double attack) =>
        Campaign.As(55 + 10 * level, hp / Math.Pow(HpGrowth / 1e4, Raid.Layers), attack / Math.Pow(AttackGrowth / 1e4, Raid.Layers));
}
