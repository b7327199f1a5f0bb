using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>
/// The timing of an attack: a swing starts, lands after a part of its time, and the next may start after all of it. What
/// the blow does is settled when the swing starts, so that nobody else wastes one on a unit that will die.
/// </summary>
public abstract class AttackBase(Combat unit)
{
    /// <summary>Flight speed of shots.</summary>
    protected const float Speed = 3.5f;

    /// <summary>Shots of one swing start this far from each other.</summary>
    protected static readonly Vector2 atkOffset = new(0.05f, 0.1f);

    protected readonly Combat unit = unit;
    protected BigInteger curDamage;
    protected bool isCrit;
    private float attackTimer;  // seconds until the next swing may start
    private float preTimer;     // seconds until this one lands, 0 when none is under way

    /// <summary>When a swing lands, as a part of it.</summary>
    public float attackPoint;

    /// <summary>Bend of a shot's path, 0 for a straight one, and where on the way it is strongest.</summary>
    public float Curve, MidOffset;

    /// <summary>Spin of a shot, degrees a second.</summary>
    public float AngleSpeed;

    /// <summary>Template of a shot or beam. Rows that name none keep this.</summary>
    public string BulletPrefab = "Bullet/Hero_100001_weapon";

    /// <summary>Template of what shows where a blow lands.</summary>
    public string BulletHitResc =
        unit.unitType == UnitTypes.Enemy ? "Effect/Prefab/common/FX_Hit_small01" : "Effect/Prefab/common/FX_Hit01";

    /// <summary>The unit may walk on while it attacks.</summary>
    public bool CanMoveAttack;

    public bool isAttacking { get; private set; }
    public Combat? target { get; private set; }

    /// <summary>The blow lands.</summary>
    protected abstract void OnAttack(Combat target);

    public void StartAttackTarget(Combat? target)
    {
        if (target == null) return;
        if (!CanMoveAttack) unit.moveComp?.StopMove();
        this.target = target;
        isAttacking = true;
    }

    /// <summary>Drops the target and the swing under way. The wait for the next one goes on.</summary>
    public void StopAttack()
    {
        target = null;
        isAttacking = false;
        preTimer = 0;
    }

    public void Deactive() => StopAttack();

    /// <summary>Takes a row's shots: those it names, or else the usual ones.</summary>
    public void SetBullet(string? bullet, string? hit, int shootType)
    {
        SetBulletType(shootType);
        if (bullet is not (null or "" or "0" or "1")) BulletPrefab = bullet;
        if (hit is not (null or "" or "0" or "1")) BulletHitResc = hit;
    }

    /// <summary>1 flies in an arc, 2 straight.</summary>
    public void SetBulletType(int type)
    {
        if (type is not (1 or 2)) return;
        MidOffset = type == 1 ? 0.3f : 0;
        Curve = type == 2 ? 0 : unit.unitType == UnitTypes.Enemy ? -0.6f : 0.6f;
        AngleSpeed = unit.unitType switch
        {
            UnitTypes.Enemy => EnemyConfigTable.Ins.GetConfigItemById(unit.resConfigId)?.IsSpin ?? 0,
            UnitTypes.Hero => HeroListConfigTable.Ins.GetConfigItemById(unit.configId)?.IsSpin ?? 0,
            _ => AngleSpeed,
        };
    }

    /// <summary>One fixed step, in battle time.</summary>
    public void AttackAction()
    {
        // An empty slot of a companion has no number.
        if (unit.configId == 0 || !unit.IsAlive()) return;
        float seconds = Time.FixedDeltaTime * MainStageMgr.Ins.BattleSpeed;
        // What a wait is overrun by counts for a swing that follows at once, or speeds would only differ by whole steps.
        attackTimer = attackTimer > 0 ? attackTimer - seconds : 0;
        if (!isAttacking || target == null) return;

        if (preTimer > 0)
        {
            preTimer -= seconds;
            if (preTimer > 0) return;
            preTimer = 0;
            OnAttack(target);
            return;
        }
        if (!target.IsAlive() || target.ForeDead && target.unitType != UnitTypes.Hero)
        {
            StopAttack();
            return;
        }
        if (attackTimer <= 0) StartSwing(target);
    }

    private void StartSwing(Combat target)
    {
        float speed = unit.GetAtkSpeed();
        // Without any speed no blow would ever land, and waits would be endless.
        if (speed <= 0) return;

        if (!CanMoveAttack) unit.moveComp?.StopMove();
        bool walks = CanMoveAttack && (unit.moveComp == null || unit.IsMoving);
        unit.PlayAnimation(walks ? EntityActionType.MoveAttack : EntityActionType.Attack, speed);

        curDamage = GameRules.AttackBattleMath(unit, target, out _, out isCrit);
        if (curDamage >= target.GetHealth()) target.ForeDead = true;
        attackTimer += 1 / speed;
        preTimer = attackPoint > 0 ? attackPoint / speed : 0.01f;
    }

    /// <summary>Hits of this swing. Only the hero strikes twice, and three times only when twice is certain.</summary>
    protected int CheckDoubleAttack()
    {
        if (unit.unitType != UnitTypes.Hero) return 1;
        long twice = unit.GetIntAttrValue(AttrId.DoubleHitRate, true);
        if (twice < PerTenThousand.One) return GameRules.Succeeds(twice) ? 2 : 1;
        return GameRules.Succeeds(unit.GetIntAttrValue(AttrId.TripleHitRate, true)) ? 3 : 2;
    }

    protected void PlayShootSound() => BattleSound.Play(unit.BulletShootSFX);
}
