/*
 * Counts the units that GetSkillTarget finds around the buff's owner and compares that number with
 * Value; a failed comparison makes the node switch its modifiers off.
 */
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
        // Without Enemy in CheckType, isBoss has no effect. With Enemy among several kinds, it
        // drops the non-bosses of the other kinds too.
        bool onlyBosses = isBoss && (CheckType & TargetEntityType.Enemy) != 0;
        using UnitList near = GetSkillTarget.GetTarget(entity.Owner.GetPosition(), Radius, CheckType);
        int count = 0;
        foreach (Combat unit in near)
            if (unit.IsBoss || !onlyBosses) count++;
        return ValueCompare.Compare(count, CompareType, Value);
    }
}
