using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>An enemy. A dead one stays in its slot, unseen, until the mode clears the wave.</summary>
public class EnemyEntity : Combat
{
    private const int DeathSound = 2050;

    public float deathEffectTime = 2;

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
        SoundMgr.Ins.PlayByAudioId(DeathSound);
        recoilComp.Fall(attacker);
    }
}
