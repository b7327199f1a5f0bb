/*
 * Starts at an offset from its creator, then at each step picks a target if need be and moves its
 * Position, which Hover uses on the next step. The base class is called last.
 */
using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>Floats to the nearest enemy, or on ahead, and casts whether somebody is below or not.</summary>
public sealed class AiComp_BalloonBomb : CastingEscort
{
    private const float NearEnough = 0.3f;
    private static readonly Vector2 _initPos = new(1.5f, 0.8f);

    private Combat? _target;

    public override void Initialize()
    {
        Position = Creator.GetPosition() + _initPos;
        base.Initialize();
    }

    public override void Simulate(float timeScale)
    {
        Hover(Entity, Position);
        // Until it is born it hovers in place and neither seeks nor reaches the base step.
        if (!IsBorn) return;
        // True for no target as well as for a fallen one; a living target is kept even when
        // another comes nearer.
        if (_target?.IsAlive() != true) _target = UnitManager.GetCloserEnemy(Entity);
        if (_target == null) Position += new Vector2(Stride(timeScale), 0);
        else if (Entity.GetRangeToUnit(_target) > NearEnough) Glide(_target, timeScale);
        base.Simulate(timeScale);
    }
}
