namespace Kestrune.Client;

public sealed class MinePitDesUIBingding : BaseUIBinding
{
    public Transform PanelContent = null!;
    public GameObject StepOneUI = null!, StepTwoUI = null!;
    public FlagButton NextBtn = null!, CloseBtn = null!, DoneBtn = null!;
}

/// <summary>Explains the pit on one page and its tools on the next.</summary>
public sealed class MinePitDesUIView : BaseUI<MinePitDesUIBingding>
{
    protected override string _resKey => "UIAssets/MinePit/MinePitDesUIView";

    protected override void AddEvent()
    {
        Listen(_uib.NextBtn.onClick, (_, _) => ShowPage(isFirst: false));
        Listen(_uib.CloseBtn.onClick, (_, _) => Leave(_uib.PanelContent));
        Listen(_uib.DoneBtn.onClick, (_, _) => Leave(_uib.PanelContent));
    }

    protected override void Open(object[] args)
    {
        ShowPage(isFirst: true);
        Enter(_uib.PanelContent);
    }

    private void ShowPage(bool isFirst)
    {
        _uib.StepOneUI.SetActive(isFirst);
        _uib.StepTwoUI.SetActive(!isFirst);
    }
}
