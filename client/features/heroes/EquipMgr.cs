using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>Weapons and armour.</summary>
public sealed class EquipMgr : BaseMgr<EquipMgr>
{
    private readonly GrantedAttributes _attrs = new(EventID.EQUIP_ATTR_CHANGE);

    /// <summary>What weapons and armour grant together, by attribute id.</summary>
    public DictionaryEx<int, long> Attrs => _attrs.Map;

    public override void AddEvent() => Handle(Game.EquipAttr, AckEquipAttr);

    public override void ResetData() => _attrs.Clear();

    private void AckEquipAttr(ByteBuf buffer) => _attrs.Refill(NetUtil.Deserialize<S2CEquipAttr>(buffer).AttrSet);
}
