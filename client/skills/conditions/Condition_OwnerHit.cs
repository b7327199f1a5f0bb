namespace Kestrune.Skill.SkillSystem;

/// <summary>Counts the unit's hits, and begins anew each time it holds.</summary>
public sealed class Condition_OwnerHit : BaseCondition
{
    private int _hits;

    public ValueCompareType CompareType { get; set; }
    public int Value { get; set; }

    protected override ModifierEventType? FixedCareEvent => ModifierEventType.OnOwnerHit;

    public override bool CheckCondition(ModifierEntity entity, int message)
    {
        if (!ValueCompare.Compare(++_hits, CompareType, Value)) return false;
        _hits = 0;
        return true;
    }
}
