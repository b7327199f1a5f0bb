/*
 * Builds the hero's fighting parts, dresses him in a hero's model and attack, and links skill
 * events, health and death to them. Initialize subscribes to the events, InitBattleComp creates
 * the AI, buffs and skills, and Dress may run again whenever the look changes. Skill and buff
 * components are null before InitBattleComp and after Deactive, so the handlers tolerate their
 * absence. A death that ends the fight starts a slow fall, which Visualize advances until its time
 * is up or the game mode changes.
 */
using System.Numerics;
using Kestrune.Protocol;
using Kestrune.Skill;

namespace Kestrune.GamePlay;

/// <summary>The player's hero. His look and attack come from the hero in use, his skills from six features.</summary>
public sealed class HeroEntity : Combat
{
    private const float SlowFall = 1.5f;  // seconds of real time

    private readonly Subscriptions _subscriptions = new();
    private readonly WeaponRebound _rebound = new();
    private AssetHandle<GameObject>? _speedLine;
    /// <summary>
    /// True only while the slow fall runs; it guards the speed override, which EndFall takes back.
    /// </summary>
    private bool triDead;
    private float pauseTimer, deadSpeed;

    /// <summary>Whoever runs past him or towers over him does not hide him.</summary>
    protected override int Order => FighterOrder + 2;

    public override void Initialize(Vector2 pos)
    {
        base.Initialize(pos);
        unitType = UnitTypes.Hero;
        hpBarComp = new HPBarComponent(this);
        _subscriptions.Listen(EventID.SKILL_AUTO_STATE, SkillAutoState);
        _subscriptions.Listen(EventID.SKILL_ONCLICK_DEPLOY, OnClickSkill);
        _subscriptions.Listen(EventID.SKILL_EQUIP, AddSkill);
        _subscriptions.Listen(EventID.SKILL_DISBOARD, RemoveSkill);
        _subscriptions.Listen(EventID.SKILL_UPGRADE, SkillUpgrade);
        // A new mode must not inherit the slowed speed. Ending the fall here also keeps the defeat
        // message from appearing, since FallSlowly is no longer called.
        _subscriptions.Listen(EventID.GAMEMODE_CHANGE, (GameModeTypes _) => EndFall());
    }

    /// <summary>Once companions and all others stand: buffs look at them.</summary>
    public void InitBattleComp()
    {
        aiComp = new HeroAI(this);
        modifierComp = new ModifierComponent();
        modifierComp.Initialize(this);
        skillComp = new SkillComponent(this);

        // The skill of the hero in use has no level of its own here and enters at 1.
        skillComp.AddPassiveSkill(HeroMgr.Ins.GetEquipSkill(), 1);
        foreach (SkillItem skill in SkillMgr.Ins.GetEquipSkills()) skillComp.AddSkill(skill.ItemConfigId, skill.Level);
        foreach (SkillItem skill in SuppliesMgr.Ins.GetEquipSkills().Concat(TreasureMgr.Ins.GetEquipSkills()))
            skillComp.AddPassiveSkill(skill.ItemConfigId, skill.Level);
        foreach (SkillItem skill in TalentMgr.Ins.GetEquipSkills().Concat(TraitsMgr.Ins.GetEquipSkills()))
        {
            LogUtil.Debug($"The hero has learnt skill {skill.ItemConfigId} at level {skill.Level}");
            skillComp.AddPassiveSkill(skill.ItemConfigId, skill.Level);
        }
        // HeroAI asks IsAuto before it casts, so he casts nothing by himself until
        // SKILL_AUTO_STATE turns it on.
        skillComp.SetAuto(false);
    }

    /// <summary>
    /// Subscriptions end last; a skill event that arrives during the teardown finds the components
    /// null and does nothing.
    /// </summary>
    public override void Deactive()
    {
        // A buff that outlived its hero would go on adding to the next player's attributes.
        modifierComp?.Deactive();
        modifierComp = null;
        skillComp?.Deactive();
        skillComp = null;
        _rebound.Deactive();
        base.Deactive();
        _subscriptions.End();
    }

    /// <summary>Takes the look and the attack of a hero, in full health.</summary>
    public void Dress(HeroListConfig row)
    {
        configId = row.TypeId;
        (BulletShootSFX, BulletHitSFX) = (row.BulletShootSFX, row.BulletHitSFX);
        // A different name releases the old model first, and ChangeModel then loads the new one.
        // With the same name both leave the present model alone.
        SetModelName(row.heroresource);
        ChangeModel();
        // A number outside 0 to 2 leaves him without an attack.
        SetAttackType(row.AtkType switch
        {
            0 => AttackTypes.Melee_Attack,
            1 => AttackTypes.Ranged_Attack,
            2 => AttackTypes.Thunder_Attack,
            _ => AttackTypes.No_Attack,
        });
        if (attackComp is { } attack)
        {
            attack.attackPoint = PerTenThousand.Real(row.DmgTime);
            // Melee strikes directly and has no bullet to set.
            if (attackType != AttackTypes.Melee_Attack) attack.SetBullet(row.BulletResc, row.BulletHitResc, row.ShootType);
        }
        attrComp.CalculateAllAttribute();

        // The old bar went with the old model.
        hpBarComp ??= new HPBarComponent(this);
        // Loading releases the previous bar first. The new one may arrive later, but the component
        // remembers what FillHealth tells it and shows that on arrival.
        hpBarComp.LoadHPBar();
        FillHealth();
    }

