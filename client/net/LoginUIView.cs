namespace Kestrune.Client;

public sealed class LoginUIBingding : BaseUIBinding;

/// <summary>The title picture, the loading bar and the way into the game.</summary>
public sealed class LoginUIView : BaseUI<LoginUIBingding>
{
    protected override string _resKey => "UIAssets/Login/LoginUIView";
    protected override void Open(object[] args) { }
    protected override void AddEvent() { }
}
