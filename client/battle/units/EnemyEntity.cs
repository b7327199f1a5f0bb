using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>An enemy. A dead one stays in its slot, unseen, until the mode clears the wave.</summary>
public class EnemyEntity : Combat
{
    private const string BossDeath = "Effect/Prefab/common/FX_Boss_die01";

    public float deathEffectTime = 2;

    /// <summary>Its height on the path, by its <see cref="Formation"/>; none for straight at the hero.</summary>
    public float? Lane;

    public override void Initialize(Vector2 pos)
    {
        base.Initialize(pos);
        unitType = UnitTypes.Enemy;
        aiComp = new EnemyAI(this);
        hpBarComp = new HPBarComponent(this);
    }

    /// <summary>Its numbers as a row gives them; speeds are per 10000.</summary>
    public void SetStrength(BigInteger hp, BigInteger attack, int atkSpeed, int moveSpeed)
    {
        (EnemyAttack, EnemyMoveSpeed) = (attack, moveSpeed);
        attrComp.GetAttributeById(AttrId.Hp)!.SetBigValue(hp);
        attrComp.GetAttributeById(AttrId.AtkSpeed)!.SetIntValue(atkSpeed);
    }

    /// <summary>Once its numbers are given: computes what the hero makes of them, and lets it begin in full health.</summary>
    public void FillHealth()
    {
        attrComp.CalculateAllAttribute();
        ResetHealth();
    }

    /// <param name="isShown">From the start. A common enemy's bar appears with its first wound anyway.</param>
    public void LoadBar(bool isShown)
    {
        hpBarComp?.LoadHPBar();
        hpBarComp?.ShowHPBar(isShown);
        ShowHealth(atOnce: true);
    }

    private void ShowHealth(bool atOnce)
    {
        if (IsBoss) hpBarComp?.SetBossHPPercent(AttrUtil.Short(GetHealth()), GetHealthPercent(), atOnce);
        else hpBarComp?.SetCommonHPPercent(GetHealthPercent(), atOnce);
    }

    protected override void OnTakeDamage(Combat attacker, BigInteger damage, bool isCrit)
    {
        if (!IsAlive()) return;
        if (!IsBoss) hpBarComp?.ShowHPBar(true);
        ShowHealth(atOnce: false);
        Flinch();
    }

    protected override void OnDead(Combat attacker)
    {
        attackComp?.StopAttack();
        moveComp?.StopMove();
        hpBarComp?.ShowHPBar(false);
        if (DeathEffect.Length > 0)
            ParticleManager.CreateParticleAtPoint(GetCenterPos(), new Vector2(0.0001f, 0), DeathEffect, deathEffectTime, 0);
        if (IsBoss) ParticleManager.CreateParticleAtPoint(GetCenterPos(), default, BossDeath, deathEffectTime, 0);
        BattleSound.Play(SoundId.EnemyPuff);
        recoilComp.Fall();
    }
}