    /// <summary>Between fights.</summary>
    public void ResetHero()
    {
        skillComp?.OnReset();
        modifierComp?.OnReset(false);
    }

    /// <summary>
    /// Runs once a model is in place, whether parked or freshly loaded, so each model gets its own
    /// speed line as a child.
    /// </summary>
    protected override void OnModelChanged()
    {
        base.OnModelChanged();
        _speedLine = Assets.Instantiate("Effect/Prefab/common/FX_Speedline01", GetModelGo()?.Transform);
        _speedLine.Completed += static handle =>
        {
            if (!handle.Succeeded) LogUtil.Error("Instantiate speedLine from addressabe failed");
        };
    }

    protected override void BeforeReleaseModel()
    {
        base.BeforeReleaseModel();
        // It belongs to the hero, not to the model that goes back to the pool.
        GameObject.Destroy(_speedLine?.Result);
        // Released after the instance is destroyed, because Result is read from this handle. Both
        // steps tolerate null, as this also runs when no model ever arrived.
        _speedLine?.Release();
        _speedLine = null;
    }

    public override void Simulate()
    {
        base.Simulate();
        modifierComp?.Simulate(TimeScale);
    }

    public override void Visualize()
    {
        base.Visualize();
        // The air only whistles past somebody in a hurry.
        _speedLine?.Result?.SetActive(IsMoving);
        _rebound.Visualize();
        // Unscaled time keeps the fall at its set length, however slow the battle runs.
        if (triDead) FallSlowly(Time.UnscaledDeltaTime);
    }

    public override void OnShotLanded(Vector2 pos) => _rebound.Show(pos);

    // ---- Skills as the player changes them

    private void SkillAutoState(bool isOn) => skillComp?.SetAuto(isOn);
    private void OnClickSkill(int id) => skillComp?.DeploySkill(id);

    /// <summary>
    /// A skill that belongs to 0 is an active one; any other value makes it passive. Adding and
    /// removing must agree on this, or a skill would be sought in the wrong list.
    /// </summary>
    private static bool IsPassive(int id) => SkillDetailConfigTable.Ins.GetSkillBelong(id) != 0;

    private void AddSkill(int id, int level)
    {
        if (IsPassive(id)) skillComp?.AddPassiveSkill(id, level);
        else skillComp?.AddSkill(id, level);
    }

    private void RemoveSkill(int id)
    {
        if (IsPassive(id)) skillComp?.RemovePassiveSkill(id);
        else skillComp?.RemoveSkill(id);
        // Buffs are told for both kinds, after the skill itself has gone.
        modifierComp?.RemoveSkill(id);
    }

    private void SkillUpgrade(int id, int level)
    {
        skillComp?.SkillUpgrade(id, level);
        modifierComp?.SkillUpgrade(id);
    }

    // ---- Health

    protected override bool IsSafe => GameRules.GameMode is { IsHeroSafe: true };

    /// <summary>At once, and his bar shows it.</summary>
    public void FillHealth()
    {
        ResetHealth();
        hpBarComp?.ShowHPBar(true);
        hpBarComp?.SetCommonHPPercent(GetHealthPercent(), true);
    }

    public override void RestoreHealth(BigInteger amount)
    {
        base.RestoreHealth(amount);
        hpBarComp?.SetCommonHPPercent(GetHealthPercent(), false);
    }

    protected override void OnTakeDamage(Combat attacker, BigInteger damage, bool isCrit)
    {
        // Once dead he neither flinches nor has his bar refilled from here.
        if (!IsAlive()) return;
        hpBarComp?.SetCommonHPPercent(GetHealthPercent(), false);
        Flinch();
    }

    protected override void OnDead(Combat attacker)
    {
        // Attack, movement and sound are dealt with in every mode; the slow fall below is only for
        // modes that do not go on without him.
        attackComp?.StopAttack();
        moveComp?.StopMove();
        SoundMgr.Ins.PlayByAudioId(SoundId.HeroFall);
        // With others still standing the raid goes on at once.
        if (GameRules.GameMode is { GoesOnWithoutHero: true }) return;

        PlayAnimation(EntityActionType.Death, 1);
        triDead = true;
        pauseTimer = SlowFall;
        deadSpeed = 0.1f;
        SetOverrideSpeed(true, deadSpeed);
        hpBarComp?.ShowHPBar(false);
    }

    private void FallSlowly(float seconds)
    {
        // Closes part of the gap to full speed, half of it per second at the frame's rate: from
        // 0.1, a frame of 0.1 seconds leads to 0.1 + 0.9 * 0.05 = 0.145. The clamp keeps a very
        // long frame from overshooting 1.
        deadSpeed += (1 - deadSpeed) * Math.Clamp(seconds * 0.5f, 0, 1);
        SetOverrideSpeed(true, deadSpeed);
        pauseTimer -= seconds;
        if (pauseTimer > 0) return;
        EndFall();
        Asking.Tell("您已被敌人打败");
    }

    private void EndFall()
    {
        // Mode changes call this without a fall, too; the speed override is then left untouched.
        if (!triDead) return;
        triDead = false;
        SetOverrideSpeed(false, 1);
    }
}
