namespace Kestrune.Client;

public sealed class BattleLevelFadeUIBingding : BaseUIBinding
{
    public Image black = null!;
}

/// <summary>Darkens the battle while its place changes.</summary>
public sealed class BattleLevelFadeUIView : BaseUI<BattleLevelFadeUIBingding>
{
    private const float Seconds = 0.1f;
    private Tween? _fade;

    protected override string _resKey => "UIAssets/Battle/BattleLevelFade";

    protected override void AddEvent() { }

    protected override void Open(object[] args) => Fade(1);

    public override void Close(bool isDestroy)
    {
        if (transform == null) base.Close(isDestroy);
        else Fade(0)?.OnComplete(() => base.Close(isDestroy));
    }

    private Tween? Fade(float alpha)
    {
        _fade?.Kill();
        return _fade = Tween.Alpha(_uib.black, alpha, Seconds).Unscaled();
    }
}
