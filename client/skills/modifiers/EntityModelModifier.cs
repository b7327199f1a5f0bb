namespace Kestrune.Skill.SkillSystem;

/// <summary>Documents may name it, but it changes nothing.</summary>
public sealed class EntityModelModifier() : BaseModifier(ModifierType.EntityModel)
{
    public string ModelName { get; set; } = "";
    public float Time { get; set; }
}
