namespace Kestrune.Client;

public sealed class SkillPutonUIBingding : SlotChooserBinding;

/// <summary>Asks which skill is to make room.</summary>
public sealed class SkillPutonUIView : SlotChooser<SkillPutonUIBingding>
{
    protected override string _resKey => "UIAssets/Skill/SkillPutonUIView";
    protected override SlotFeature Feature { get; } = SlotFeature.Skills;
}
