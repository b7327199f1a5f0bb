using Kestrune.Data;
using Kestrune.Pack;

namespace Kestrune.Tables;

/// <summary>
/// The ladders of weapons, armour, companions and skills. Each grade is worth three of the one below, and twenty levels nearly
/// treble an item: a well-fed one keeps up with a fresh one of the next grade.
/// </summary>
internal static class Collectibles
{
    private const int Grades = 7, Levels = 20, CopiesToMerge = 5, One = 10000;

    /// <summary>There are fewer skills than anything else, so each counts for more.</summary>
    private const double SkillWeight = 1.5;

    /// <summary>The part of the hero's attack that the weakest companion deals a second, and its growth with each merge.</summary>
    private const double CompanionShare = 0.144, CompanionGrowth = 1.082;

    private static readonly Line Weapons = new(10001, 5), Armour = new(20001, 5), Companions = new(40001, 6), Skills = new(70001, 3);

    /// <summary>
    /// Attacks a second, by place in the grade. They differ, so that a party does not throw in step, but by less than a merge
    /// adds: card and power know only the single blow, which must grow as well.
    /// </summary>
    private static readonly double[] CompanionSpeeds = [0.8, 0.78, 0.82, 0.79, 0.81, 0.77];

    [Ladder]
    public static IEnumerable<WeapnonOwnedConfig> WeaponsOwned() =>
        Owned((key, bonus, cost) => new WeapnonOwnedConfig { TypeId = key, atkPercent = bonus, LevelCost = cost });

    [Ladder]
    public static IEnumerable<ArmorOwnedConfig> ArmourOwned() =>
        Owned((key, bonus, cost) => new ArmorOwnedConfig { TypeId = key, hpPercent = bonus, LevelCost = cost });

    [Ladder]
    public static IEnumerable<CompanionOwnedConfig> CompanionsOwned() =>
        Owned((key, bonus, cost) => new CompanionOwnedConfig { TypeId = key, atkPercent = bonus, LevelCost = cost });

    [Ladder]
    public static IEnumerable<SkillOwnedConfig> SkillsOwned() =>
        Owned((key, bonus, cost) => new SkillOwnedConfig { TypeId = key, atkPercent = (long)(bonus * SkillWeight), LevelCost = cost });

    [Ladder]
    public static IEnumerable<WeapnonEquippedConfig> WeaponsWorn() =>
        Weapons.Steps.Select(step => new WeapnonEquippedConfig { TypeId = step.Key, atkPercent = WornBonus(step) });

    [Ladder]
    public static IEnumerable<ArmorEquippedConfig> ArmourWorn() =>
        Armour.Steps.Select(step => new ArmorEquippedConfig { TypeId = step.Key, hpPercent = WornBonus(step) });

    [Ladder]
    public static IEnumerable<CompanionEquippedConfig> CompanionsWorn() =>
        from step in Companions.Steps
        let speed = CompanionSpeeds[step.Place]
        let merges = (step.Grade - 1) * Companions.EachGrade + step.Place
        let share = CompanionShare * Math.Pow(CompanionGrowth, merges) * (0.95 + 0.05 * step.Level)
        select new CompanionEquippedConfig
        {
            TypeId = step.Key, AtkFactor = (int)Math.Round(One * share / speed), atkSpeed = (int)Math.Round(One * speed),
        };

    [Ladder]
    public static IEnumerable<WeapnonCombineConfig> WeaponMerges() =>
        Weapons.Merges((id, next, cost) => new WeapnonCombineConfig { TypeId = id, NextID = next, Cost = cost });

    [Ladder]
    public static IEnumerable<ArmorCombineConfig> ArmourMerges() =>
        Armour.Merges((id, next, cost) => new ArmorCombineConfig { TypeId = id, NextID = next, Cost = cost });

    [Ladder]
    public static IEnumerable<SkillCombineConfig> SkillMerges() =>
        Skills.Merges((id, next, cost) => new SkillCombineConfig { TypeId = id, NextID = next, Cost = cost });

    private static IEnumerable<T> Owned<T>(Func<int, long, int, T> row) =>
        from grade in Enumerable.Range(1, Grades)
        from level in Enumerable.Range(1, Levels)
        select row(LevelKey.Of(grade, level), OwnedBonus(grade, level), 2 + level / 5);

    /// <summary>2 % at first, and a tenth of that more with each level.</summary>
    private static int OwnedBonus(int grade, int level) => 20 * (int)Math.Pow(3, grade - 1) * (9 + level);

    /// <summary>3 to 5 times the bonus of owning it.</summary>
    private static int WornBonus(Step step) => OwnedBonus(step.Grade, step.Level) * (6 + step.Place) / 2;

    /// <summary>An item at one level. Its place within its grade counts from 0.</summary>
    private readonly record struct Step(int Key, int Grade, int Place, int Level);

    /// <summary>Items with consecutive ids, each merging into the next.</summary>
    private sealed record Line(int First, int EachGrade)
    {
        private int Count => Grades * EachGrade;

        public IEnumerable<Step> Steps =>
            from index in Enumerable.Range(0, Count)
            from level in Enumerable.Range(1, Levels)
            select new Step(LevelKey.Of(First + index, level), index / EachGrade + 1, index % EachGrade, level);

        public IEnumerable<T> Merges<T>(Func<int, int, int, T> row) =>
            Enumerable.Range(First, Count).Select(id => id < First + Count - 1 ? row(id, id + 1, CopiesToMerge) : row(id, 0, 0));
    }
}
