/*
 * Keeps the supplies in step with the server: drawing, wearing and raising them. Each Req method
 * sends a request, and the matching Ack handler stores the reply through the base class and then
 * raises the events from which windows and skills follow. Items, Dresses and Attrs are shared by
 * all handlers, while _levelUp spans the time between a level-up request and its reply. A reply
 * that brings nothing must still end the wait of the window that asked.
 */
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>The supplies, which are drawn and raised with cans. One that is worn can only be replaced.</summary>
public sealed class SuppliesMgr() : KeepsakeMgr<SuppliesMgr, SuppliesDetail>(it => it.SuppliesId, it => it.Level)
{
    private readonly BusyFlag _levelUp = new();

    /// <summary>1 while a level-up is on its way.</summary>
    public int CurState => _levelUp.State;

    public int TotalCount => SuppliesDetailConfigTable.Ins.TotalCount;
    public bool HasFoundAll => FoundCount >= TotalCount;
    /// <summary>
    /// The price depends on how many supplies are owned already, so it has to be read again after
    /// each new one.
    /// </summary>
    public long DrawCost => SuppliedCostConfigTable.Ins.GetCost(FoundCount);

    public override IKeepsakeTable Catalogue => SuppliesDetailConfigTable.Ins;
    protected override IKeepsakeLevelTable Skills => SuppliesLevelConfigTable.Ins;

    public override void AddEvent()
    {
        Handle(Game.SuppliesDetailList, AckSuppliesList);
        Handle(Game.SuppliesRandom, AckSuppliesRandom);
        Handle(Game.SuppliesEquip, AckSuppliesEquip);
        Handle(Game.SuppliesLevelUp, AckSuppliesLevelUp);
    }

    public int GetSuppliesLevel(int id) => GetLevel(id);
    public long GetOwnedAttrVal(int attrId) => Attrs[attrId];

    /// <summary>
    /// The type is worked out from what is owned, not chosen by the player, and ReqSuppliesRandom
    /// sends it along.
    /// </summary>
    public int GetCurrentType() => SuppliesDetailConfigTable.Ins.GetDrawType(Items.ContainsKey);

    /// <summary>None at the highest level.</summary>
    public long? GetLevelCost(int id) =>
        SuppliesOwnedConfigTable.Ins.GetLevelCost(Catalogue.GetTypeById(id), Math.Max(GetLevel(id), 1));

    public void ReqSuppliesRandom() => NetUtil.Send(Game.SuppliesRandom, new C2SRandomSupplies { SuppliesType = GetCurrentType() });
    public void ReqSuppliesEquip(int id) => NetUtil.Send(Game.SuppliesEquip, new C2SEquipSupplies { SuppliesId = id });

    public void ReqSuppliesLevelUp(int id)
    {
        // Raised before sending, so that a held button already sees the request as under way;
        // AckSuppliesLevelUp lowers it.
        _levelUp.State = 1;
        NetUtil.Send(Game.SuppliesLevelUp, new C2SLevelupSupplies { SuppliesId = id });
    }

    private void AckSuppliesList(ByteBuf buffer)
    {
        var list = NetUtil.Deserialize<S2CSuppliesList>(buffer);
        StoreList(list.Detail, list.Attrs);
        StoreDresses(list.EquippedSupplies);
    }

    private void AckSuppliesRandom(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CRandomSupplies>(buffer);
        if (reply.NewSupplies is { } supply)
        {
            // Store answers with the level held before, so 0 means that the supply was not owned.
            // One that was owned already is updated without being announced as new.
            bool isNew = Store(supply, reply.AddAttrs) == 0;
            EventDispatcher.TriggerEvent(EventID.SUPPLIES_ATTR_CHANGE);
            if (isNew) AnnounceNew(supply.SuppliesId);
        }
        Asking.Answered();
    }

    /// <summary>
    /// Needs the supply to be stored already, as the listeners read it from Items.
    /// SUPPLIES_DRESS_CHANGE goes out although nothing was put on, which makes an open detail
    /// window refresh.
    /// </summary>
    private static void AnnounceNew(int id)
    {
        UIRoot.ShowUI<SuppliesRewardTipsUIView>(id);
        EventDispatcher.TriggerEvent(EventID.SUPPLIES_CHANGE);
        EventDispatcher.TriggerEvent(EventID.SUPPLIES_DRESS_CHANGE);
        EventDispatcher.TriggerEvent(EventID.SUPPLIES_NEW_GET, id);
    }

    /// <summary>An empty reply is announced, too: the window that asked stops waiting when it hears of it.</summary>
    private void AckSuppliesEquip(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CEquipSupplies>(buffer);
        // The old id must be read before AddDress overwrites it. For an id of 0 AddDress does
        // nothing, so before and the later value stay equal.
        int type = Catalogue.GetTypeById(reply.EqSuppliesId), before = Dresses[type];
        AddDress(reply.EqSuppliesId);
        AttrUtil.ParseToMap(reply.AddAttrs, Attrs);
        EventDispatcher.TriggerEvent(EventID.SUPPLIES_DRESS_CHANGE);
        EventDispatcher.TriggerEvent(EventID.SUPPLIES_ATTR_CHANGE);
        // Read again from Dresses rather than taken from the reply, so an unchanged place gives
        // two equal ids and no skill event. A change from 0 to 7 only puts on the skill of 7.
        SwapSkills(before, Dresses[type]);
    }

    private void AckSuppliesLevelUp(ByteBuf buffer)
    {
        // Lowered before anything else, so that an empty reply also allows the next held press to
        // send.
        _levelUp.State = 0;
        var reply = NetUtil.Deserialize<S2CLevelupSupplies>(buffer);
        if (reply.UpdateSupplies is not { } supply)
        {
            Asking.Answered();
            return;
        }
        // The old level is needed at the end, when Items holds the new one: UpgradeSkill compares
        // the skill levels of both and speaks up only for a worn supply whose skill level has
        // changed.
        int levelBefore = Store(supply, reply.AddAttrs);
        EventDispatcher.TriggerEvent(EventID.SUPPLIES_ATTR_CHANGE);
        EventDispatcher.TriggerEvent(EventID.SUPPLIES_LEVELUP, supply.SuppliesId);
        UpgradeSkill(supply.SuppliesId, levelBefore);
    }
}
