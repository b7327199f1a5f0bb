/*
 * Keeps the treasures in step with the server. The Req methods only send; the state changes when
 * the matching Ack handler receives the reply, stores it through the base class and raises events
 * from which the windows redraw. Attributes are stored before TREASURE_ATTR_CHANGE goes out, as
 * its listeners would otherwise read the old values. Wearing and taking off both run through
 * ChangeDress, which also passes the change on to the hero's skills.
 */
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>The treasures, which are bought and raised with star coins.</summary>
public sealed class TreasureMgr() : KeepsakeMgr<TreasureMgr, TreasureDetail>(it => it.TreasureId, it => it.Level)
{
    public const int TongItem = ItemId.BronzeStarCoin, YinItem = ItemId.SilverStarCoin, JinItem = ItemId.GoldStarCoin;

    public int AllTreasureCount => StarTreasuresDetailConfigTable.Ins.GetConfigItemCount();

    public override IKeepsakeTable Catalogue => StarTreasuresDetailConfigTable.Ins;
    protected override IKeepsakeLevelTable Skills => StarTreasuresLevelConfigTable.Ins;

    public override void AddEvent()
    {
        Handle(Game.TreasureDetailList, AckTreasureList);
        Handle(Game.TreasureBuy, AckBuyTreasure);
        Handle(Game.TreasureEquip, AckEquipTreasure);
        Handle(Game.TreasureDemount, AckDemountTreasure);
        Handle(Game.TreasureLevelUp, AckLevelupTreasure);
    }

    public int GetTreasureLevel(int id) => GetLevel(id);
    public int GetDressTreasureId(int type) => GetWorn(type);

    /// <summary>Stands for a text that no window shows: what a treasure does is its skill's to say.</summary>
    public string GetTreasureDescByLevel(int id, int level) => "s";

    /// <summary>Of the purchase or the next level; none at the highest.</summary>
    public TreasurePrice? GetPrice(int id) => TreasurePrice.OfNextLevel(ConfigTables.Client, id, GetLevel(id));

    /// <summary>
    /// Each coin of the price must be covered by itself: if 10 of one and 2 of another are asked,
    /// holding 50 and 1 is not enough. At the highest level there is no price, and the answer is
    /// false.
    /// </summary>
    public bool CanAfford(int id) => GetPrice(id)?.Coins.All(coin => ItemMgr.Ins.GetCount(coin.ItemId) >= coin.Count) ?? false;

    public void ReqBuyTreasure(int id) => NetUtil.Send(Game.TreasureBuy, new C2SBuyTreasure { TreasureId = id });
    public void ReqEquipTreasure(int id) => NetUtil.Send(Game.TreasureEquip, new C2SEquipTreasure { TreasureId = id });
    public void ReqLevelupTreasure(int id) => NetUtil.Send(Game.TreasureLevelUp, new C2SLevelupTreasure { TreasureId = id });
    public void ReqDemountTreasure(int id) => NetUtil.Send(Game.TreasureDemount, new C2SDemountTreasure { TreasureId = id });

    private void AckTreasureList(ByteBuf buffer)
    {
        var list = NetUtil.Deserialize<S2CTreasureList>(buffer);
        StoreList(list.Detail, list.Attrs);
        foreach (TreasureDetail treasure in list.Detail) LogUtil.Debug($"AckTreasureList: {treasure.TreasureId}:{treasure.Level}");
        // Tells of the attributes only. The worn treasures are stored next, and TREASURE_CHANGE
        // waits for them, so that a window redrawn by it sees both.
        EventDispatcher.TriggerEvent(EventID.TREASURE_ATTR_CHANGE);
        StoreDresses(list.EquippedTreasures);
        EventDispatcher.TriggerEvent(EventID.TREASURE_CHANGE);
    }

    private void AckBuyTreasure(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CBuyTreasure>(buffer);
        // A reply without a treasure, or with an id of 0, changes nothing and raises no event.
        if (reply.NewTreasure is not { TreasureId: > 0 } treasure) return;
        Store(treasure, reply.AddAttrs);
        EventDispatcher.TriggerEvent(EventID.TREASURE_ATTR_CHANGE);
        EventDispatcher.TriggerEvent(EventID.TREASURE_UNLOCK, treasure.TreasureId);
    }

    private void AckEquipTreasure(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CEquipTreasure>(buffer);
        ChangeDress(Catalogue.GetTypeById(reply.EqTreasureId), reply.EqTreasureId, reply.AddAttrs);
    }

    /// <summary>Empties the place of the treasure's type, whichever is worn there.</summary>
    private void AckDemountTreasure(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CDemountTreasure>(buffer);
        ChangeDress(Catalogue.GetTypeById(reply.DemountTreasureId), 0, reply.AddAttrs);
    }

    /// <summary>
    /// Puts the id now into the place of the type, 0 to empty it, and merges the changed
    /// attributes.
    /// </summary>
    private void ChangeDress(int type, int now, AttrSet? changed)
    {
        // Without a type there is no place to change, so dresses and attributes stay as they are
        // and no event goes out.
        if (type == 0) return;
        // Must be read before the next line overwrites it, as the event and SwapSkills both need
        // the old id.
        int before = Dresses[type];
        Dresses[type] = now;
        AttrUtil.ParseToMap(changed, Attrs);
        EventDispatcher.TriggerEvent(EventID.TREASURE_ATTR_CHANGE);
        // Going from 5 to 8 raises this event with 5 and 8, then SwapSkills takes off the skill of
        // 5 and puts on that of 8. If the id stays the same, only the attribute event goes out.
        if (before != now) EventDispatcher.TriggerEvent(EventID.TREASURE_DRESS_CHANGE, type, before, now);
        SwapSkills(before, now);
    }

    private void AckLevelupTreasure(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CLevelupTreasure>(buffer);
        // No level-up event follows an empty reply, so the wait for an answer is ended here
        // directly.
        if (reply.UpdateTreasure is not { } treasure)
        {
            Asking.Answered();
            return;
        }
        // Items holds the new level from here on, so the old one is kept for UpgradeSkill. For a
        // rise from 3 to 4 that raises a skill event only if the treasure is worn and its skill
        // level differs between 3 and 4.
        int levelBefore = Store(treasure, reply.AddAttrs);
        EventDispatcher.TriggerEvent(EventID.TREASURE_ATTR_CHANGE);
        EventDispatcher.TriggerEvent(EventID.TREASURE_LEVELUP, treasure.TreasureId);
        UpgradeSkill(treasure.TreasureId, levelBefore);
    }
}
