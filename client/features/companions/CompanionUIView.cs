/*
 * Sets up the shared slot page for companions with its resource, guide flags and a jump on
 * opening; the behaviour comes from SlotPanel.
 */
namespace Kestrune.Client;

public sealed class CompanionUIBingding : SlotPanelBinding;

/// <summary>The page of the companion tab.</summary>
public sealed class CompanionUIView : SlotPanel<CompanionUIBingding>
{
    protected override string _resKey => "UIAssets/Companion/CompanionUIView";
    protected override SlotFeature Feature { get; } = SlotFeature.Companions;
    protected override (string, string) GuideFlags => ("Maxlevelhuoban", "GetPartnerSlot2");
    protected override bool AlwaysJumps => true;
}
