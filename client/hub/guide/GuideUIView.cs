namespace Kestrune.Client;

public sealed class GuideUIBingding : BaseUIBinding
{
    public GuideController controller = null!;
}

/// <summary>
/// The tutorial's overlay. It is opened once and stays, above all windows and below adverts, questions and messages.
/// </summary>
public sealed class GuideUIView : BaseUI<GuideUIBingding>
{
    protected override string _resKey => "UIAssets/Guide/GuideUIView";

    public GuideController GuideControl => _uib.controller;

    protected override void CreataObj() => CreateBuiltIn();

    protected override void AddEvent() => Listen(GuideControl.DialogBtn.onClick, GuideController.ClickEvent);

    protected override void Open(object[] args) => _transform!.SetAsFirstSibling();
}
