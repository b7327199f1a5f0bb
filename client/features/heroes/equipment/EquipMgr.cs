/*
 * Holds the client's picture of the owned weapons and armour and of which two are worn, and sends
 * the player's wishes about them to the server. The request methods only send; the worn ids change
 * when AckEquipList reads a list or ResetData clears them. AckEquipList stores first and raises
 * events afterwards, so listeners that redraw find the new state. The questions about red dots and
 * better pieces are worked out anew at each call from the stored items and the worn ids.
 */
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>Weapons and armour, one of each worn. Both share one list and one map of attributes.</summary>
public sealed class EquipMgr() : CollectibleMgr<EquipMgr, EquipItem>(EventID.EQUIP_ATTR_CHANGE)
{
    /// <summary>
    /// ReqEquipStrengthBatch sends these numbers to the server as they are, so they can't be
    /// renumbered on this side alone.
    /// </summary>
    public const int WeaponType = 0, ArmorType = 1;

    public CollectibleKind Weapons { get; } = new(ConfigTables.Client, ItemConfigTable.Category_Weapon);
    public CollectibleKind Armor { get; } = new(ConfigTables.Client, ItemConfigTable.Category_Armor);

    /// <summary>0 for none, as with <see cref="DressArmor"/>.</summary>
    public int DressWeapon { get; private set; }

    public int DressArmor { get; private set; }

    /// <summary>
    /// Putting on, taking off and a single level-up get no reply handler here. A change of what is
    /// worn shows only once AckEquipList reads a list.
    /// </summary>
    public override void AddEvent()
    {
        Handle(Game.EquipInfoList, AckEquipList);
        Handle(Game.EquipAttr, AckEquipAttr);
        Handle(Game.EquipCompound, AckEquipCompound);
        Handle(Game.EquipStrengthBatch, AckEquipStrengthBatch);
    }

    public override void ResetData()
    {
        base.ResetData();
        DressWeapon = DressArmor = 0;
    }

    /// <summary>
    /// Whatever is not a weapon counts as armour, an unknown id or 0 included, so the caller must
    /// already know that the id is a piece of equipment.
    /// </summary>
    public override CollectibleKind KindOf(int itemId) => Weapons.Has(itemId) ? Weapons : Armor;
    /// <summary>
    /// Needs a real item id, since 0 equals the mark of an empty place.
    /// </summary>
    public override bool IsDressed(int itemId) => itemId == DressWeapon || itemId == DressArmor;

    public EquipItem? GetEquipData(int itemId) => Find(itemId);
    public bool ExistEquip(int itemId) => Items.ContainsKey(itemId);
    public int GetEquipLevel(int itemId) => GetLevel(itemId);
    public long GetWeaponOwnedAttrVal() => OwnedBonus(Weapons);
    public long GetArmorOwnedAttrVal() => OwnedBonus(Armor);
    public long GetWeaponSystemTotalAttr(int attrId) => Attrs[attrId];
    public long GetArmorSystemTotalAttr(int attrId) => Attrs[attrId];

    /// <summary>What wearing it grants at its level, per 10000; 0 for none.</summary>
    public int GetDressedBonus(int itemId) => itemId > 0 ? KindOf(itemId).WornBonus(itemId, GetLevel(itemId)) : 0;

    /// <param name="type">Any other than <see cref="WeaponType"/> and <see cref="ArmorType"/> means both.</param>
    public bool CanAnyLevelUp(int type) =>
        (type switch { WeaponType => Owned(Weapons), ArmorType => Owned(Armor), _ => Items.Keys }).Any(CanGrow);

    public bool HasWeaponStrengthBatchReddot() => CanAnyLevelUp(WeaponType);
    public bool HasArmorStrengthBatchReddot() => CanAnyLevelUp(ArmorType);
    public bool HasWeaponReddot() => HasWeaponStrengthBatchReddot() || HasWeaponItemReddot() > 0;
    public bool HasArmorReddot() => HasArmorStrengthBatchReddot() || HasArmorItemReddot() > 0;

