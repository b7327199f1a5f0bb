/*
 * Keeps a companion's place alive as a unit while companions come and go in it. EquipPartner fills
 * it with look, attack and strength, and UnequipPartner empties it again by setting configId to 0.
 * Initialize has to run first, since it creates the AI and the modifiers that the other steps use.
 */
using System.Globalization;
using System.Numerics;
using Kestrune.Skill;

namespace Kestrune.GamePlay;

/// <summary>A place for a companion.</summary>
public sealed class PartnerEntity : EscortEntity
{
    public PartnerType PartnerType { get; private set; }

    public bool HasPartner => configId != 0;

    public override void Initialize(Vector2 pos)
    {
        base.Initialize(pos);
        unitType = UnitTypes.Partner;
        aiComp = new PartnerAI(this);
        modifierComp = new ModifierComponent();
        modifierComp.Initialize(this);
    }

    public override void Simulate()
    {
        base.Simulate();
        modifierComp?.Simulate(TimeScale);
    }

    public override void Deactive()
    {
        // Modifiers end while the unit's other components still exist, before the base takes the
        // unit down.
        modifierComp?.Deactive();
        modifierComp = null;
        base.Deactive();
    }

    public void EquipPartner(int configId)
    {
        // An unknown id leaves the companion that is already here untouched.
        if (CompanionCombineConfigTable.Ins.GetConfigItemById(configId) is not { } row) return;
        this.configId = configId;
        (BulletShootSFX, BulletHitSFX) = (row.BulletShootSFX, row.BulletHitSFX);
        PartnerType = (PartnerType)row.CompanpionType;
        SetModelName(row.Resc);
        ChangeModel();

        // Has to come before the next lines, which fill in the attackComp that belongs to this
        // attack type.
        SetAttackType(AttackTypes.Ranged_Attack);
        attackComp!.attackPoint = PerTenThousand.Real(row.DmgTime);
        attackComp.SetBullet(row.BulletResc, row.BulletHitResc, row.ShootType);

        ReadStrength();
        GameRules.CalculateFight(false);
    }

    /// <summary>Takes over the companion's level and what the hero's attributes make of it.</summary>
    public void ReadStrength()
    {
        // Reads by configId, so that must be set already. The factor comes before the
        // recalculation because the attack formula multiplies by it.
        PartnerAtkFactor = BigInteger.Parse(CompanionMgr.Ins.GetCompanionAtkFactor(configId), CultureInfo.InvariantCulture);
        attrComp.CalculateAllAttribute();
    }

    public void UnequipPartner()
    {
        SetModelName(null);
        configId = 0;
        attackComp?.StopAttack();
        modifierComp?.OnReset(true);
    }

    public void ActivePartner(bool active) => Activate(active);
}
