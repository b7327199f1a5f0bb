using System.Text.RegularExpressions;
using Kestrune.Data;
using Kestrune.Pack;

namespace Kestrune.Tables;

/// <summary>
/// The levels of the hero raid. The last layer of each is as hard as a stage of the campaign. No clock runs, and a team has up
/// to nine lives, each healed on every layer. So the enemies strike hard rather than stand long, and only on the last layers do
/// they last: a team that is too weak must soon fall, not wear down fifteen gangs at a minute each.
/// </summary>
internal static class RaidLevels
{
    private const int Levels = 24, LevelsAGrade = Levels / RaidEvents.Grades, HpGrowth = 12500, AttackGrowth = 10600;

    /// <summary>Bosses hold layers 5, 10 and 15. The groups are explained in <see cref="RaidEvents"/>.</summary>
    private const string Cards = "1,1,1|1,1,1|2,1,2|1,1,1|3,4|1,1,1|2,1,2|1,1,1|1,2,1|3,5,4|1,1,1|2,1,2|1,1,1|1,2,1|4,5";

    private static IEnumerable<int> All => Enumerable.Range(1, Levels);

    [Ladder]
    public static IEnumerable<HeroRaidStageConfig> Stages() =>
        from level in All
        let grade = 1 + (level - 1) / LevelsAGrade
        select new HeroRaidStageConfig
        {
            TypeId = DungeonConfigTable.Hero + level,
            LevelType = grade,
            LevelEvent = Regex.Replace(Cards, @"\d", number => $"{RaidEvents.Group(grade, int.Parse(number.Value))}"),
        };

    [Ladder]
    public static IEnumerable<HeroRaidConfig> Strengths() =>
        from level in All
        let common = BeforeGrowth(level, hp: 7, attack: BossAttack(level) / 5)
        let boss = BeforeGrowth(level, hp: 70, attack: BossAttack(level))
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
    private static double BossAttack(int level) => Math.Min(110 + 70 * level, 620);

    /// <summary>Ten stages a level, and more where the campaign's steps have become small.</summary>
    private static int StageOf(int level) => Math.Max(55 + 10 * level, 18 * level - 77);

    /// <summary>What has grown to these numbers by the last layer.</summary>
    private static (string Hp, string Attack) BeforeGrowth(int level, double hp, double attack) =>
        Campaign.As(StageOf(level), hp / Math.Pow(HpGrowth / 1e4, Raid.Layers), attack / Math.Pow(AttackGrowth / 1e4, Raid.Layers));
}
