using System.Numerics;
using Kestrune.Skill;

namespace Kestrune.GamePlay;

/// <summary>A unit that fights. It owns its parts and steps them in a set order; a part may be missing.</summary>
public abstract class Combat : AnimateEntity
{
    /// <summary>Attacks a second above which more speed gains less and less.</summary>
    private const float SoftAtkSpeed = 4;

    /// <summary>Seconds for which a blow of full force holds both bodies.</summary>
    private const float HitStop = 0.05f, CritStop = 0.09f;

    private const float SparkTime = 0.8f;

    /// <summary>Before clouds, beams and giants; behind the sparks of plain blows. Among fighters their depth decides.</summary>
    protected const int FighterOrder = 68;

    /// <summary>Around all who fight for the player: the one mark by which a stranger tells friend from foe.</summary>
    private static readonly Color _friendlyRim = Color.White;

    /// <summary>Blows of less force no longer make the body wince, and their sparks shrink no further.</summary>
    private const float LightBlow = 0.4f;

    private BigInteger health;
    private CombatHit combatHit;
    private BlowPace _blows;
    private EntityVertex _vertex = EntityVertex.Default;

    /// <summary>Slot in the pool of units, −1 for one that lives outside of it.</summary>
    public int unitId = -1;

    /// <summary>The unit's own row: hero, companion or enemy.</summary>
    public int configId;

    /// <summary>An enemy's looks.</summary>
    public int resConfigId;

    public UnitTypes unitType = UnitTypes.Other;
    public bool IsBoss;

    /// <summary>Blows neither hold nor shove its body: for what is too heavy, or must not miss a beat of its own movement.</summary>
    public bool IsSteady;

    /// <summary>Knocked up and in the air.</summary>
    public bool IsDiaup => _knockUpComp.IsInAir;

    /// <summary>A blow that is already under way will kill this unit, so others spare theirs.</summary>
    public bool ForeDead;

    /// <summary>The battle speed as last announced.</summary>
    public float TimeScale = 1;

    /// <summary>Sounds of its attack and of its blow landing, 0 for none.</summary>
    public int BulletShootSFX, BulletHitSFX;

    /// <summary>A companion's part of the hero's attack, per 10000.</summary>
    public BigInteger PartnerAtkFactor;

    public BigInteger EnemyAttack, GoldAbtain;
    public int EnemyMoveSpeed;

    /// <summary>Takes the place of the attribute when it is not 0.</summary>
    public int OverrideMoveSpeed;

    /// <summary>Shown when an enemy dies.</summary>
    public string DeathEffect = "";

    public MoveComponent? moveComp;
    public SkillComponent? skillComp;
    public ModifierComponent? modifierComp;
    public AIComponent? aiComp;
    public HPBarComponent? hpBarComp;
    public AttackBase? attackComp;
    public AttrComponent attrComp = null!;
    protected RecoilComponent recoilComp = null!;
    private KnockUpComponent _knockUpComp = null!;

    public AttackTypes attackType { get; private set; }

    public bool IsMoving => moveComp is { IsMoving: true };

    public override bool IsCombat() => true;

    /// <summary>In which its figure is drawn.</summary>
    protected virtual int Order => FighterOrder;

    // ---- Life

    /// <summary>The derived type adds its kind and its parts.</summary>
    public override void Initialize(Vector2 pos)
    {
        base.Initialize(pos);
        attrComp = new AttrComponent(this);
        moveComp = new MoveComponent(this);
        recoilComp = new RecoilComponent(this);
        _knockUpComp = new KnockUpComponent(this);
        ForeDead = false;
    }

    public override void Simulate()
    {
        attrComp.Simulate();
        skillComp?.Simulate(TimeScale);
        // Nobody walks in the air.
        if (!IsDiaup) moveComp?.Simulate();
        attackComp?.AttackAction();
        aiComp?.Simulate();
        _knockUpComp.Simulate();
    }

