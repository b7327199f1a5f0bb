using Kestrune.Data;
using Kestrune.Pack;

namespace Kestrune.Tables;

/// <summary>
/// The skills of talents and synergies. Each is a buff that casts the skill whose id is 100 higher, with a rest between
/// (content/SkillLogic/talents and traits). Parameter 0 is its strength, parameter 1 the rest.
/// </summary>
internal static class GrowthSkills
{
    private const int Cast = 100, One = 10000, Passive = 1;

    /// <param name="Text">With places for strength and rest.</param>
    /// <param name="First">Its strength at level 1, in attacks or of full health.</param>
    /// <param name="Step">What each further level adds.</param>
    /// <param name="Rest">Seconds.</param>
    /// <param name="Casts">It works through a second skill, which reads the same numbers.</param>
    private sealed record Skill(int Id, string Name, string Text, double First, double Step, int Rest, int Levels, bool Casts = true);

    private static readonly Skill[] _skills =
    [
        new(71001, "护卫无人机", "无人机助战，每秒造成{0}伤害", 0.12, 0.02, 8, Levels: 10, Casts: false),
        new(71002, "荆棘突刺", "每{1}秒刺出荆棘，造成{0}范围伤害", 1.1, 0.1, 6, Levels: 10),
        new(71003, "生命树液", "受击时恢复{0}体力，间隔{1}秒", 0.03, 0.01, 10, Levels: 10),
        new(71004, "星辰之果", "每{1}秒星果坠落，造成{0}范围伤害", 5, 0.5, 8, Levels: 10),
        new(72001, "烈焰喷涌", "每{1}秒喷出烈焰，造成{0}范围伤害", 1.5, 3, 6, Levels: 2),
        new(72002, "潮汐之泉", "受击时恢复{0}体力，间隔{1}秒", 0.05, 0.07, 8, Levels: 2),
        new(72003, "疾风之刃", "每{1}秒斩出风刃，造成{0}范围伤害", 0.75, 1.5, 3, Levels: 2),
        new(72004, "骄阳灼射", "每{1}秒灼烧一个敌人，造成{0}伤害", 2.5, 5, 7, Levels: 2),
        new(72005, "暗月斩", "每{1}秒斩击一个敌人，造成{0}伤害", 1.5, 3, 4, Levels: 2),
    ];

    [Ladder]
    public static IEnumerable<SkillDetailConfig> Details() => _skills.Select(skill => new SkillDetailConfig
    {
        TypeId = skill.Id,
        name = skill.Name,
        skillBelongs = Passive,
        CN_Description = string.Format(skill.Text, "<param=1_0_______>%", "<param=0_1_______>"),
    });

    [Ladder]
    public static IEnumerable<SkillLevelConfig> LevelRows() =>
        from skill in _skills
        from id in skill.Casts ? new[] { skill.Id, skill.Id + Cast } : [skill.Id]
        from level in Enumerable.Range(1, skill.Levels)
        select Row(id, skill, level);

    public static SkillLevelConfig LevelRow(int id, int level) => Row(id, _skills.Single(skill => skill.Id == id), level);

    private static SkillLevelConfig Row(int id, Skill skill, int level) => new()
    {
        TypeId = LevelKey.Of(id, level),
        skill = id,
        level = level,
        param0 = (int)Math.Round((skill.First + skill.Step * (level - 1)) * One),
        param1 = skill.Rest * One,
    };
}
