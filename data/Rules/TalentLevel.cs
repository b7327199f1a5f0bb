namespace Kestrune.Data;

/// <summary>A row of either talent table.</summary>
/// <param name="Key">Node and three digits of level.</param>
/// <param name="Fathers">Joined by "_", "0" for a root.</param>
/// <param name="Cost">Of the next level.</param>
/// <param name="Skill">Skill and three digits of level, 0 for none.</param>
public sealed record TalentLevel(
    int Key, string? Fathers, int MaxLevel, int AttrId, int Value, bool StopsReset, int Cost, string Icon,
    int Skill = 0, int SkillParam0 = 0, int SkillParam1 = 0);
