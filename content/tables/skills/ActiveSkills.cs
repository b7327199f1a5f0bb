using Kestrune.Data;
using Kestrune.Pack;

namespace Kestrune.Tables;

/// <summary>
/// The 21 skills that are collected. Each deals about 30 % of the hero's attack a second to a lone boss, 1.6 times that with
/// every grade and a twentieth more with every level; those that hit a whole wave deal less to each. What they do with
/// their numbers stands in content/SkillLogic/active.
/// </summary>
internal static class ActiveSkills
{
    private const int Levels = 20, One = 10000;
    private const double EachSecond = 0.3, GradeGrowth = 1.6;

    /// <summary>What is left to each enemy by a skill that hits several.</summary>
    private const double Area = 0.7;

    /// <param name="Release">Seconds for which it is at work; the cool-down follows them.</param>
    /// <param name="Numbers">The row's parameters, 1 being 10000.</param>
    private sealed record Skill(int Id, int Grade, string Name, double Release, double Cooldown, string Text, Func<Power, double[]> Numbers);

    /// <param name="Cast">Attacks that one cast is worth.</param>
    /// <param name="Growth">1 at the first level.</param>
    private readonly record struct Power(double Cast, double Growth);

    private static readonly Skill[] _skills =
    [
        new(70001, 1, "火球术", 1, 4.5, $"向一个敌人投出火球，对它和身边的敌人造成{Attack(0)}的伤害。",
            p => [p.Cast]),
        new(70002, 1, "飞刀扇", 1, 5.5, $"向前方掷出一扇飞刀，每把对命中的敌人造成{Attack(0)}的伤害。",
            p => [p.Cast / 3.5]),
        new(70003, 1, "落石术", 1, 7, $"召来{Plain(1)}块巨石砸向随机的敌人，每块造成{Attack(0)}的范围伤害。",
            p => [p.Cast / 3, 3]),

        new(70004, 2, "回春术", 3, 12, $"花香环绕英雄，连续{Plain(1)}次恢复{Percent(0)}的最大体力。",
            p => [0.06 * p.Growth, 5]),
        new(70005, 2, "毒雾瓶", 3, 7, $"扔出毒瓶留下毒沼，对其中的敌人造成{Plain(1)}次{Attack(0)}的伤害。",
            p => [p.Cast * Area / 6, 6]),
        new(70006, 2, "豌豆国王", 6, 8, $"种下豌豆国王，{Plain(1)}秒内每秒吐出{Plain(2)}颗豌豆，每颗造成{Attack(0)}的伤害。",
            p => [p.Cast / 12, 6, 2]),

        new(70007, 3, "追踪飞弹", 1, 8, $"发射{Plain(1)}枚自动追踪敌人的飞弹，每枚造成{Attack(0)}的伤害。",
            p => [p.Cast / 6, 6]),
        new(70008, 3, "气球轰炸", 6, 9, $"放出气球，{Plain(1)}秒内每秒投下{Plain(2)}颗炸弹，每颗造成{Attack(0)}的范围伤害。",
            p => [p.Cast * Area / 9, 6, 1.5]),
        new(70009, 3, "猩猩突击队", 1.5, 9, $"{Plain(1)}名猩猩突击队员冲入战场，各对一个敌人造成{Attack(0)}的伤害。",
            p => [p.Cast / 4, 4]),

        new(70010, 4, "陨石天降", 1.5, 11, $"陨石砸向前方，对大范围的敌人造成{Attack(0)}的伤害并将其击飞。",
            p => [p.Cast * Area]),
        new(70011, 4, "金刚大王", 7, 11, $"召唤金刚大王，{Plain(1)}秒内每秒挥出{Plain(2)}记重拳，每拳造成{Attack(0)}的伤害。",
            p => [p.Cast / 9, 7, 1.4]),
        // A quarter is the roar; the rest comes with the hero's own blows.
        new(70012, 4, "狂战之魂", 6, 12, $"怒吼对身边的敌人造成{Attack(0)}的伤害。{Plain(1)}秒内每秒多攻击{Plain(2)}次，普攻伤害提高{Percent(3)}。",
            p => [p.Cast / 4, 6, 1, 0.6 * p.Growth]),

        new(70013, 5, "爆破小队", 2, 11, $"派出{Plain(1)}名爆破兵冲向敌人，每名自爆造成{Attack(0)}的范围伤害。",
            p => [p.Cast * Area / 5, 5]),
        new(70014, 5, "毁灭者", 7, 11, $"召唤毁灭者，{Plain(1)}秒内每秒发动{Plain(2)}轮三连射，每发造成{Attack(0)}的伤害。",
            p => [p.Cast / 30, 7, 1.5]),
        new(70015, 5, "暴风雪", 3.5, 13, $"暴风雪对前方的敌人造成{Plain(1)}次{Attack(0)}的伤害，随后冰刺破土而出，造成{Attack(2)}的伤害。",
            p => [p.Cast * Area * 0.6 / 6, 6, p.Cast * Area * 0.4]),

        new(70016, 6, "万剑归宗", 3, 14, $"降下{Plain(1)}轮飞剑（{Count(3)}%几率成双），每把造成{Attack(0)}的伤害，最后巨剑造成{Attack(2)}的范围伤害。",
            p => [p.Cast * 0.5 / 18, 14, p.Cast * Area * 0.5, 30.0 / One]),
        new(70017, 6, "龙卷风暴", 3.5, 14, $"龙卷风不断卷起前方的敌人，造成{Plain(1)}次{Attack(0)}的伤害。",
            p => [p.Cast * Area / 8, 8]),
        new(70018, 6, "雷霆之怒", 7, 12, $"雷云追击敌人{Plain(1)}秒，每道闪电造成{Attack(0)}的范围伤害。首领还会招来一朵越劈越狠的雷云。",
            p => [p.Cast / 13, 7, 2]),

        // The scripts of the next two count in whole attacks; the second number lets every level tell.
        new(70019, 7, "毁灭激光", 3, 17, $"激光贯穿战场，对前方所有敌人造成十次{Attack(0)}的伤害，余波再造成{Attack(1)}的伤害。",
            p => [Math.Round(p.Cast * Area * 0.8 / 10), p.Cast * Area * 0.2]),
        new(70020, 7, "烈焰轰炸", 4, 17, $"轰炸机投下一排燃烧弹，造成{Attack(0)}的伤害，火海再造成{Plain(2)}次{Attack(1)}的伤害。",
            p => [Math.Round(p.Cast * Area * 0.6), p.Cast * Area * 0.4 / 5, 5]),
        new(70021, 7, "星辰湮灭", 3.5, 19, $"黑洞造成{Plain(1)}次{Attack(0)}的伤害，坍缩时造成{Attack(2)}的伤害，并使其他技能的冷却缩短{Plain(3)}秒。",
            p => [p.Cast * Area * 0.35 / 8, 8, p.Cast * Area * 0.55, 2]),
    ];

