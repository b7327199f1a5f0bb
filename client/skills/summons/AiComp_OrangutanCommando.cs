/*
 * Walks to the goal that ChooseGoal gives and attacks when near enough. Attack plays the animation
 * with DeActive as its callback, so striking also starts its departure, and deals the damage at
 * once to a living target.
 */
using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>Strikes once where it arrives, and leaves.</summary>
public sealed class AiComp_OrangutanCommando : Charger
{
    private const string StrikeEffect = "Effect/Prefab/skill/FX_Skill_70009_hit";
    private const int CommandoSkill = 70009;
    private const float Arrived = 0.2f, AttackTime = 0.3f;

    private bool _attacked;

    public override void Simulate(float timeScale)
    {
        // After a hit it neither moves nor strikes again while it waits to leave.
        if (_attacked || Approach(ChooseGoal(), timeScale) > Arrived * timeScale) return;
        Attack();
        // Only after Attack, which still reads it.
        Target = null;
    }

    public override void Attack()
    {
        BattleSound.Play(SoundId.CommandoStrike);
        Entity.PlayAnimationEvent(EntityActionType.Attack, AttackTime, Entity.DeActive, 1);
        if (Target is not { } target || !target.IsAlive()) return;

        _attacked = true;
        Show(StrikeEffect, target.GetCenterPos());
        BigInteger damage = GameRules.SkillBattleMath(Entity, target, Entity.GetAttack(), out _, out bool isCrit);
        // The bonus applies only while this very skill is the equipped one, and comes on top of
        // the whole: 2000 makes it 1.2 times the damage.
        if (NecklaceMgr.Ins.GetEquipSkill() == CommandoSkill)
            damage = damage.Times(PerTenThousand.One + NecklaceMgr.Ins.GetEquipSkillDamage());
        target.TakeDamage(Entity, damage, isCrit);
    }
}
