/*
 * Sets up the shared slot panel as the skill page by giving it its resource, its feature and its
 * two guide flags.
 */
namespace Kestrune.Client;

public sealed class SkillUIBingding : SlotPanelBinding;

/// <summary>The skill page of the character menu.</summary>
public sealed class SkillUIView : SlotPanel<SkillUIBingding>
{
    protected override string _resKey => "UIAssets/Skill/SkillUIView";
    protected override SlotFeature Feature { get; } = SlotFeature.Skills;
    protected override (string, string) GuideFlags => ("Maxleveljineng", "GetSkillSlot2");
}
