/*
 * The Sure button and submitting the input field both lead to Redeem, which sends the code through
 * GiftCodeMgr and shrinks the window without waiting for the reply.
 */
namespace Kestrune.Client;

public sealed class GiftCodeUIViewUIBingding : BaseUIBinding
{
    public RectTransform window = null!;
    public InputField codeInput = null!;
}

/// <summary>Takes a gift code.</summary>
public sealed class GiftCodeUIViewUIView : BaseUI<GiftCodeUIViewUIBingding>
{
    protected override string _resKey => "UIAssets/Personal/GiftCodeUIView";

    protected override void Open(object[] args) => Grow(_uib.window);

    protected override void AddEvent()
    {
        ListenToFlags(OnButton);
        Listen(_uib.codeInput.onSubmit, Redeem);
    }

    private void OnButton(string flag, GameObject _)
    {
        if (flag == "Close") Shrink(_uib.window);
        else if (flag == "Sure") Redeem(_uib.codeInput.Content);
    }

    private void Redeem(string code)
    {
        // Only an empty code is stopped here, and the window then stays open for another try.
        if (code.Length == 0)
        {
            Asking.Tell("礼包码不能为空~");
            return;
        }
        GiftCodeMgr.Ins.ReqRedeemCode(code);
        Shrink(_uib.window);
    }
}
