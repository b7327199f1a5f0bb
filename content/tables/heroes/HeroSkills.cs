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
    private const int Cast = 100, One = 10000;

    /// <param name="Text">With places for the four numbers, which the documents read as parameters 0 to 3.</param>
    /// <param name="Damage">Of each hit, in attacks.</param>
    /// <param name="Rest">Seconds from one cast to the earliest next.</param>
    public sealed record Skill(int Id, string Name, string Text, double Damage, double Rest, double Count = 0, double Bonus = 0)
    {
        public string Description => string.Format(CultureInfo.InvariantCulture, Text, Damage, Rest, Count, Bonus);
    }

    // A condition can't read a parameter: how many hits it waits for stands in the text and in the document.
    private static readonly Skill[] _skills =
    [
        new(100001, "勇气斩", "每命中4次挥出一道剑气，对前方所有敌人造成攻击力{0:0%}的伤害。", 1.2, 2),
        new(100002, "发条炮塔", "每{1}秒架起一座炮塔，在{2}秒内连续开火，每发造成攻击力{0:0%}的伤害。", 0.4, 10, Count: 5),
        new(100003, "穿林箭雨", "每命中4次洒下{2}支箭，每支造成攻击力{0:0%}的伤害。", 0.4, 2, Count: 5),
        new(100004, "大厨加餐", "每{1}秒甩出热锅，造成攻击力{0:0%}的范围伤害，并恢复{3:0%}的生命。", 2.4, 7, Bonus: 0.05),
        new(100005, "裂地斧", "每命中5次劈开大地，击飞前方的敌人并造成攻击力{0:0%}的伤害。", 3, 3),
        new(100006, "蜂群出动", "每{1}秒放出{2}只蜜蜂追击敌人，每只造成攻击力{0:0%}的伤害。", 0.6, 6, Count: 5),
        new(100007, "怒海狂涛", "每{1}秒掀起巨浪，冲退前方所有敌人并造成攻击力{0:0%}的伤害。", 3.2, 8),
        new(100008, "群星坠落", "每{1}秒召来{2}颗流星，每颗造成攻击力{0:0%}的范围伤害。", 1.1, 7, Count: 4),
        new(100009, "幽灵灯", "每{1}秒放出{2}只幽灵，每只造成攻击力{0:0%}的伤害，并恢复{3:0%}的生命。", 1.2, 6, Count: 3, Bonus: 0.01),
        new(100010, "圣盾反击", "受击时对周围造成攻击力{0:0%}的伤害，并恢复{3:0%}的生命，每{1}秒一次。", 4, 5, Bonus: 0.06),
        new(100011, "影袭手里剑", "每命中3次掷出一扇手里剑，每枚造成攻击力{0:0%}的伤害。", 0.7, 2),
        new(100012, "雷鸣独奏", "每{1}秒对所有敌人降下攻击力{0:0%}的落雷，普攻伤害在{2}秒内提升{3:0%}。", 6, 8, Count: 4, Bonus: 0.3),
        new(100013, "轨道打击", "每{1}秒呼叫飞船射下{2}道光束，每道造成攻击力{0:0%}的范围伤害。", 2.5, 7, Count: 3),
        new(100015, "真龙吐息", "每{1}秒喷出龙焰，对前方所有敌人造成{2}次攻击力{0:0%}的伤害。", 1.8, 7, Count: 5),
    ];

    public static Skill Of(int heroId) => _skills.Single(skill => skill.Id == heroId);

    [Ladder]
    public static IEnumerable<SkillLevelConfig> LevelRows() =>
        _skills.SelectMany(skill => new[] { Row(skill.Id, skill), Row(skill.Id + Cast, skill) });

    private static SkillLevelConfig Row(int id, Skill skill) => new()
    {
        TypeId = id * 1000 + 1,
        skill = id,
        level = 1,
        param0 = Cell(skill.Damage),
        param1 = Cell(skill.Rest),
        param2 = Cell(skill.Count),
        param3 = Cell(skill.Bonus),
    };

    private static int Cell(double number) => (int)Math.Round(number * One);
}
