using Kestrune.Data;
using Kestrune.Pack;

namespace Kestrune.Tables;

/// <summary>What necklaces grant, what strengthening them costs, and which skill each one favours.</summary>
internal static class NecklaceLevels
{
    private const int FirstNecklace = 30001, OfAGrade = 3, Grades = 7, Strengthenings = 20;

    /// <summary>What a member of the club wins in the last raid.</summary>
    private const int TopLevel = 51;

    /// <summary>A skill of the necklace's grade, or near it. Never one that leaves its damage to a summon or a fire: those gain nothing.</summary>
    private static readonly int[] _skills =
    [
        70001, 70002, 70003,
        70005, 70001, 70003,
        70007, 70005, 70009,
        70010, 70007, 70009,
        70015, 70010, 70017,
        70016, 70017, 70015,
        70019, 70016, 70021,
    ];

    [Ladder]
    public static IEnumerable<NecklacelevelConfig> Bonuses() =>
        from grade in Enumerable.Range(1, Grades)
        from level in Enumerable.Range(1, TopLevel + Strengthenings)
        let bonus = 300 * grade * level
        select new NecklacelevelConfig
        {
            TypeId = NecklacelevelConfigTable.GetKey(grade, level), grade = grade, level = level, atkPercent = bonus, hpPercent = bonus,
        };

    /// <summary>Dismantling gives back most of the powder that went in, so that nobody fears to strengthen what he will replace.</summary>
    [Ladder]
    public static IEnumerable<NecklacePowderConfig> Powder() =>
        from grade in Enumerable.Range(1, Grades)
        from level in Enumerable.Range(0, Strengthenings + 1)
        let spent = Enumerable.Range(0, level).Sum(Cost)
        select new NecklacePowderConfig
        {
            TypeId = NecklacePowderConfigTable.GetKey(grade, level), grade = grade, level = level,
            EnhanceCost = Cost(level), Dismantle = 5 * grade + spent * 8 / 10,
        };

    [Ladder]
    public static IEnumerable<NecklaceSkillConfig> Skills() =>
        from entry in _skills.Index()
        from level in Enumerable.Range(1, TopLevel)
        let necklace = FirstNecklace + entry.Index
        let grade = entry.Index / OfAGrade + 1
        select new NecklaceSkillConfig
        {
            TypeId = NecklaceSkillConfigTable.GetKey(necklace, level), necklaceItemId = necklace, level = level,
            skill = entry.Item, skillDamageBonus = 1000 * grade + 200 * level,
        };

    private static int Cost(int level) => 20 * (level + 1);
}
