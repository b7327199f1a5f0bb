namespace Kestrune.Skill.SkillSystem;

/// <summary>One condition of a buff with the modifiers that it switches on and off.</summary>
public sealed class ModifierNode
{
    private ModifierEntity _entity = null!;
    private bool _canTrigger = true;
    private float _timer;

    /// <summary>Companions came or went while it heard nothing. Two may do so in one step, and the bonus for each must follow.</summary>
    private bool _missedPartners;

    public BaseCondition InForceCondition { get; set; } = new();

    /// <summary>How long it hears nothing after it has switched on.</summary>
    public ValueSource NodeCd { get; set; } = ValueSource.Zero;

    public List<BaseModifier> ModifierNodeList { get; set; } = [];

    public void Initialize(ModifierEntity entity)
    {
        _entity = entity;
        foreach (BaseModifier modifier in ModifierNodeList) modifier.Initialize(entity);
    }

    public void TriggerEvent(ModifierEventType type, int message)
    {
        if (!_canTrigger) _missedPartners |= type == ModifierEventType.OnPartnerChanged;
        if (!_canTrigger || _entity.HasLeft || !InForceCondition.CheckTriggerEvent(type)) return;
        if (!InForceCondition.CheckCondition(_entity, message))
        {
            InvalidModifier();
            return;
        }
        // Deaf before it acts: a skill that it casts on a hit may hit at once, and would set it off again without end.
        (_canTrigger, _timer) = (false, NodeCd.GetFloat(_entity.Creator));
        InForceModifier();
    }

    private void InForceModifier()
    {
        foreach (BaseModifier modifier in ModifierNodeList)
        {
            // What one of them sets off may end the fight, and the buff with it.
            if (_entity.HasLeft) return;
            modifier.IsActive = true;
            modifier.InForceModifier();
        }
    }

    private void InvalidModifier()
    {
        foreach (BaseModifier modifier in ModifierNodeList)
        {
            if (!modifier.IsActive) continue;
            modifier.IsActive = false;
            modifier.InvalidModifier();
        }
    }

    public void Simulate(float timeScale)
    {
        if (!_canTrigger)
        {
            _timer -= Time.FixedDeltaTime * timeScale;
            _canTrigger = _timer <= 0;
        }
        if (_canTrigger && _missedPartners)
        {
            _missedPartners = false;
            TriggerEvent(ModifierEventType.OnPartnerChanged, 0);
        }
        foreach (BaseModifier modifier in ModifierNodeList)
            if (modifier.IsActive) modifier.Simulate(timeScale);
    }

    public void UpgradeModifier()
    {
        foreach (BaseModifier modifier in ModifierNodeList) modifier.UpgradeModifier();
    }

    /// <summary>The buff leaves its unit.</summary>
    public void Leave()
    {
        InvalidModifier();
        foreach (BaseModifier modifier in ModifierNodeList) modifier.TakeBack();
    }
}
