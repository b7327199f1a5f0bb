using System.Text.RegularExpressions;
using Kestrune.Data;

namespace Kestrune.Tables;

/// <summary>A treasure or supply with its passive skill, whose level is its own. Each grade has one of each type.</summary>
/// <param name="Index">Its place in the catalogue, from 0.</param>
internal sealed record Keepsake(int Index, int ItemId, int SkillId, WornEffect Effect)
{
    public const int Types = 3, TopLevel = 45, One = 10000;

    /// <summary>The skill that a passive one casts has an id this much higher, and reads the same numbers.</summary>
    private const int CastOffset = 100;

    public static IEnumerable<int> Levels => Enumerable.Range(1, TopLevel);

    public int Grade => Index / Types + 1;
    public int Type => Index % Types + 1;

    public string Description => Regex.Replace(Effect.Text, @"\{(\d)(%?)\}", place =>
        $"<param={place.Groups[2].Length}_{place.Groups[1].Value}_______>{place.Groups[2].Value}");

    public SkillDetailConfig Skill =>
        new() { TypeId = SkillId, name = Effect.Name, Grade = Grade, skillBelongs = 1, CN_Description = Description };

    public IEnumerable<SkillLevelConfig> SkillLevels =>
        from skill in Effect.Casts ? new[] { SkillId, SkillId + CastOffset } : new[] { SkillId }
        from level in Levels
        select SkillLevel(skill, level);

    public static Keepsake[] Catalogue(int firstItem, int firstSkill, WornEffect[] effects) =>
        [.. effects.Select((effect, index) => new Keepsake(index, firstItem + index, firstSkill + index, effect))];

    private SkillLevelConfig SkillLevel(int skill, int level)
    {
        int[] cells = [.. Effect.Numbers(new WornPower(Grade, level)).Select(Cell), 0, 0, 0];
        return new SkillLevelConfig
        {
            TypeId = LevelKey.Of(skill, level), skill = skill, level = level,
            param0 = cells[0], param1 = cells[1], param2 = cells[2], param3 = cells[3],
        };
    }

    /// <summary>Whole percents where every level still shows in them, tenths of a percent below.</summary>
    private static int Cell(double number) => (int)Math.Round(Math.Round(number, number < 0.6 ? 3 : 2) * One);
}

/// <summary>What a keepsake does while it is worn.</summary>
/// <param name="Text">{0} is the first of the numbers, {0%} the same in percent.</param>
/// <param name="Casts">It casts a second skill, which needs rows of its own.</param>
internal sealed record WornEffect(string Name, string Text, Func<WornPower, double[]> Numbers, bool Casts = false);

/// <summary>How strong a worn keepsake is.</summary>
internal readonly record struct WornPower(int Grade, int Level)
{
    /// <summary>From 1 to 3.2.</summary>
    public double Growth => 0.95 + 0.05 * Level;

    /// <summary>A bonus on attack or health: 8 % at the very first, 64 % at the very last.</summary>
    public double Bonus => (0.06 + 0.02 * Grade) * Growth;

    /// <summary>Attacks that a blow is worth which comes once in so many seconds: half of what an active skill deals.</summary>
    public double Blow(double seconds) => 0.15 * Math.Pow(1.6, Grade - 1) * Growth * seconds;

    /// <summary>The same for each enemy, where it hits several.</summary>
    public double Blast(double seconds) => 0.7 * Blow(seconds);
}
