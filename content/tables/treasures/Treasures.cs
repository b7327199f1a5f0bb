/*
 * Holds the catalogue of treasures and makes from it the tables of their details, levels and
 * passive skills. Keepsake.Catalogue builds the shared array once, with ids, grade and type taken
 * from each entry's place, and the row methods all read it. Buying prices come from a list by
 * grade, while level prices and the bonuses for owning are worked out from grade and level.
 */
using Kestrune.Data;
using Kestrune.Pack;

namespace Kestrune.Tables;

/// <summary>The 21 treasures. What they do with their numbers stands in content/SkillLogic/treasures.</summary>
internal static class Treasures
{
    /// <summary>Attack and health for each grade and level of one that is owned, per 10000.</summary>
    private const int OwnedBonus = 200;

    /// <summary>
    /// One entry for each grade, read at Grade - 1. A 22nd treasure would be of grade 8 and run
    /// past the end.
    /// </summary>
    private static readonly (int Bronze, int Silver, int Gold)[] _priceByGrade =
        [
            (20_000, 0, 0), (30_000, 3000, 0), (50_000, 8000, 0), (80_000, 20_000, 1000),
            (150_000, 40_000, 3000), (300_000, 80_000, 8000), (600_000, 160_000, 20_000),
        ];

    /// <summary>
    /// Three entries make a grade, and their order within it makes the type. Item and skill ids
    /// share the same numbers but key different tables. The place of a number is its parameter: the
    /// tenth entry keeps a 0 in front so that its rest stays parameter 1, falling from 30 seconds
    /// at level 1 to 8 at level 45.
    /// </summary>
    private static readonly Keepsake[] _all = Keepsake.Catalogue(firstItem: 60001, firstSkill: 60001,
    [
        new("岁月沉淀", "体力提高{0%}。", p => [1.5 * p.Bonus]),
        new("呼朋引伴", "伙伴的伤害提高{0%}，<partner=4>犬族</partner>的攻击力提高{1%}。", p => [1.5 * p.Bonus, 2 * p.Bonus]),
        new("远古凝视", "攻击力提高{0%}。天赋的护卫无人机换上金色涂装。", p => [p.Bonus]),

        new("碎碎平安", "受击时花瓶砸向最近的敌人，造成攻击力{0%}的伤害，冷却{1}秒。", p => [p.Blow(5), 3], Casts: true),
        new("一鼓作气", "命中10次后擂响战鼓，{2}秒内每秒多攻击{0}次，冷却{1}秒。", p => [0.8 * p.Growth, 8, 4], Casts: true),
        new("狐影", "有{0%}的几率闪避敌人的攻击。", p => [0.04 * p.Growth]),

        new("一盏清茶", "战斗中每{1}秒恢复{0%}的最大体力。", p => [0.04 * p.Growth, 8], Casts: true),
        new("偷来的时间", "首领战和副本的时限延长{0}秒。", p => [4 * p.Growth]),
        new("好运连连", "暴击伤害提高{0%}。", p => [5 * p.Bonus]),

        new("半个愿望", "战斗中每{1}秒随机施放一个已拥有的史诗技能。", p => [0, 30.5 - 0.5 * p.Level], Casts: true),
        new("自鸣之弦", "战斗中每{1}秒向前方每个敌人弹出音符，造成攻击力{0%}的伤害。", p => [p.Blast(5), 5], Casts: true),
        new("看穿一切", "此后登场的敌人攻击力降低{0%}。", p => [p.Bonus]),

        new("不竭之泉", "技能的伤害提高{0%}。", p => [2 * p.Bonus]),
        new("大海的回答", "战斗中每{1}秒掀起海浪，造成攻击力{0%}的范围伤害并击退敌人。", p => [p.Blast(9), 9], Casts: true),
        new("破财消灾", "首领在场时每{1}秒吐出金币，造成攻击力{0%}的伤害。", p => [1.3 * p.Blow(3), 3], Casts: true),

        new("千年炉火", "战斗中每{1}秒燃起紫焰，造成{2}次攻击力{0%}的范围伤害。", p => [p.Blast(8) / 4, 8, 4], Casts: true),
        new("月光", "施放技能时月光照向一个敌人，造成攻击力{0%}的伤害，冷却{1}秒。", p => [p.Blow(4), 3], Casts: true),
        new("太阳王", "战斗中每{1}秒化身太阳王，{2}秒内普攻伤害提高{0%}。", p => [2 * p.Growth, 14, 6], Casts: true),

        new("丰饶", "攻击力和体力提高{0%}，伙伴的伤害提高{1%}，<partner=64>植物伙伴</partner>的攻击力提高{2%}。",
            p => [p.Bonus, 1.5 * p.Bonus, 2 * p.Bonus]),
        new("天界钟声", "战斗中每{1}秒鸣钟，造成攻击力{0%}的范围伤害，技能冷却缩短{2}秒。", p => [0.8 * p.Blast(12), 12, 1], Casts: true),
        new("龙之胎动", "攻击力提高{2%}。战斗中每{1}秒降下龙炎，造成攻击力{0%}的范围伤害。", p => [0.7 * p.Blast(10), 10, p.Bonus],
            Casts: true),
    ]);

    [Ladder]
    public static IEnumerable<StarTreasuresDetailConfig> Details() =>
        from treasure in _all
        let price = _priceByGrade[treasure.Grade - 1]
        select new StarTreasuresDetailConfig
        {
            TypeId = treasure.ItemId,
            TreasuresType = treasure.Type,
            BronzeBuyCost = $"{price.Bronze}",
            SilverBuyCost = $"{price.Silver}",
            GoldBuyCost = $"{price.Gold}",
            EquippedDescription = treasure.Description,
        };

    [Ladder]
    public static IEnumerable<StarTreasuresLevelConfig> Levels() =>
        from treasure in _all
        from level in Keepsake.Levels
        select new StarTreasuresLevelConfig
        {
            // The divisions are whole, so prices rise in steps. Grade 2 at level 5 costs 200 * (8
            // + 10 + 5) = 4600 bronze and 100 * (1 + 1) = 200 silver. Silver is 0 for grade 1, and
            // gold is 0 up to grade 3; from grade 4 its factor rises at levels 15, 30 and 45. The
            // bonus is a total as well: grade 7 at level 45 gives 63000, or 630 %.
            TypeId = LevelKey.Of(treasure.ItemId, level),
            StarTreasureId = treasure.ItemId,
            Level = level,
            SkillId = LevelKey.Of(treasure.SkillId, level),
            BronzeLevelCost = $"{100 * treasure.Grade * (8 + 2 * level + level * level / 5)}",
            SilverLevelCost = $"{100 * (treasure.Grade - 1) * (1 + level / 3)}",
            GoldLevelCost = $"{100 * Math.Max(0, treasure.Grade - 3) * (1 + level / 15)}",
            atkPercent = OwnedBonus * treasure.Grade * level,
            hpPercent = OwnedBonus * treasure.Grade * level,
        };

    [Ladder]
    public static IEnumerable<SkillDetailConfig> Skills() => _all.Select(treasure => treasure.Skill);

    /// <summary>
    /// A treasure that casts brings 90 rows instead of 45, the second half under its skill id plus
    /// 100, so first skill ids must leave that range free.
    /// </summary>
    [Ladder]
    public static IEnumerable<SkillLevelConfig> SkillLevels() => _all.SelectMany(treasure => treasure.SkillLevels);
}
