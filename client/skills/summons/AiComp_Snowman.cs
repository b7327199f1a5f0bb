namespace Kestrune.Skill.SkillSystem;

/// <summary>Stands where it was made until the battlefield is cleared.</summary>
public sealed class AiComp_Snowman : SummonBehaviour
{
    public override void DeActive() { }
}
