/*
 * Compares the number of present companions with Value when the buff is added and when companions
 * change, so the node's modifiers follow the line-up.
 */
namespace Kestrune.Skill.SkillSystem;

/// <summary>Holds while so many companions of some kinds fight along.</summary>
public sealed class Condition_PartnerCount : BaseCondition
{
    public PartnerType Partner { get; set; }
    public ValueCompareType CompareType { get; set; }
    public int Value { get; set; }

    protected override ModifierEventType? FixedCareEvent => ModifierEventType.OnModifierAdding | ModifierEventType.OnPartnerChanged;

    /// <summary>
    /// None fails before the comparison, so even a test for 0 companions does not hold.
    /// </summary>
    public override bool CheckCondition(ModifierEntity entity, int message) =>
        Partner != PartnerType.None && ValueCompare.Compare(Counted.Count, CompareType, Value);

    private List<PartnerEntity> Counted => Partner == PartnerType.All ? Companions.Present : Companions.Of(Partner);
}