    /// <summary>The owned weapon that grants most when worn, if that is more than this; else 0.</summary>
    public int GetWeaponEquipAttrMaxId(int lowValue) => BestAbove(lowValue, Weapons);

    /// <summary>
    /// The limit itself does not qualify, only more than it. BestAbove puts a 0 in place of an
    /// empty result, because MaxBy throws on an empty run of ints; that 0 then comes back as
    /// "none".
    /// </summary>
    public int GetArmorEquipAttrMaxId(int lowValue) => BestAbove(lowValue, Armor);

    /// <summary>The owned weapon that would be better to wear, or 0.</summary>
    public int HasWeaponItemReddot() => GetWeaponEquipAttrMaxId(GetDressedBonus(DressWeapon));

    /// <summary>
    /// With a worn piece that grants 500 and owned ones at 500 and 800, the answer is the id of the
    /// 800; without that one it is 0. When nothing is worn the limit is 0, so any owned armour with
    /// a bonus counts as better.
    /// </summary>
    public int HasArmorItemReddot() => GetArmorEquipAttrMaxId(GetDressedBonus(DressArmor));

    public void ReqEquipStrength(int itemConfigId) =>
        Send(Request.LevelUp, Game.EquipStrength, new C2SEquipStrength { ItemConfigId = itemConfigId });

    public void ReqEquipStrengthBatch(int type) =>
        Send(Request.Batch, Game.EquipStrengthBatch, new C2SEquipStrengthBatch { Type = type });

    public void ReqEquipCompound(int itemConfigId) =>
        Send(Request.Merge, Game.EquipCompound, new C2SEquipCompound { ItemConfigId = itemConfigId });

    public void ReqEquipPuton(int itemConfigId) =>
        Send(Request.PutOn, Game.EquipPuton, new C2SEquipPuton { ItemConfigId = itemConfigId });

    public void ReqEquipTakeoff(int itemConfigId) =>
        Send(Request.TakeOff, Game.EquipTakeoff, new C2SEquipTakeoff { ItemConfigId = itemConfigId });

    /// <summary>Of equals the first wins.</summary>
    private int BestAbove(int bonus, CollectibleKind kind) =>
        Owned(kind).Where(id => GetDressedBonus(id) > bonus).DefaultIfEmpty().MaxBy(GetDressedBonus);

    private void AckEquipList(ByteBuf buffer)
    {
        var list = NetUtil.Deserialize<S2CEquipList>(buffer);
        // Must be compared before the next line overwrites the worn ids, or EQUIP_DRESS would not
        // be raised.
        bool dressChanged = (DressWeapon, DressArmor) != (list.DressWeapon, list.DressArmor);
        (DressWeapon, DressArmor) = (list.DressWeapon, list.DressArmor);
        // When Store returns true, EQUIP_INITED stands for the whole list and the narrower events
        // below are skipped.
        if (Store(list.Equips))
        {
            EventDispatcher.TriggerEvent(EventID.EQUIP_INITED);
            return;
        }
        // Raised even for a list without items, since a change of the worn piece alone can move
        // the dots.
        EventDispatcher.TriggerEvent(EventID.HERO_REDDOT);
        if (list.Equips.Count > 0) EventDispatcher.TriggerEvent(EventID.EQUIP_CHANGE);
        if (dressChanged) EventDispatcher.TriggerEvent(EventID.EQUIP_DRESS);
    }

    private void AckEquipAttr(ByteBuf buffer) => StoreAttributes(NetUtil.Deserialize<S2CEquipAttr>(buffer).AttrSet);

    private void AckEquipCompound(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CEquipCompound>(buffer);
        // The event depends on ShowMerge's answer, so a reply for which it returns false leaves
        // the panels as they are.
        if (ShowMerge(reply.Code, reply.ItemConfigId)) EventDispatcher.TriggerEvent(EventID.EQUIP_CHANGE);
    }

    private void AckEquipStrengthBatch(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CEquipStrengthBatch>(buffer);
        ShowBatch(reply.Code, reply.LevelUpItems, reply.CompoundItems);
    }
}
