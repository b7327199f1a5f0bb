using System.Globalization;
using Kestrune.Data;
using Kestrune.Pack;

namespace Kestrune.Tables;

/// <summary>
/// Each hero's own skill, which has his id. It is passive: a buff that now and then casts the skill whose id is 100 higher
/// (content/SkillLogic/heroes). It deals about 30 % of his attack a second, 1.3 times that with every grade.
/// </summary>
internal static class HeroSkills
{
    private const int Cast = 100, One = 10000, Passive = 1, RestParameter = 4;

    /// <param name="Rest">Seconds from one cast to the earliest next: parameter 4.</param>
    /// <param name="Text">Its places are the parameters, as the documents number them.</param>
    /// <param name="Numbers">The parameters from 0 on; the first is each hit's damage.</param>
    public sealed record Skill(int Id, string Name, double Rest, string Text, params double[] Numbers)
    {
        public string Description => string.Format(CultureInfo.InvariantCulture, Text,
            [.. Enumerable.Range(0, RestParameter + 1).Select(index => (object)this[index])]);

        public double this[int parameter] => parameter == RestParameter ? Rest : Numbers.ElementAtOrDefault(parameter);
    }

    // A condition can't read a parameter: how many hits it waits for stands in the text and in the document.
    private static readonly Skill[] _skills =
    [
        new(100001, "勇气斩", 1, "每命中4次挥出一道剑气，对前方所有敌人造成攻击力{0:0%}的伤害。", 1.2),
        new(100002, "发条炮塔", 10, "每{4}秒架起一座炮塔，连续开火{1}秒，每发造成攻击力{0:0%}的伤害。", 0.4, 5, 2),
        new(100003, "穿林箭雨", 1.5, "每命中4次洒下{1}支箭，各造成攻击力{0:0%}的伤害。", 0.4, 5),
        new(100004, "大厨加餐", 7, "每{4}秒甩出热锅，造成攻击力{0:0%}的范围伤害，并恢复{1:0%}的体力。", 2.4, 0.05),
        new(100005, "裂地斧", 3, "每命中5次劈开大地，击飞前方的敌人并造成攻击力{0:0%}的伤害。", 3),
        new(100006, "蜂群出动", 10, "每{4}秒放出蜂群助战{2}秒，每次蜇刺造成伙伴总攻击力{0:0%}的伤害。", 0.3, 1, 6),
        new(100007, "怒海狂涛", 8, "每{4}秒掀起巨浪，冲退前方所有敌人并造成攻击力{0:0%}的伤害。", 3.2),
        new(100008, "群星坠落", 7, "每{4}秒召来{1}颗流星，各造成攻击力{0:0%}的范围伤害。", 1.1, 4),
        new(100009, "幽灵灯", 10, "每{4}秒点亮提灯，对所有敌人造成攻击力{0:0%}的伤害，并唤出幽灵助战{1}秒。", 5, 7),
        new(100010, "圣盾反击", 5, "受击时对周围造成攻击力{0:0%}的伤害，并恢复{1:0%}的体力，每{4}秒一次。", 4, 0.06),
        new(100011, "影袭手里剑", 2.5, "每命中3次掷出{1}枚追踪敌人的手里剑，各造成攻击力{0:0%}的伤害。", 0.75, 4),
        new(100012, "雷鸣独奏", 8, "每{4}秒降下落雷，对所有敌人造成攻击力{0:0%}的伤害，普攻伤害提升{2:0%}，持续{1}秒。", 6, 4, 0.3),
        new(100013, "轨道打击", 7, "每{4}秒呼叫飞船射下{1}道光束，每道造成攻击力{0:0%}的范围伤害。", 2.5, 3),
        new(100015, "真龙吐息", 7, "每{4}秒喷出龙焰，对前方所有敌人造成{1}次攻击力{0:0%}的伤害。", 1.8, 5),
    ];

    public static Skill Of(int heroId) => Array.Find(_skills, skill => skill.Id == heroId)
        ?? throw new InvalidDataException($"hero {heroId} has no skill in HeroSkills.cs");

    [Ladder]
    public static IEnumerable<SkillDetailConfig> Details() => _skills.Select(skill => new SkillDetailConfig
    {
        TypeId = skill.Id,
        name = skill.Name,
        skillBelongs = Passive,
        CN_Description = skill.Description,
    });

    [Ladder]
    public static IEnumerable<SkillLevelConfig> LevelRows() =>
        _skills.SelectMany(skill => new[] { Row(skill.Id, skill), Row(skill.Id + Cast, skill) });

    private static SkillLevelConfig Row(int id, Skill skill) => new()
    {
        TypeId = LevelKey.Of(id, 1),
        skill = id,
        level = 1,
        param0 = Cell(skill[0]),
        param1 = Cell(skill[1]),
        param2 = Cell(skill[2]),
        param3 = Cell(skill[3]),
        param4 = Cell(skill[4]),
    };

    private static int Cell(double number) => (int)Math.Round(number * One);
}
