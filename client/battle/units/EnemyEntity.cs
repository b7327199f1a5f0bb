using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>An enemy. A dead one stays in its slot, unseen, until the mode clears the wave.</summary>
public class EnemyEntity : Combat
{
    private const int DeathSound = 2050;

    public float deathEffectTime = 2;

    // Enemies that crowd around the hero all stop at the same point; a little aside of it each of them can be seen.
    private readonly Vector2 _aside = new(Chance.Looks.Range(-0.12f, 0.12f), Chance.Looks.Range(-0.24f, 0.24f));

    public override Vector3 GetModelPosition()
    {
        Vector2 at = IsBoss ? position : position + _aside;
        return new Vector3(at, at.Y * 0.01f);
    }

    public override void Initialize(Vector2 pos)
    {
        base.Initialize(pos);
        unitType = UnitTypes.Enemy;
        aiComp = new EnemyAI(this);
        hpBarComp = new HPBarComponent(this);
    }

    protected override void OnTakeDamage(Combat attacker, BigInteger damage, bool isCrit)
    {
        if (!IsAlive()) return;
        if (IsBoss)
        {
            hpBarComp?.SetBossHPPercent(AttrUtil.ConverBigAttrToDisplay(GetHealth(), 1, 10), GetHealthPercent(), false);
        }
        else
        {
            hpBarComp?.ShowHPBar(true);
            hpBarComp?.SetCommonHPPercent(GetHealthPercent(), false);
        }
        PlayAnimation(EntityActionType.Behit, 1);
        ShowFlash(0.3f);
    }

    protected override void OnDead(Combat attacker)
    {
        attackComp?.StopAttack();
        moveComp?.StopMove();
        hpBarComp?.ShowHPBar(false);
        if (DeathEffect.Length > 0) ParticleManager.CreateParticleAtPoint(GetCenterPos(), new Vector2(0.0001f, 0), DeathEffect, deathEffectTime, 0);
        BattleSound.Play(DeathSound);
        recoilComp.Fall(attacker);
    }
}
