/*
 * Keeps one object per attribute id for a unit and has it compute and store its value on request.
 * A changed source shows only after CalculateAllAttribute or CalculateAttributeById has run; both
 * then raise ATTR_CHANGE for listeners. Simulate stands apart from this: it counts down in fixed
 * steps and heals the hero from the stored values.
 */
using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>A unit's attributes. They are computed when something asks for it, never in a step.</summary>
public sealed class AttrComponent
{
    private readonly Combat unit;
    private readonly AttributeBase?[] attrDic = new AttributeBase?[AttrId.End];
    private float regionTimer;

    public AttrComponent(Combat unit)
    {
        this.unit = unit;
        ReadOnlySpan<AttributeBase> attributes =
        [
            new AttackAttr(), new AttackSpeed(), new AttackRange(), new AtkRangePercent(), new BaseAtkAddPercent(), new BossDmgPercent(),
            new CritRateAttr(), new CritDamageAttr(), new DoubleHitRate(), new TripleHitRate(), new BaseAtkPercent(), new DodgeRate(),
            new HealthAttr(), new HealthRegion(), new MoveSpeed(), new MoveSpeedPercent(),
            new PartnerDmgPercent(), new PartnerAtkSpPercent(), new SkillDmgPercent(), new SkillCdPercent(),
            new EnemyAtkPercent(), new EnemyMoveSpPercent(), new BattleTime(),
            new CoinAddPercent(), new IdleRewardPercent(), new HeroExpPercent(),
            new HoeAddSpPercent(), new OrePileSpPercent(), new OreAddPercent(), new HoeMaxAdd(),
        ];
        foreach (AttributeBase attribute in attributes)
        {
            attribute.SetUnit(unit);
            attrDic[attribute.Id] = attribute;
        }
    }

    /// <summary>
    /// The cast turns a negative id into a huge number, so one comparison rejects both ends. Ids
    /// without an attribute give null as well.
    /// </summary>
    public AttributeBase? GetAttributeById(int attrId) => (uint)attrId < AttrId.End ? attrDic[attrId] : null;

    public void CalculateAllAttribute()
    {
        // Runs by ascending id, not in the order of the constructor's list; a formula that read a
        // sibling with a higher id would get its old value.
        foreach (AttributeBase? attribute in attrDic) attribute?.CalculateAttribute();
        EventDispatcher.TriggerEvent(EventID.ATTR_CHANGE, "All");
    }

    public void CalculateAttributeById(int attrId)
    {
        if (GetAttributeById(attrId) is not { } attribute) return;
        attribute.CalculateAttribute();
        EventDispatcher.TriggerEvent(EventID.ATTR_CHANGE, AttributeDescConfigTable.Ins.GetConfigItemById(attrId)?.attrName ?? "");
    }

    /// <summary>Once a second of plain time, whatever the battle speed, the hero gets a tenth of his regeneration back.</summary>
    public void Simulate()
    {
        if (unit.unitType != UnitTypes.Hero || !unit.IsAlive()) return;
        regionTimer -= Time.FixedDeltaTime;
        if (regionTimer > 0) return;
        // Set before the check for full health, so a hero hurt just after it waits out the rest of
        // the second.
        regionTimer = 1;
        if (unit.GetHealth() == unit.GetBigAttrValue(AttrId.Hp, true)) return;
        // Cuts off: 95 gives 9 a second, and less than 10 heals nothing.
        BigInteger amount = unit.GetBigAttrValue(AttrId.RestoreHp, true) / HealthRegion.Seconds;
        if (amount.Sign > 0) unit.RestoreHealth(amount);
    }
}
