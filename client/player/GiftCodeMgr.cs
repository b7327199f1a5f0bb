using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>Gift codes. The server alone knows which are good.</summary>
public sealed class GiftCodeMgr : BaseMgr<GiftCodeMgr>
{
    public override void AddEvent() => Handle(Game.PlayerRedeemCode, RedeemCode);
    public override void ResetData() { }

    public void ReqRedeemCode(string codeStr) => NetUtil.Send(Game.PlayerRedeemCode, new C2SRedeemCode { Code = codeStr });

    /// <summary>Why a code was refused comes as a tip of its own.</summary>
    private void RedeemCode(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CRedeemCode>(buffer);
        if (!reply.Success) return;
        RewardMgr.Ins.ShowReceived(reply.GainItems, "获得奖励！");
        MessageLog.Write(nameof(GiftCodeMgr), reply);
    }
}