    [Ladder]
    public static IEnumerable<SkillDetailConfig> Details() => _skills.Select(skill => new SkillDetailConfig
    {
        TypeId = skill.Id,
        name = skill.Name,
        Grade = skill.Grade,
        CD = Cell(skill.Cooldown),
        During = Cell(skill.Release),
        CN_Description = skill.Text,
    });

    [Ladder]
    public static IEnumerable<SkillLevelConfig> LevelRows() =>
        _skills.SelectMany(skill => Enumerable.Range(1, Levels).Select(level => Row(skill, level)));

    private static SkillLevelConfig Row(Skill skill, int level)
    {
        double growth = 0.95 + 0.05 * level;
        double cast = EachSecond * Math.Pow(GradeGrowth, skill.Grade - 1) * growth * (skill.Release + skill.Cooldown);
        int[] cells = [.. skill.Numbers(new Power(cast, growth)).Select(Cell), 0, 0, 0];
        return new SkillLevelConfig
        {
            TypeId = LevelKey.Of(skill.Id, level),
            skill = skill.Id,
            level = level,
            param0 = cells[0],
            param1 = cells[1],
            param2 = cells[2],
            param3 = cells[3],
        };
    }

    /// <summary>Whole percents where the number is large enough for them, tenths of a percent below.</summary>
    private static int Cell(double number) => (int)Math.Round(Math.Round(number, number < 0.2 ? 3 : 2) * One);

    private static string Attack(int parameter) => $"攻击力{Percent(parameter)}";
    private static string Percent(int parameter) => $"<param=1_{parameter}_______>%";
    private static string Plain(int parameter) => $"<param=0_{parameter}_______>";
    private static string Count(int parameter) => $"<param=2_{parameter}_______>";
}
