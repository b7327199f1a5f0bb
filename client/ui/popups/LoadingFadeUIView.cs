namespace Kestrune.Client;

public sealed class LoadingFadeUIBingding : BaseUIBinding
{
    public Image blackTex = null!;
}

/// <summary>Covers the change from one stage to the next.</summary>
public sealed class LoadingFadeUIView : BaseUI<LoadingFadeUIBingding>
{
    private const float Seconds = 0.1f;

    private Tween? _fade;

    protected override string _resKey => "UICoreRes/LoadingFade/LoadingFade";

    protected override void CreataObj() => CreateBuiltIn();
    protected override void AddEvent() { }
    protected override void Open(object[] args) => FadeTo(1);

    public override void Close(bool isDestroy) => FadeTo(0).OnComplete(() => base.Close(isDestroy));

    /// <summary>Shown again while it goes, it stays.</summary>
    private Tween FadeTo(float alpha)
    {
        _fade?.Kill();
        return _fade = Tween.Alpha(_uib.blackTex, alpha, Seconds).Unscaled();
    }
}
