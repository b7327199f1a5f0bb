/*
 * Connects the companion messages with the slot logic in SlotMgr. The Req methods send requests;
 * the Ack methods, registered in AddEvent, unpack replies and pass them to the base, which takes
 * in lists, merges, batches and attributes. Shared views reach this class through ISlotMgr, whose
 * explicit members forward to the methods named after companions. Attack and speed for display are
 * worked out from the config row of the item's level.
 */
using System.Globalization;
using System.Numerics;
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>Companions and their five slots.</summary>
public sealed class CompanionMgr()
    : SlotMgr<CompanionMgr, CompanionItem>(ItemConfigTable.Category_Companion, EventID.COMPANION_ATTR_CHANGE, _events), ISlotMgr
{
    /// <summary>
    /// Static because it is passed to the base constructor, where no instance field can be used
    /// yet.
    /// </summary>
    private static readonly SlotEvents _events = new(EventID.COMPANION_INITED, EventID.COMPANION__EQUIP_ATTR,
        EventID.COMPANION_CHANGE, EventID.COMPANION_REDDOT, EventID.COMPANION_DRESS, EventID.COMPANION_SLOT_UNLOCK);

    protected override string[] PanelViews => [nameof(CompanionUIView)];

    /// <summary>
    /// Single level-up, put-on and take-off have requests below but no handler in this class; just
    /// these four messages are unpacked here.
    /// </summary>
    public override void AddEvent()
    {
        Handle(Game.CompanionInfoList, AckCompanionList);
        Handle(Game.CompanionAttr, AckCompanionAttr);
        Handle(Game.CompanionCompound, AckCompanionCompound);
        Handle(Game.CompanionStrengthBatch, AckCompanionStrengthBatch);
        base.AddEvent();
    }

    public CompanionItem? GetCompanionData(int itemId) => Find(itemId);
    public bool ExistCompanion(int itemId) => Items.ContainsKey(itemId);
    public int GetCompanionLevel(int itemId) => GetLevel(itemId);
    public int GetCompanionDressedIndex(int itemId) => GetDressedIndex(itemId);
    public bool HasCompanionReddot() => CanAnyLevelUp();
    /// <summary>
    /// The same test decides whether the panel's batch button looks usable, so dot and button
    /// agree.
    /// </summary>
    public bool HasCompanionStrengthBatchReddot() => CanAnyLevelUp();

    /// <summary>Its part of the hero's attack, per 10000, as decimal text.</summary>
    public string GetCompanionAtkFactor(int itemId) =>
        (LevelRow(itemId, GetLevel(itemId))?.AtkFactor ?? 0).ToString(CultureInfo.InvariantCulture);

    /// <summary>Attacks a second, times 10000.</summary>
    public int GetCompanionAtkSpeed(int itemId) => LevelRow(itemId, GetLevel(itemId))?.atkSpeed ?? 1;

    /// <summary>Its attack beside the hero as he is now.</summary>
    public string GetCompanionAtkForDisplay(int itemId)
    {
        BigInteger attack = GameRules.GetPlayerAttr(AttrId.Attack, true);
        // Levels below 1 are read as 1, so a companion at level 0 shows what it would do at its
        // first level. GetCompanionAtkSpeed has no such floor. No hero attack, or no row, gives
        // "0".
        if (attack == 0 || LevelRow(itemId, Math.Max(GetLevel(itemId), 1)) is not { } row) return "0";
        // A hero attack of 2000 and a factor of 5000 per 10000 give 2000 * 0.5 = 1000, which is
        // then shortened. The conversion to BigInteger cuts off any fraction.
        return AttrUtil.Short(new BigInteger((double)attack * PerTenThousand.Real(row.AtkFactor)));
    }

    public void ReqCompanionStrength(int itemConfigId) =>
        Send(Request.LevelUp, Game.CompanionStrength, new C2SCompanionStrength { ItemConfigId = itemConfigId });

    public void ReqCompanionStrengthBatch() => Send(Request.Batch, Game.CompanionStrengthBatch, new C2SCompanionStrengthBatch());

    public void ReqCompanionCompound(int itemConfigId) =>
        Send(Request.Merge, Game.CompanionCompound, new C2SCompanionCompound { ItemConfigId = itemConfigId });

    public void ReqCompanionPuton(int itemConfigId, int index) =>
        Send(Request.PutOn, Game.CompanionPuton, new C2SCompanionPuton { ItemConfigId = itemConfigId, Index = index });

    public void ReqCompanionTakeoff(int itemConfigId, int index) =>
        Send(Request.TakeOff, Game.CompanionTakeoff, new C2SCompanionTakeoff { ItemConfigId = itemConfigId, Index = index });

    /// <summary>
    /// Sends one request for each filled slot: dresses [12, 0, 15] lead to requests for indexes 0
    /// and 2.
    /// </summary>
    public void TakeOffAll()
    {
        foreach ((int index, int itemId) in Dresses.Index())
            if (itemId > 0) ReqCompanionTakeoff(itemId, index);
    }

    int ISlotMgr.GetDressedIndex(int itemId) => GetCompanionDressedIndex(itemId);
    bool ISlotMgr.HasBatchReddot() => HasCompanionStrengthBatchReddot();
    void ISlotMgr.LevelUp(int itemId) => ReqCompanionStrength(itemId);
    void ISlotMgr.LevelUpAll() => ReqCompanionStrengthBatch();
    void ISlotMgr.Merge(int itemId) => ReqCompanionCompound(itemId);
    void ISlotMgr.PutOn(int itemId, int index) => ReqCompanionPuton(itemId, index);
    /// <summary>
    /// ISlotMgr names only the slot but the message also needs the item, so it is looked up here
    /// and the slot must still hold it.
    /// </summary>
    void ISlotMgr.TakeOff(int index) => ReqCompanionTakeoff(GetDress(index), index);

    protected override void ShowPanel(MainUIView main) => main.ShowCompanionWindow();

    /// <summary>
    /// Item id 0 means that the slot was emptied. The two events differ in shape: put-on carries
    /// index, new item and old item, take-off only the index and a 0, so listeners must match.
    /// </summary>
    protected override void AnnounceDress(int index, int itemId, int oldItemId)
    {
        if (itemId != 0) EventDispatcher.TriggerEvent(EventID.COMPANION__EQUIP_PUTON, index, itemId, oldItemId);
        else EventDispatcher.TriggerEvent(EventID.COMPANION__EQUIP_TAKEOFF, index, 0);
    }

    /// <summary>
    /// Rows are keyed by item and level together. Null means there is no such row, and each caller
    /// picks its own substitute: 0 for the factor, 1 for the speed, "0" for the shown attack.
    /// </summary>
    private static CompanionEquippedConfig? LevelRow(int itemId, int level) =>
        CompanionEquippedConfigTable.Ins.Find(CompanionEquippedConfigTable.GetConfigKey(itemId, level));

    private void AckCompanionList(ByteBuf buffer)
    {
        var list = NetUtil.Deserialize<S2CCompanionList>(buffer);
        TakeList(list.Companions, list.Dresses);
    }

    private void AckCompanionAttr(ByteBuf buffer) => StoreAttributes(NetUtil.Deserialize<S2CCompanionAttr>(buffer).AttrSet);

    /// <summary>
    /// The reply code isn't examined here but goes to TakeMerge with the item id, just as the batch
    /// reply goes to TakeBatch.
    /// </summary>
    private void AckCompanionCompound(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CCompanionCompound>(buffer);
        TakeMerge(reply.Code, reply.ItemConfigId);
    }

    private void AckCompanionStrengthBatch(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CCompanionStrengthBatch>(buffer);
        TakeBatch(reply.Code, reply.LevelUpItems, reply.CompoundItems);
    }
}
