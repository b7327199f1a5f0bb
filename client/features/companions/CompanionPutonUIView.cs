/*
 * Gives the shared slot chooser its companion resource and manager; the behaviour comes from
 * SlotChooser and SlotPopup.
 */
namespace Kestrune.Client;

public sealed class CompanionPutonUIBingding : SlotChooserBinding;

/// <summary>Asks which companion is to make room.</summary>
public sealed class CompanionPutonUIView : SlotChooser<CompanionPutonUIBingding>
{
    protected override string _resKey => "UIAssets/Companion/CompanionPutonUIView";
    protected override SlotFeature Feature { get; } = SlotFeature.Companions;
}
