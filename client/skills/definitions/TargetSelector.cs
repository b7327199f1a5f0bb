namespace Kestrune.Skill.SkillSystem;

/// <summary>Around what the search goes.</summary>
public enum TargetSelectorType { None, Caster, Target, Point }

/// <summary>Which one of several stays; None keeps all. The last three all pick by chance.</summary>
public enum TargetFilterType { None, ClosetDis, RandomTarget, FarthestDis, HealthMin }

/// <summary>How an operation picks its units.</summary>
public sealed class TargetSelector
{
    public TargetSelectorType Center { get; set; } = TargetSelectorType.Caster;

    /// <summary>Reaches as far as its square.</summary>
    public float Radius { get; set; }

    public TargetEntityType TargetTypes { get; set; } = TargetEntityType.Enemy;
    public TargetFilterType TargetFilterTypes { get; set; } = TargetFilterType.ClosetDis;

    /// <summary>Picks for whoever acts in this context.</summary>
    public UnitList Select(SkillSender sender) => GetSkillTarget.GetTarget(sender.Owner, sender.TargetPos, sender.Target, this);
}
