using Google.Protobuf;
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>What the managers of equipment, companions and skills share: what is owned, its rules, the results of growth.</summary>
public abstract class CollectibleMgr<TMgr, TItem>(int attributesEvent) : BaseMgr<TMgr>
    where TMgr : CollectibleMgr<TMgr, TItem>, new()
    where TItem : class, ICollectedItem
{
    private readonly GrantedAttributes _attrs = new(attributesEvent);
    private readonly BusyFlag _busy = new();

    protected enum Request { None, LevelUp, Batch, Merge, PutOn, TakeOff }

    /// <summary>A list has come since the login.</summary>
    public bool Inited { get; private set; }

    /// <summary>What is owned. A list adds and replaces, but never removes.</summary>
    public OrderedDictionary<int, TItem> Items { get; } = [];

    /// <summary>What all of it grants, by attribute id.</summary>
    public DictionaryEx<int, long> Attrs => _attrs.Map;

    /// <summary>The request that is on its way, 0 for none.</summary>
    public int CurState => _busy.State;

    public abstract CollectibleKind KindOf(int itemId);
    public abstract bool IsDressed(int itemId);

    public override void ResetData()
    {
        Inited = false;
        Items.Clear();
        _attrs.Clear();
    }

    /// <summary>1 for what is not owned.</summary>
    public int GetLevel(int itemId) => Find(itemId)?.Level ?? 1;

    public int GetLevelupCost(int itemId) => KindOf(itemId).LevelCost(itemId, GetLevel(itemId));
    public int GetCompoundCost(int itemId) => KindOf(itemId).MergeCost(itemId);
    public bool CanLevelUp(int itemId) => Find(itemId) is { } item && KindOf(itemId).CanLevelUp(itemId, item.Level, item.Count);
    public bool NeedCompound(int itemId) => Find(itemId) is { } item && KindOf(itemId).IsMaxLevel(itemId, item.Level);
    public bool CanCompound(int itemId) => Find(itemId) is { } item && KindOf(itemId).CanMerge(itemId, item.Level, item.Count);

    public Holding GetHolding(int itemId)
    {
        bool isAtTop = NeedCompound(itemId);
        return new Holding(itemId, Items.ContainsKey(itemId), IsDressed(itemId), GetLevel(itemId), Find(itemId)?.Count ?? 0,
            isAtTop ? GetCompoundCost(itemId) : GetLevelupCost(itemId), isAtTop, CanGrow(itemId));
    }

    protected TItem? Find(int itemId) => Items.GetValueOrDefault(itemId);
    protected bool CanGrow(int itemId) => CanLevelUp(itemId) || CanCompound(itemId);
    protected IEnumerable<int> Owned(CollectibleKind kind) => Items.Keys.Where(kind.Has);
    protected long OwnedBonus(CollectibleKind kind) => Owned(kind).Sum(id => kind.OwnedBonus(id, GetLevel(id)));

    protected void Send<T>(Request request, Game code, T message) where T : IMessage
    {
        _busy.State = (int)request;
        NetUtil.Send(code, message);
    }

    /// <summary>Takes in the items of a list; true for the first list after a login.</summary>
    protected bool Store(IEnumerable<TItem> items)
    {
        _busy.State = (int)Request.None;
        foreach (TItem item in items) Items[item.ItemConfigId] = item;
        bool isFirst = !Inited;
        Inited = true;
        return isFirst;
    }

    protected void StoreAttributes(AttrSet? attributes) => _attrs.Refill(attributes);

    /// <summary>Shows the reply to a merge; false if it was refused.</summary>
    protected bool ShowMerge(int code, int itemId)
    {
        if (!IsAccepted(code)) return false;
        if (KindOf(itemId).NextId(itemId) is > 0 and int next)
            UIRoot.ShowUI<SkillCompoundTipsUIView>(new List<ItemCompoundBean> { new(itemId, next, 1) });
        return true;
    }

    /// <summary>Shows the reply to a batch, which comes while the old levels are still held; false if it was refused.</summary>
    protected bool ShowBatch(int code, IEnumerable<ShowItem> levelled, IEnumerable<ShowItem> made)
    {
        if (!IsAccepted(code)) return false;
        List<ItemLevelUpBean> levels =
            [.. levelled.Select(it => new ItemLevelUpBean(it.ItemConfigId, GetLevel(it.ItemConfigId), (int)it.Count))];

        // The reply names only what was made; it came from the item before it.
        List<ItemCompoundBean> merges =
            [.. made.Select(it => new ItemCompoundBean(it.ItemConfigId - 1, it.ItemConfigId, (int)it.Count))];
        if (merges.Count > 0) UIRoot.ShowUI<SkillCompoundTipsUIView>(merges, levels);
        else if (levels.Count > 0) UIRoot.ShowUI<SkillLevelUpTipsUIView>(levels);
        return true;
    }

    private bool IsAccepted(int code)
    {
        _busy.State = (int)Request.None;
        return Asking.IsGranted(code);
    }
}
