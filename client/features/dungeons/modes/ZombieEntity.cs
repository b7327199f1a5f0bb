using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>
/// The zombie king. He shuffles up as a brawler and falls at the first blow; then he rises in a second shape, which stands
/// still and shoots as far as it likes. His health is the mode's to keep.
/// </summary>
public sealed class ZombieEntity : EnemyEntity
{
    private const string FirstShape = "Character/Prefab/Monster_Prefab/Boss_zombie_10001_a";
    private const string SecondShape = "Character/Prefab/Monster_Prefab/Boss_zombie_10001_b";
    private const string Smoke = "Effect/Prefab/Monster/FX_Boss_bainshen01";
    private const int ShuffleSpeed = 5000, ArmsLength = 10000, Anywhere = 10000000, ShootType = 2;

    /// <summary>Seconds of real time.</summary>
    private const float LieTime = 1.5f, RiseTime = 2;

    private bool hasTransform;
    private float AttackPoint;
    private string? BulletPrefab, BulletHitResc;

    /// <summary>From the first blow until he stands in his second shape; he neither walks nor strikes meanwhile.</summary>
    public bool IsTransforming { get; private set; }

    protected override bool StaysDown => true;

    public override void Initialize(Vector2 pos)
    {
        base.Initialize(pos);
        aiComp = new ZombieAI(this);
        IsSteady = true;
    }

    /// <summary>Puts the shots that his row gave him aside for the second shape.</summary>
    public void TakeFirstShape()
    {
        if (attackComp is { } shots)
            (AttackPoint, BulletPrefab, BulletHitResc) = (shots.attackPoint, shots.BulletPrefab, shots.BulletHitResc);
        OverrideMoveSpeed = ShuffleSpeed;
        TakeShape(FirstShape);
        Arm(AttackTypes.Melee_Attack, ArmsLength);
    }

    /// <summary>Neither bar nor wince nor flash: the display over the fight shows his health.</summary>
    protected override void OnTakeDamage(Combat attacker, BigInteger damage, bool isCrit)
    {
        if (hasTransform) return;
        IsTransforming = hasTransform = true;
        moveComp?.StopMove();
        OverrideMoveSpeed = 0;
        PlayAnimation(EntityActionType.Death, 1);
        SoundMgr.Ins.PlayByAudioId(SoundId.ZombieFall);
        Tween.After(LieTime, Rise).Unscaled();
    }

    protected override void OnDead(Combat attacker) { }

    private void Rise()
    {
        if (isDestroy) return;
        TakeShape(SecondShape);
        ParticleManager.CreateParticleAtPoint(GetPosition(), new Vector2(0.0001f, 0), Smoke, 2, 0);
    }

    protected override void OnModelChanged()
    {
        base.OnModelChanged();
        if (!IsTransforming || GetModelName() != SecondShape) return;
        ResetAnimation();
        SoundMgr.Ins.PlayByAudioId(SoundId.ZombieRise);
        PlayAnimation(EntityActionType.Birth, 1);
        Arm(AttackTypes.Ranged_Attack, Anywhere).SetBullet(BulletPrefab, BulletHitResc, ShootType);
        Tween.After(RiseTime, () => IsTransforming = false).Unscaled();
    }

    private void TakeShape(string model)
    {
        SetModelName(model);
        ChangeModel();
    }

    private AttackBase Arm(AttackTypes type, int reach)
    {
        attrComp.GetAttributeById(AttrId.AtkRange)!.SetIntValue(reach);
        SetAttackType(type);
        attackComp!.attackPoint = AttackPoint;
        return attackComp;
    }
}
