/*
 * Fits the shared EquipPanel to armour: the constructor passes the type, refusals and guide flag,
 * and the overrides answer the panel's questions from EquipMgr's armour members.
 */
namespace Kestrune.Client;

public sealed class ArmorUIBingding : EquipPanelBinding;

/// <summary>All armour, and the piece that the hero wears.</summary>
public sealed class ArmorUIView() : EquipPanel<ArmorUIBingding>(EquipMgr.ArmorType, Refusals.Armor, "Maxlevelfangju")
{
    protected override string _resKey => "UIAssets/Equip/ArmorUIView";
    protected override CollectibleKind Kind => Mgr.Armor;
    protected override int DressedId => Mgr.DressArmor;
    protected override int BetterId => Mgr.HasArmorItemReddot();
    protected override long OwnedTotal => Mgr.GetArmorOwnedAttrVal();
}
