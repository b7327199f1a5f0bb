namespace Kestrune.Client;

public sealed class LoadingFadeUIBingding : BaseUIBinding
{
    public Image blackTex = null!;
}

/// <summary>Covers the change from one stage to the next.</summary>
public sealed class LoadingFadeUIView : BaseUI<LoadingFadeUIBingding>
{
    protected override string _resKey => "UICoreRes/LoadingFade/LoadingFade";

    protected override void CreataObj() => CreateBuiltIn();
    protected override void Open(object[] args) { }
    protected override void AddEvent() { }
}
