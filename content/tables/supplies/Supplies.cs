/*
 * Holds the catalogue of supplies and spreads it over the game's tables: details, levels, bonuses
 * for owning, draw prices and passive skills. Keepsake.Catalogue turns the list into keepsakes
 * once, and the row methods read that shared array, so item and skill rows agree on ids and
 * levels. Texts and numbers meet in Keepsake, which writes the placeholders and rounds the numbers
 * into parameters.
 */
using Kestrune.Data;
using Kestrune.Pack;

namespace Kestrune.Tables;

/// <summary>The 21 supplies. What they do with their numbers stands in content/SkillLogic/supplies.</summary>
internal static class Supplies
{
    /// <summary>Attack and health for each level of one that is owned, per 10000.</summary>
    private const int OwnedBonus = 500;

    /// <summary>
    /// TopGrade must equal the highest grade in the catalogue: grade 1 weighs 1 &lt;&lt; 6 = 64 and
    /// grade 7 weighs 1. A grade 8 would shift by -1, which C# takes as 31, and give a negative
    /// weight.
    /// </summary>
    private const int CansEachLevel = 10, CansEachDraw = 30, TopGrade = 7;

    /// <summary>
    /// Order is data here: the place in the list sets both ids, the grade (three to each) and the
    /// type within it, so an entry put in the middle moves all that follow. The numbers become
    /// parameters 0 to 3 in the order given, and {1} in a text means the second of them. The first
    /// entry at level 1 gives Blow(4) = 0.15 * 4 = 0.6, stored as 6000.
    /// </summary>
    private static readonly Keepsake[] _all = Keepsake.Catalogue(firstItem: 65001, firstSkill: 50001,
    [
        new("防身干粮", "战斗中每{1}秒扔出硬面包，造成攻击力{0%}的伤害。", p => [p.Blow(4), 4], Casts: true),
        new("绊马索", "此后登场的敌人移速降低{0%}。天赋的护卫无人机增加一架。", p => [0.12 * p.Growth]),
        new("借个火", "攻击力提高{0%}，<skill=70001>火球术</skill>的伤害提高{1%}。", p => [p.Bonus, 2 * p.Growth]),

        new("加餐", "伙伴的伤害提高{0%}，<partner=32>熊族</partner>的攻击力提高{1%}。", p => [1.5 * p.Bonus, 2 * p.Bonus]),
        new("就地取材", "命中8次后铲起石块，造成攻击力{0%}的伤害，冷却{1}秒。", p => [p.Blow(4), 2], Casts: true),
        new("睡个好觉", "体力提高{0%}。", p => [1.5 * p.Bonus]),

        new("吃饱了", "攻击力提高{0%}。", p => [p.Bonus]),
        new("远程校准", "攻击力提高{0%}，<skill=70007>追踪飞弹</skill>的伤害提高{1%}。", p => [0.7 * p.Bonus, p.Growth]),
        new("越吹越旺", "战斗中每{1}秒灯火迸发，对身边的敌人造成攻击力{0%}的伤害。", p => [p.Blast(5), 5], Casts: true),

        new("蜂群", "战斗中每{3}秒放出三只蜜蜂助战{2}秒，每次蜇刺造成伙伴总攻击力{0%}的伤害。", p => [0.15 * p.Growth, 1, 6, 15], Casts: true),
        new("直指要害", "每秒多攻击{0}次。", p => [0.4 * p.Growth]),
        new("轻装上阵", "伙伴的攻击速度提高{0%}。", p => [1.2 * p.Bonus]),

        new("见者有份", "每有一名伙伴上阵，攻击力提高{0%}。", p => [p.Bonus / 4]),
        new("晶簇", "战斗中每{1}秒敲出一片水晶，造成攻击力{0%}的范围伤害。", p => [p.Blast(7), 7], Casts: true),
        new("安营扎寨", "至少4名伙伴上阵时，攻击力和体力提高{0%}。", p => [1.1 * p.Bonus]),

        new("起死回生", "攻击力提高{1%}。体力降至30%时恢复{0%}的体力，每场战斗一次。", p => [0.3 * p.Growth, p.Bonus], Casts: true),
        new("钻穿它", "战斗中每{1}秒钻击最近的敌人，造成{2}次攻击力{0%}的伤害。", p => [p.Blow(9) / 6, 9, 6], Casts: true),
        new("凌空", "攻击力提高{0%}，并有{1%}的几率闪避敌人的攻击。<partner=2>飞行伙伴</partner>的攻击力提高{2%}。",
            p => [p.Bonus, 0.03 * p.Growth, 2 * p.Bonus]),

        new("延年益寿", "攻击力和体力提高{2%}。战斗中每{1}秒恢复{0%}的最大体力。", p => [0.02 * p.Growth, 8, p.Bonus], Casts: true),
        new("解锁", "攻击力提高{0%}。施放技能时，最长的技能冷却缩短{1}秒。", p => [p.Bonus, 0.4 * p.Growth]),
        new("空中支援", "战斗中每{1}秒飞艇投下{2}颗炸弹，每颗造成攻击力{0%}的范围伤害。", p => [p.Blast(10) / 3, 10, 3], Casts: true),
    ]);

    /// <summary>Each grade is half as likely as the one below, so the best of a type tend to come last.</summary>
    [Ladder]
    public static IEnumerable<SuppliesDetailConfig> Details() => _all.Select(supply => new SuppliesDetailConfig
    {
        TypeId = supply.ItemId,
        SuppliesType = supply.Type,
        Weight = 1 << (TopGrade - supply.Grade),
        EquippedDescription = supply.Description,
    });

    [Ladder]
    public static IEnumerable<SuppliesLevelConfig> Levels() =>
        from supply in _all
        from level in Keepsake.Levels
        select new SuppliesLevelConfig
        {
            // The item row and its skill row share the level, so raising a supply also moves it to
            // the next row of its passive skill.
            TypeId = LevelKey.Of(supply.ItemId, level),
            SuppliesId = supply.ItemId,
            Level = level,
            SkillId = LevelKey.Of(supply.SkillId, level),
        };

    /// <summary>
    /// Levels here belong to a type, not to a single supply: 3 types by 45 levels make 135 rows.
    /// Level 45 gives 22500, or 225 %, and its row costs 450.
    /// </summary>
    [Ladder]
    public static IEnumerable<SuppliesOwnedConfig> OwnedBonuses() =>
        from type in Enumerable.Range(1, Keepsake.Types)
        from level in Keepsake.Levels
        select new SuppliesOwnedConfig
        {
            TypeId = LevelKey.Of(type, level),
            SuppliesType = type,
            Level = level,
            atkPercent = OwnedBonus * level,
            hpPercent = OwnedBonus * level,
            LevelCost = $"{CansEachLevel * level}",
        };

    /// <summary>A draw without a row would be free.</summary>
    [Ladder]
    public static IEnumerable<SuppliedCostConfig> DrawPrices() =>
        Enumerable.Range(1, _all.Length).Select(nth => new SuppliedCostConfig { TypeId = nth, Cost = $"{CansEachDraw * nth}" });

    [Ladder]
    public static IEnumerable<SkillDetailConfig> Skills() => _all.Select(supply => supply.Skill);

    /// <summary>
    /// Supplies that cast have a second set of rows, with skill ids 100 higher and the same
    /// numbers; Skills describes just the passive one.
    /// </summary>
    [Ladder]
    public static IEnumerable<SkillLevelConfig> SkillLevels() => _all.SelectMany(supply => supply.SkillLevels);
}
