namespace Kestrune.Client;

public sealed class GiftCodeUIViewUIBingding : BaseUIBinding
{
    public RectTransform window = null!;
    public InputField codeInput = null!;
}

/// <summary>Takes a gift code.</summary>
public sealed class GiftCodeUIViewUIView : BaseUI<GiftCodeUIViewUIBingding>
{
    private bool active;

    protected override string _resKey => "UIAssets/Personal/GiftCodeUIView";

    protected override void Open(object[] args)
    {
        active = true;
        PopupMotion.Grow(_uib.window);
    }

    protected override void AddEvent() => ListenToFlags((flag, _) =>
    {
        if (!active) return;
        if (flag == "Close") CloseWindow();
        else if (flag == "Sure") Redeem(_uib.codeInput.Content);
    });

    private void Redeem(string code)
    {
        if (code.Length == 0)
        {
            UIRoot.ShowUI<FlyTipsUIView>("礼包码不能为空~");
            return;
        }
        GiftCodeMgr.Ins.ReqRedeemCode(code);
        CloseWindow();
    }

    private void CloseWindow()
    {
        active = false;
        PopupMotion.Shrink(_uib.window, () => Close(true));
    }
}
