/*
 * Gives FadeUIView the resource key and the black image; MainGameMode shows the view before a load
 * and closes it afterwards.
 */
namespace Kestrune.Client;

public sealed class BattleLevelFadeUIBingding : BaseUIBinding
{
    public Image black = null!;
}

/// <summary>Darkens the battle while its place changes.</summary>
public sealed class BattleLevelFadeUIView : FadeUIView<BattleLevelFadeUIBingding>
{
    protected override string _resKey => "UIAssets/Battle/BattleLevelFade";
    protected override Image Black => _uib.black;
}
