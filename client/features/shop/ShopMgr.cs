namespace Kestrune.Client;

/// <summary>Shops and gift packs.</summary>
public sealed class ShopMgr : BaseMgr<ShopMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
