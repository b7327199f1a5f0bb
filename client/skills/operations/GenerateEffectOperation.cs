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

    public override void HandleEvent(SkillSender sender)
    {
        using UnitList targets = Target.Select(sender);
        if (targets.Count == 0) Show(sender with { Target = null });
        foreach (Combat target in targets) Show(sender with { Target = target });
    }

    private void Show(SkillSender sender)
    {
        if (Follow && sender.Target is { } target) ParticleManager.CreateParticleAtTarget(target, Offset, EffectPrefab, Duration, 0);
        else ParticleManager.CreateParticleAtPoint(PlaceOf(sender), Offset, EffectPrefab, Duration, 0);
        Wait(PointTime, sender);
    }

    protected override void Resume(SkillSender sender) => Run(PointEvent, sender with { TargetPos = PlaceOf(sender) });

    private static Vector2 PlaceOf(SkillSender sender) => sender.Target?.GetPosition() ?? sender.TargetPos;
}
