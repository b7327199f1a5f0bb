/*
 * Turns skill actions into server requests and hands the replies to SlotMgr, the base class that
 * keeps the items and slots. The explicit ISlotMgr members lead the calls of the shared slot
 * windows to the Req methods here. Changes in a slot are announced through AnnounceDress, whose
 * events reach the skill bar among others. Before a skill is replaced or taken off, MayLeave asks
 * the running fight whether it is being cast.
 */
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>Collected skills and their six slots.</summary>
public sealed class SkillMgr()
    : SlotMgr<SkillMgr, SkillItem>(ItemConfigTable.Category_Skill, EventID.SKILL_ATTR_CHANGE, _events), ISlotMgr
{
    private static readonly SlotEvents _events = new(EventID.SKILL_INITED, EventID.SKILL_UPGRADE,
        EventID.SKILL_CHANGE, EventID.SKILL_REDDOT, EventID.SKILL_DRESS, EventID.SKILL_SLOT_UNLOCK);

    protected override string[] PanelViews => [nameof(HeroMenuUIView), nameof(SkillUIView)];

    public override void AddEvent()
    {
        Handle(Game.SkillInfoList, AckSkillList);
        Handle(Game.SkillAttr, AckSkillAttr);
        Handle(Game.SkillCompound, AckSkillCompound);
        Handle(Game.SkillStrengthBatch, AckSkillStrengthBatch);
        base.AddEvent();
    }

    public SkillItem? GetSkillData(int itemId) => Find(itemId);
    public bool ExistSkill(int itemId) => Items.ContainsKey(itemId);
    public int GetSkillLevel(int itemId) => GetLevel(itemId);
    public int GetSkillDressedIndex(int itemId) => GetDressedIndex(itemId);
    public bool HasSkillReddot() => CanAnyLevelUp();
    /// <summary>
    /// The dot for levelling in a batch follows the same test as the general one: a single skill
    /// that can level up lights both.
    /// </summary>
    public bool HasSkillStrengthBatchReddot() => CanAnyLevelUp();

    /// <summary>The skills in the slots, in their order.</summary>
    public List<SkillItem> GetEquipSkills() => [.. Dresses.Select(Find).OfType<SkillItem>()];

    /// <summary>
    /// StateOf gives null when there is no fight or the hero does not carry the skill. Null is not
    /// equal to Releasing, so such a skill counts as not being cast.
    /// </summary>
    public static bool IsCasting(int skillId) => StateOf(skillId) == SkillState.Releasing;

    public void OpenSkillView() => UIRoot.GetSingleUI<MainUIView>()?.ShowSkillWindow();

    public void ReqSkillStrength(int itemConfigId) =>
        Send(Request.LevelUp, Game.SkillStrength, new C2SSkillStrength { ItemConfigId = itemConfigId });

    public void ReqSkillStrengthBatch() => Send(Request.Batch, Game.SkillStrengthBatch, new C2SSkillStrengthBatch());

    public void ReqSkillCompound(int itemConfigId) =>
        Send(Request.Merge, Game.SkillCompound, new C2SSkillCompound { ItemConfigId = itemConfigId });

    public void ReqSkillPuton(int itemConfigId, int index)
    {
        // The check concerns the skill that now sits in the slot and would be pushed out, not the
        // one that is to come in.
        if (MayLeave(index)) Send(Request.PutOn, Game.SkillPuton, new C2SSkillPuton { ItemConfigId = itemConfigId, Index = index });
    }

    public void ReqSkillTakeoff(int index)
    {
        int itemId = GetDress(index);
        // An item id of 0 marks an empty slot, so there is nothing to take off and no message goes
        // out.
        if (itemId == 0) return;
        LogUtil.Debug($"ReqSkillTakeoff itemConfigId={itemId}   state={StateOf(itemId)}");
        if (MayLeave(index)) Send(Request.TakeOff, Game.SkillTakeoff, new C2SSkillTakeoff { ItemConfigId = itemId, Index = index });
    }

    int ISlotMgr.GetDressedIndex(int itemId) => GetSkillDressedIndex(itemId);
    bool ISlotMgr.HasBatchReddot() => HasSkillStrengthBatchReddot();
    void ISlotMgr.LevelUp(int itemId) => ReqSkillStrength(itemId);
    void ISlotMgr.LevelUpAll() => ReqSkillStrengthBatch();
    void ISlotMgr.Merge(int itemId) => ReqSkillCompound(itemId);
    void ISlotMgr.PutOn(int itemId, int index) => ReqSkillPuton(itemId, index);
    void ISlotMgr.TakeOff(int index) => ReqSkillTakeoff(index);

    protected override void ShowPanel(MainUIView main) => main.ShowSkillWindow();

    protected override void AnnounceDress(int index, int itemId, int oldItemId)
    {
        // The old skill is taken down before the new one is announced, and the slot's own event
        // comes last. Replacing 101 by 102 in slot 2 raises SKILL_DISBOARD(101), SKILL_EQUIP(102,
        // its level) and SKILL_EQUIP_CHANGE(2, 102). Emptying the slot instead raises
        // SKILL_DISBOARD(101) and SKILL_EQUIP_CHANGE(2, -1).
        if (oldItemId > 0) EventDispatcher.TriggerEvent(EventID.SKILL_DISBOARD, oldItemId);
        if (itemId > 0) EventDispatcher.TriggerEvent(EventID.SKILL_EQUIP, itemId, GetLevel(itemId));
        EventDispatcher.TriggerEvent(EventID.SKILL_EQUIP_CHANGE, index, itemId > 0 ? itemId : -1);
    }

    /// <summary>
    /// Reads the state from the live hero, not from the stored items. Any missing link, from the
    /// player down to the skill, makes the result null.
    /// </summary>
    private static SkillState? StateOf(int skillId) => GameRules.player?.heroEntity?.skillComp?.GetEquipSkillById(skillId)?.State;

    /// <summary>A skill keeps its slot while it is being cast, and the player is told so.</summary>
    private bool MayLeave(int index)
    {
        if (!IsCasting(GetDress(index))) return true;
        // Nothing is sent in this case, so no reply will come to end the wait; it is ended here,
        // before the message is shown.
        Asking.Answered();
        Asking.Tell("技能施法中,不能卸下");
        return false;
    }

    private void AckSkillList(ByteBuf buffer)
    {
        var list = NetUtil.Deserialize<S2CSkillList>(buffer);
        // Items and slots come in one message and are handed over together, so the slots can be
        // matched with the items they name.
        TakeList(list.Skills, list.Dresses);
    }

    private void AckSkillAttr(ByteBuf buffer) => StoreAttributes(NetUtil.Deserialize<S2CSkillAttr>(buffer).AttrSet);

    private void AckSkillCompound(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CSkillCompound>(buffer);
        // The result code goes along with the id; nothing is decided here.
        TakeMerge(reply.Code, reply.ItemConfigId);
    }

    private void AckSkillStrengthBatch(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CSkillStrengthBatch>(buffer);
        // A batch can both raise levels and merge items, so the reply brings two lists.
        TakeBatch(reply.Code, reply.LevelUpItems, reply.CompoundItems);
    }
}