    protected override void ResLoaded(GameObject instance)
    {
        base.ResLoaded(instance);
        BringForward(Order, this is EnemyEntity ? default : _friendlyRim);
    }

    public override void Visualize()
    {
        base.Visualize();
        recoilComp.Visualize();
        hpBarComp?.Visualize();
        if (combatHit.isHit) SetFlash(combatHit.Fade() * _blows.Force);
    }

    public override void Deactive()
    {
        moveComp = null;
        attackComp?.Deactive();
        attackComp = null;
        aiComp = null;
        hpBarComp?.Deactive();
        hpBarComp = null;
        health = 0;
        base.Deactive();
    }

    protected override void BeforeReleaseModel()
    {
        hpBarComp?.Deactive();
        hpBarComp = null;
    }

    protected override void LoadVertexData()
    {
        _vertex = EntityVertexMgr.Ins.GetEntityCollider(modelName) ?? EntityVertex.Default;
        _rectBox = _vertex.rect;
    }

    // ---- Places

    public Vector2 Top => _vertex.top * DrawnScale;
    public Vector2 Center => _vertex.center * ModelScale;
    public Vector2 Shoot => _vertex.shoot * ModelScale;
    public Vector2 GetTopPos() => position + Top;
    public Vector2 GetCenterPos() => position + Center;
    public Vector2 GetShootPos() => position + Shoot;

    /// <summary>Only the way along the path counts.</summary>
    public float GetRangeToUnit(Combat other) => MathF.Abs(position.X - other.position.X);

    public float GetAttackRange() => PerTenThousand.Real(GetIntAttrValue(AttrId.AtkRange, true)) + RectBox.Width / 2;

    // ---- Attributes

    /// <summary>0 for a big attribute.</summary>
    public long GetIntAttrValue(int attrId, bool withBonus) => attrComp.GetAttributeById(attrId)?.GetIntValue(withBonus) ?? 0;

    /// <summary>0 for one that is not big.</summary>
    public BigInteger GetBigAttrValue(int attrId, bool withBonus) => attrComp.GetAttributeById(attrId)?.GetBigValue(withBonus) ?? 0;

    /// <summary>World units a second.</summary>
    public virtual float GetMoveSpeed() =>
        PerTenThousand.Real(OverrideMoveSpeed != 0 ? OverrideMoveSpeed : GetIntAttrValue(AttrId.MoveSpeed, true));

    /// <summary>Attacks a second.</summary>
    public float GetAtkSpeed()
    {
        float v = PerTenThousand.Real(GetIntAttrValue(AttrId.AtkSpeed, true));
        return v <= SoftAtkSpeed ? v : (0.5f * v + 2.7f) / (0.00002f * v * v * v + 1.15f);
    }

    // ---- Health

    /// <summary>Blows pass it by.</summary>
    protected virtual bool IsSafe => false;

    public override bool IsAlive() => health.Sign > 0;
    public BigInteger GetHealth() => health;
    public void SetHealth(BigInteger value) => health = value;

    /// <summary>In steps of a ten-thousandth.</summary>
    public float GetHealthPercent()
    {
        BigInteger most = GetBigAttrValue(AttrId.Hp, true);
        // Until its death is told, a unit may be many lives below nothing: more than 64 bits can count.
        return most.IsZero ? 0 : PerTenThousand.Real((long)(BigInteger.Max(health, 0) * PerTenThousand.One / most));
    }

    public void ResetHealth()
    {
        ForeDead = false;
        health = GetBigAttrValue(AttrId.Hp, true);
    }

    public virtual void RestoreHealth(BigInteger amount) => health = BigInteger.Min(health + amount, GetBigAttrValue(AttrId.Hp, true));

