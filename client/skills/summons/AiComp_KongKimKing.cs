/*
 * Acts only while it may attack: it keeps or draws a target, walks to its side and attacks, or
 * follows its creator. Attack ends that readiness and schedules Pound, which strikes and drops the
 * target, so the next ready step draws another. It stands still from the attack until CanAttack is
 * set again.
 */
using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>Walks from enemy to enemy near its creator and pounds each once; walks along with him when there is none.</summary>
public sealed class AiComp_KongKimKing : SummonBehaviour
{
    private const string PoundEffect = "Effect/Prefab/skill/FX_Skill_70011_hit";
    private const float AtTarget = 0.05f, AtHeel = 0.1f, LeftBehind = 5, AtkPoint = 0.25f;
    private static readonly Vector2 _followOffset = new(0.8f, 0.1f);

    private Combat? _target;
    private float _radius;

    private bool FacesLeft
    {
        get => Entity.eulerAngles.Y != 0;
        set => Entity.eulerAngles.Y = value ? 180 : 0;
    }

    public override void Initialize()
    {
        // The creator's range is kept per 10000, so 15000 becomes a radius of 1.5. It is read
        // once.
        _radius = Creator.GetIntAttrValue(AttrId.AtkRange, true) / (float)PerTenThousand.One;
        // The first target is the enemy nearest to the creator, with no regard to the radius;
        // later ones are drawn from those within it.
        _target = UnitManager.GetCloserEnemy(Creator);
        Position = Creator.GetPosition() + _followOffset;
    }

    public override void Simulate(float timeScale)
    {
        if (!Entity.CanAttack) return;
        if (_target?.IsAlive() != true)
            _target = GetSkillTarget.AnyOf(GetSkillTarget.GetTarget(Creator.GetPosition(), _radius, TargetEntityType.Enemy));

        if (_target == null) Follow(timeScale);
        else if (Reaches(_target, timeScale)) Attack();
        // Asked again because Attack may just have cleared it; walking would otherwise replace the
        // attack animation in the same step.
        if (Entity.CanAttack && !Entity.IsPlayingAnimation(EntityActionType.Walk)) Entity.PlayAnimation(EntityActionType.Walk, 1);
    }

    private bool Reaches(Combat target, float timeScale)
    {
        // Set before the walk, as the facing also decides at which side of the target it stops.
        FacesLeft = target.GetPosition().X < Position.X;
        return Approach(Beside(target, FacesLeft ? 1 : -1), timeScale) <= AtTarget * timeScale;
    }

    private void Follow(float timeScale)
    {
        Vector2 heel = Creator.GetPosition() + _followOffset;
        // More than 5 away along x it is put at its place at once instead of walking.
        if (MathF.Abs(heel.X - Position.X) > LeftBehind) Position = heel;
        else FacesLeft = Approach(heel, timeScale) > AtHeel * timeScale && heel.X < Position.X;
    }

    public override void Attack()
    {
        Entity.CanAttack = false;
        Entity.PlayAnimationEvent(EntityActionType.Attack, AtkPoint / Entity.AtkSpeed, Pound, Entity.AtkSpeed);
    }

    /// <summary>
    /// Comes 0.25 seconds after Attack at an attack speed of 1, and after 0.125 at 2.
    /// </summary>
    private void Pound()
    {
        if (_target is not { } target) return;
        // Dropped before the hit, so that the next step must draw anew.
        _target = null;
        BattleSound.Play(SoundId.Boulder);
        Show(PoundEffect, target.GetPosition());
        Hit(target);
    }
}
