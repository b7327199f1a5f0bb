using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>Holds while so many units are near. It is asked in every step.</summary>
public sealed class Condition_CheckAround : BaseCondition
{
    public TargetEntityType CheckType { get; set; }
    public bool isBoss { get; set; }
    public float Radius { get; set; }
    public ValueCompareType CompareType { get; set; }
    public int Value { get; set; }

    protected override ModifierEventType? FixedCareEvent => ModifierEventType.OnModifierAdding | ModifierEventType.OnModifierUpdate;

    public override bool CheckCondition(ModifierEntity entity, int message)
    {
        bool onlyBosses = isBoss && (CheckType & TargetEntityType.Enemy) != 0;
        Vector2 centre = entity.Owner.GetPosition();
        int count = 0;
        for (int i = 0; i < UnitManager.Top; i++)
            if (UnitManager.GetUnit(i) is { } unit && unit.IsAlive() && (unit.IsBoss || !onlyBosses)
                && GetSkillTarget.IsOfKind(unit, CheckType) && UnitManager.IsWithin(unit, centre, Radius)) count++;
        return ValueCompare.Compare(count, CompareType, Value);
    }
}