    /// <summary>
    /// The one way of being hurt. Everybody concerned hears of it in this order: the victim, the attacker, the game mode;
    /// and for a death the attacker, the victim, the game mode.
    /// </summary>
    public void TakeDamage(Combat attacker, BigInteger damage, bool isCrit)
    {
        if (!IsAlive() || IsSafe) return;
        health -= damage;
        // Asked now: a skill that this blow sets off may strike, too, and a death by that is not to be told twice.
        bool isFatal = health.Sign <= 0;
        _blows.Count();
        if (!IsSteady) recoilComp.Hit(attacker, _blows.Force);
        HoldForBlowOn(this, isCrit);
        OnTakeDamage(attacker, damage, isCrit);
        BattleSound.Play(attacker.BulletHitSFX);
        attacker.OnAttackHit(this);
        GameRules.GameMode?.OnUnitTakeDamage(attacker, this, damage, isCrit);
        if (isFatal && health.Sign <= 0)
        {
            health = 0;
            attacker.OnKillUnit(this);
            OnDead(attacker);
            GameRules.GameMode?.OnUnitDead(attacker, this);
        }
        modifierComp?.OnBeHurt();
        if (isCrit) ShowCritical(attacker);
    }

    private void ShowCritical(Combat attacker)
    {
        GameRules.Camera?.StartCameraShake(0.05f, 0.1f);
        // Of many helpers somebody always strikes a lucky blow.
        if (attacker.unitType != UnitTypes.Hero) return;
        ShowSpark("Effect/Prefab/common/FX_Hit_crit01");
        BattleSound.Play(SoundId.Critical);
    }

    /// <summary>This unit's blow has landed.</summary>
    protected virtual void OnAttackHit(Combat target)
    {
        if (attackComp is { BulletHitResc.Length: > 0 }) target.ShowSpark(attackComp.BulletHitResc);
        modifierComp?.OnOwnerHit();
    }

    /// <summary>A shot of this unit's plain attack has ended here.</summary>
    public virtual void OnShotLanded(Vector2 pos) { }

    protected virtual void OnKillUnit(Combat target) { }
    protected virtual void OnTakeDamage(Combat attacker, BigInteger damage, bool isCrit) { }
    protected virtual void OnDead(Combat attacker) { }

    /// <summary>Holds this body for an instant, as the last blow on the victim deserves.</summary>
    public void HoldForBlowOn(Combat victim, bool isCrit)
    {
        if (!IsSteady) StandStill((isCrit ? CritStop : HitStop) * victim._blows.Force);
    }

    /// <summary>The body's own answer to a blow.</summary>
    protected void Flinch()
    {
        if (_blows.Force > LightBlow && !IsSteady) PlayAnimation(EntityActionType.Behit, 1);
        ShowFlash(CombatHit.FadeTime);
    }

    /// <summary>The body lights up and fades within this time.</summary>
    public void ShowFlash(float seconds) => combatHit.TriggerHit(seconds);

    private void ShowSpark(string effect)
    {
        var jitter = new Vector2(Chance.Looks.Range(-0.1f, 0.1f), Chance.Looks.Range(-0.05f, 0.05f));
        ParticleEntity spark = ParticleManager.CreateParticleAtPoint(GetCenterPos(), jitter, effect, SparkTime, 0);
        spark.SetOriginScale(MathF.Max(_blows.Force * MathF.Min(ModelScale, 1), LightBlow));
    }

    /// <summary>Knocks the unit up; it lands <paramref name="offsetX"/> further.</summary>
    public void DiaupCombat(float offsetX, float offsetY, float shotSpeed) => _knockUpComp.Throw(offsetX, offsetY, shotSpeed);

    // ---- Attack

    /// <summary>A new attack part takes the place of the old one, with neither its shots nor its timers.</summary>
    public void SetAttackType(AttackTypes type)
    {
        attackType = type;
        attackComp?.Deactive();
        attackComp = type switch
        {
            AttackTypes.Melee_Attack => new MeleeAttack(this),
            AttackTypes.Ranged_Attack => new RangedAttack(this),
            AttackTypes.Thunder_Attack => new ThunderLineAttack(this),
            _ => null,
        };
    }
}
