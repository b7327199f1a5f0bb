/*
 * Each step takes a goal from Charger and either walks towards it or, once there, casts and ends
 * the summon.
 */
using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>Blows up where it arrives, by casting its skills.</summary>
public sealed class AiComp_ZiBaoBing : Charger
{
    private const float Arrived = 0.05f;

    public override void Simulate(float timeScale)
    {
        Vector2 goal = ChooseGoal();
        // The tolerance grows with the stride: 0.05 at normal speed, 0.1 at timeScale 2.
        if (Vector2.Distance(goal, Position) <= Arrived * timeScale) Attack();
        else Approach(goal, timeScale);
    }

    public override void Attack()
    {
        base.Attack();
        Entity.DeActive();
    }
}
