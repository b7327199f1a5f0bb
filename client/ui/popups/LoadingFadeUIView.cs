namespace Kestrune.Client;

public sealed class LoadingFadeUIBingding : BaseUIBinding
{
    public Image blackTex = null!;
}

/// <summary>Covers the change from one stage to the next.</summary>
public sealed class LoadingFadeUIView : FadeUIView<LoadingFadeUIBingding>
{
    protected override string _resKey => "UICoreRes/LoadingFade/LoadingFade";
    protected override Image Black => _uib.blackTex;

    protected override void CreataObj() => CreateBuiltIn();
}
