using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>Weapons and armour.</summary>
public sealed class EquipMgr : BaseMgr<EquipMgr>
{
    private bool _hasAttrs;

    /// <summary>What weapons and armour grant together, by attribute id.</summary>
    public DictionaryEx<int, long> Attrs { get; } = new(0);

    public override void AddEvent() => TcpNetworkMgr.Ins.RegisterMsgEvent(Protocol.Game.EquipAttr, AckEquipAttr);
    public override void RemoveEvent() => TcpNetworkMgr.Ins.RemoveMsgEvent(Protocol.Game.EquipAttr);

    public override void ResetData()
    {
        Attrs.Clear();
        _hasAttrs = false;
    }

    private void AckEquipAttr(ByteBuf buffer)
    {
        Attrs.Clear();
        AttrUtil.ParseToMap(NetUtil.Deserialize<S2CEquipAttr>(buffer).AttrSet, Attrs);
        if (_hasAttrs) EventDispatcher.TriggerEvent(EventID.EQUIP_ATTR_CHANGE);
        _hasAttrs = true;
    }
}
