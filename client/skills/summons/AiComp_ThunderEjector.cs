using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>Glides over an enemy and strikes the middle of the path there with lightning. At its end it rises away.</summary>
public sealed class AiComp_ThunderEjector : SummonBehaviour
{
    public const string StrikeEffect = "Effect/Prefab/skill/FX_Skill_70018_dian";

    private const float Pause = 0.35f, AtkRadius = 0.8f, Arrived = 0.1f, SeekingPace = 0.7f, RiseSpeed = 5, RiseTime = 1;
    private static readonly Vector2 _initPos = new(2, 0);

    private Combat? _target;
    private float timer;

    public override void Initialize()
    {
        _target = Creator.attackComp?.target;
        Position = Creator.GetPosition() + _initPos;
    }

    public override void Simulate(float timeScale)
    {
        if (timer > 0)
        {
            // The pause after a strike takes its own time, whatever the battle speed.
            timer -= Time.FixedDeltaTime;
        }
        else if (_target?.IsAlive() != true)
        {
            _target = UnitManager.GetCloserEnemy(Entity);
            Position += new Vector2(Stride(timeScale) * SeekingPace, 0);
        }
        else if (Entity.CanAttack)
        {
            if (Entity.GetRangeToUnit(_target) <= Arrived * timeScale) Attack();
            else Glide(_target, timeScale);
        }
    }

    public override void Attack()
    {
        var spot = new Vector2(_target!.GetPosition().X, 0);
        (timer, Entity.CanAttack) = (Pause, false);
        BattleSound.Play(SoundId.Thunder);
        Show(StrikeEffect, spot);
        // One bolt, so one roll for all whom it reaches.
        BigInteger damage = GameRules.SkillBattleMath(Entity, _target, Entity.GetAttack(), out _, out bool isCrit);
        foreach (Combat enemy in GetSkillTarget.GetTarget(spot, AtkRadius, TargetEntityType.Enemy))
            enemy.TakeDamage(Entity, damage, isCrit);
    }

    public override void DeActive()
    {
        SkillManager.Ins.AddSimulateAction(DeathAnim, RiseTime);
        SkillManager.Ins.AddTimingAction(Entity.RepEntity, RiseTime);
    }

    private void DeathAnim(float timeScale) => Hover(Entity, Position + new Vector2(0, RiseSpeed * Time.FixedDeltaTime * timeScale));
}
