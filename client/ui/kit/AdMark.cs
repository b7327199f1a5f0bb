namespace Kestrune.Client;

/// <summary>On the icon of what costs an advert: it threatens no video to somebody who has paid to see none.</summary>
public sealed class AdMark : Component
{
    public const string Video = "UIAssets/Atlas/Common[common_ico_ad]", AtOnce = "UIAssets/Atlas/Common[common_ico_bolt]";

    private bool _isFree;

    /// <summary>A second click that was meant for the free button must not order an advert.</summary>
    protected override void OnEnable() => PointerInput.Renew(GameObject);

    protected override void LateUpdate()
    {
        if (_isFree == AdMgr.Ins.IsRemoveAd) return;
        _isFree = !_isFree;
        GetComponent<Image>()!.Picture = _isFree ? AtOnce : Video;
    }
}
