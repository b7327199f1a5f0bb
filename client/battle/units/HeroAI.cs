using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>Walks on to the right until an enemy is within reach, and casts skills while it attacks.</summary>
public sealed class HeroAI(HeroEntity hero) : AIComponent(AITypes.Hero)
{
    private const float CastPause = 0.25f;

    private float depolySkillInterval;

    public override void Simulate()
    {
        if (!hero.IsAlive() || hero.attackComp is not { } attack) return;
        if (attack.isAttacking) CastSkills();
        else FindTarget(attack);
    }

    private void FindTarget(AttackBase attack)
    {
        if (UnitManager.GetCloserEnemy(hero) is not { } enemy) return;
        if (hero.GetRangeToUnit(enemy) > hero.GetAttackRange()) hero.moveComp?.MoveToTargetPos(hero.GetPosition() + new Vector2(5, 0));
        // It dies without his help; he waits for that, whoever else is near.
        else if (enemy.ForeDead) hero.moveComp?.StopMove();
        else attack.StartAttackTarget(enemy);
    }

    private void CastSkills()
    {
        depolySkillInterval -= Time.FixedDeltaTime * hero.TimeScale;
        if (depolySkillInterval > 0 || hero.skillComp is not { } skills || !skills.IsAuto()) return;
        IReadOnlyList<SkillEntity> equipped = skills.GetEquipSkills();
        for (int i = 0; i < equipped.Count; i++)
        {
            if (!equipped[i].IsCanDeploy()) continue;
            skills.DeploySkill(equipped[i]);
            depolySkillInterval = CastPause;
            return;
        }
    }
}
