namespace Kestrune.Skill.SkillSystem;

/// <summary>Calls a unit into the fight for a while.</summary>
public sealed class SummonEntityOperation() : BaseOperation(OperationType.SummonEntity)
{
    public string EntityPrefab { get; set; } = "";

    /// <summary>A part of its creator's.</summary>
    public ValueSource Attack { get; set; } = ValueSource.Zero;

    public ValueSource AttackSpeed { get; set; } = ValueSource.Zero;

    /// <summary>−10000 stays until the battlefield is cleared.</summary>
    public ValueSource Duration { get; set; } = ValueSource.Zero;

    public ValueSource MoveSp { get; set; } = ValueSource.Zero;

    /// <summary>What its behaviour casts, at level 1.</summary>
    public List<int> EqualSkills { get; set; } = [];

    public SummonAiActionType AiComponent { get; set; }

    public override void HandleEvent(SkillSender sender)
    {
        (Combat owner, SkillEntity? skill) = (sender.Owner, sender.Skill);
        SummonsEntity summon = UnitManager.CreateSummon(EntityPrefab, owner.GetShootPos());
        summon.SetData(owner, EqualSkills, owner.GetAttack().Times(Attack.GetValue(skill)), AttackSpeed.GetFloat(skill),
            Duration.GetFloat(skill), MoveSp.GetFloat(skill), SummonAiFactor.GetSummonAiComponent(AiComponent));
    }
}
