/*
 * Shows two pages of help in one panel. Opening starts at the first page, Next turns to the
 * second, and Close and Done leave in the same way.
 */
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
        Listen(_uib.NextBtn.onClick, (_, _) => OnClickNextBtn());
        Listen(_uib.CloseBtn.onClick, (_, _) => OnClickCloseBtn());
        Listen(_uib.DoneBtn.onClick, (_, _) => OnClickCloseBtn());
    }

    protected override void Open(object[] args)
    {
        // Set before the panel enters, so that it comes in with the right page.
        ShowPage(isFirst: true);
        Enter(_uib.PanelContent);
    }

    private void OnClickNextBtn() => ShowPage(isFirst: false);
    private void OnClickCloseBtn() => Leave(_uib.PanelContent);

    /// <summary>
    /// Both pages are set on each call, which keeps exactly one visible.
    /// </summary>
    private void ShowPage(bool isFirst)
    {
        _uib.StepOneUI.SetActive(isFirst);
        _uib.StepTwoUI.SetActive(!isFirst);
    }
}
