using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>Shows the tips that the server sends.</summary>
public sealed class CommonMgr : BaseMgr<CommonMgr>
{
    public override void AddEvent() => Handle(Game.TipsInfo, AckTips);
    public override void ResetData() { }

    private void AckTips(ByteBuf buffer)
    {
        var tips = NetUtil.Deserialize<S2CTips>(buffer);
        if (tips.HasTipsContent) Asking.Tell(tips.TipsContent);
        else if (tips.TipsId > 0 && LoginMgr.Ins.AwaitsPlayer) LoginMgr.Ins.GiveUp(TextOf(tips.TipsId));
        else if (tips.TipsId > 0) OpenTips(tips.TipsId);
    }

    /// <summary>Shows the text of a result code; 0 means that all went well. A hold that was refused ends.</summary>
    public void OpenTips(int code)
    {
        if (code == 0) return;
        PointerInput.LetGo();
        Asking.Tell(TextOf(code));
    }

    private static string TextOf(int code) => HintConfigTable.Ins.Find(code)?.SimplifiedCN ?? $"未知错误[{code}]";
}
