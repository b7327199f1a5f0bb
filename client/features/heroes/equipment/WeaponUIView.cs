/*
 * Fits the shared EquipPanel to weapons: the constructor passes the type, refusals and guide flag,
 * and the overrides answer the panel's questions from EquipMgr's weapon members.
 */
namespace Kestrune.Client;

public sealed class WeaponUIBingding : EquipPanelBinding;

/// <summary>All weapons, and the one that the hero throws.</summary>
public sealed class WeaponUIView() : EquipPanel<WeaponUIBingding>(EquipMgr.WeaponType, Refusals.Weapons, "Maxlevelwuqi")
{
    protected override string _resKey => "UIAssets/Equip/WeaponUIView";
    protected override CollectibleKind Kind => Mgr.Weapons;
    protected override int DressedId => Mgr.DressWeapon;
    protected override int BetterId => Mgr.HasWeaponItemReddot();
    protected override long OwnedTotal => Mgr.GetWeaponOwnedAttrVal();
}
