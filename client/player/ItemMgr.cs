using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>How many of each item the player owns, as the server says. Coins and diamonds belong to <see cref="PlayerMgr"/>.</summary>
public sealed class ItemMgr : BaseMgr<ItemMgr>
{
    public DictionaryEx<int, long> Items { get; private set; } = null!;

    public override void InitData() => Items = new DictionaryEx<int, long>(0);

    public override void AddEvent()
    {
        Handle(Game.ItemInfoList, AckItemList);
        Handle(Game.ItemCommonUpdate, AckItemUpdate);
        Listen(EventID.DESC_ONCLICK, onClickDesc);
    }

    public override void ResetData() => Items.Clear();

    public long GetCount(int itemId) => Items[itemId];

    /// <summary>The whole store, at login; nobody is told.</summary>
    private void AckItemList(ByteBuf buffer)
    {
        Items.Clear();
        foreach (CommonItem item in NetUtil.Deserialize<S2CItemList>(buffer).Items)
            if (item.Count >= 1) Items[item.ItemConfigId] = item.Count;
    }

    /// <summary>New counts, not differences.</summary>
    private void AckItemUpdate(ByteBuf buffer)
    {
        foreach (CommonItem item in NetUtil.Deserialize<S2CUpdateItem>(buffer).UpdateItems)
        {
            long old = Items[item.ItemConfigId];
            Items[item.ItemConfigId] = item.Count;
            EventDispatcher.TriggerEvent(EventID.ITEM_CHANGE, item.ItemConfigId, old, item.Count);
        }
    }

    private void onClickDesc(RectTransform _, int category, int id)
    {
        if (category == HyperlinkText.PartnerLink) UIRoot.ShowUI<ItemViewUIView>(id, 0);
        else UIRoot.ShowUI<ItemViewUIView>(0, id);
    }
}
