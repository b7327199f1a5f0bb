/*
 * Takes its place from the creator at each step, without waiting for its birth, and then lets the
 * base class do the rest.
 */
using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>Hovers behind its creator's shoulder.</summary>
public sealed class AiComp_Destroyer() : CastingEscort(birthTime: 0.26f, deathTime: 0.25f)
{
    private static readonly Vector2 _initPos = new(-0.3f, 0.6f);

    public override void Simulate(float timeScale)
    {
        Hover(Entity, Creator.GetPosition() + _initPos);
        base.Simulate(timeScale);
    }
}
