namespace Kestrune.Client;

/// <summary>Shops and gift packs.</summary>
public sealed class ShopMgr : BaseMgr<ShopMgr>
{
    /// <summary>The reward of the first purchase: 1 waits, 2 was taken.</summary>
    public int IsFirstPay { get; private set; }

    public bool CheckNonceShopRedPoint() => false;

    public override void ResetData() { }
}
