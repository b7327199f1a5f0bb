namespace Kestrune.Client;

public sealed class MainQuestUIBingding : BaseUIBinding;

/// <summary>The current main quest over the battle.</summary>
public sealed class MainQuestUIView : BaseUI<MainQuestUIBingding>
{
    protected override string _resKey => "UIAssets/Quest/MainQuestUIView";
    protected override void AddEvent() { }
    protected override void Open(object[] args) { }
}
