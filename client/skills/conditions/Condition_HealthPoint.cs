namespace Kestrune.Skill.SkillSystem;

/// <summary>Holds when a wound leaves little health, a few times in each fight that began with the buff in place.</summary>
public sealed class Condition_HealthPoint : BaseCondition
{
    private int _count;

    /// <summary>Percent.</summary>
    public int HealthPoint { get; set; }

    /// <summary>Less than 0 sets no limit.</summary>
    public int MaxCount { get; set; }

    protected override ModifierEventType? FixedCareEvent => ModifierEventType.OnBeHurt | ModifierEventType.OnBattleStart;

    public override bool CheckCondition(ModifierEntity entity, int message)
    {
        if (CurTriggerEvent == ModifierEventType.OnBattleStart)
        {
            _count = MaxCount;
            return false;
        }
        if (_count == 0 || entity.Owner.GetHealthPercent() > HealthPoint / 100f) return false;
        _count--;
        return true;
    }
}
