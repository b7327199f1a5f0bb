using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>A point or a range in a document. <see cref="Vector2"/> spells its parts in capitals and would read as zero.</summary>
public record struct SkillVector(float x, float y)
{
    public static implicit operator Vector2(SkillVector it) => new(it.x, it.y);

    /// <summary>A number between the two, for the fight.</summary>
    public readonly float Draw() => Chance.Fight.Range(x, y);
}
