using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>
/// Shows an effect on each selected unit, or one at the point when there is none, and goes on from there a moment later.
/// </summary>
public sealed class GenerateEffectOperation() : BaseOperation(OperationType.GenerateEffect)
{
    public TargetSelector Target { get; set; } = new();

    /// <summary>Without one nothing is seen: that is how a skill does something to each of several units.</summary>
    public string EffectPrefab { get; set; } = "";

    public bool Follow { get; set; }
    public SkillVector Offset { get; set; }
    public float Duration { get; set; }

    /// <summary>Seconds until <see cref="PointEvent"/> runs, whether the effect and its unit are still there or not.</summary>
    public float PointTime { get; set; }

    public List<BaseOperation> PointEvent { get; set; } = [];

    public override void HandleEvent(ISkillSender sender)
    {
        List<Combat> targets = Target.Select(sender);
        if (targets.Count == 0) Show(sender, null);
        foreach (Combat target in targets) Show(sender, target);
    }

    private void Show(ISkillSender sender, Combat? target)
    {
        (Combat owner, SkillEntity? skill, Vector2 point) = (sender.Owner, sender.Skill, sender.TargetPos);
        Vector2 Place() => target?.GetPosition() ?? point;

        if (Follow && target != null) ParticleManager.CreateParticleAtTarget(target, Offset, EffectPrefab, Duration, 0);
        else ParticleManager.CreateParticleAtPoint(Place(), Offset, EffectPrefab, Duration, 0);
        SkillManager.Ins.AddTimingAction(() => Run(PointEvent, new SkillSender(owner, skill, target, Place())), PointTime);
    }
}
