namespace Kestrune.Skill.SkillSystem;

/// <summary>
/// Switches other modifiers on after a delay, or again and again. It does not mark them as on, and so never steps them.
/// </summary>
public sealed class IntervalTriggerModifier() : BaseModifier(ModifierType.IntervalTrigger)
{
    private bool _enable;
    private float _interval;

    public bool IsRepetition { get; set; }
    public ValueSource Interval { get; set; } = ValueSource.Zero;
    public List<BaseModifier> Modifiers { get; set; } = [];

    public override void Initialize(ModifierEntity entity)
    {
        base.Initialize(entity);
        foreach (BaseModifier inner in Modifiers) inner.Initialize(entity);
    }

    public override void InForceModifier()
    {
        if (!IsRepetition) SkillManager.Ins.AddTimingAction(Fire, Interval.GetFloat(Creator));
        else if (!_enable) (_enable, _interval) = (true, Interval.GetFloat(Creator));
    }

    public override void Simulate(float timeScale)
    {
        if (!IsRepetition) return;
        if (_interval > 0)
        {
            _interval -= Time.FixedDeltaTime * timeScale;
            return;
        }
        _interval = Interval.GetFloat(Creator);
        Fire();
    }

    private void Fire()
    {
        foreach (BaseModifier inner in Modifiers) inner.InForceModifier();
        // A delay outlasts its buff, and then nobody would come to take back what it gives.
        if (Entity.HasLeft) TakeBack();
    }

    public override void InvalidModifier()
    {
        foreach (BaseModifier inner in Modifiers)
            if (inner.IsActive) inner.InvalidModifier();
        _enable = false;
    }

    public override void TakeBack()
    {
        foreach (BaseModifier inner in Modifiers) inner.TakeBack();
    }
}
