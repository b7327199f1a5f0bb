namespace Kestrune.Client;

/// <summary>Gives a shot the picture of the weapon that is worn. Shots are pooled, so it looks again whenever it is shown.</summary>
public sealed class WeaponProjectileSprite : Component
{
    private SpriteRenderer spriteRenderer = null!;

    protected override void Awake() => spriteRenderer = GameObject.GetComponentInChildren<SpriteRenderer>(includeInactive: true)!;

    protected override void OnEnable() => spriteRenderer.Picture = ItemConfigTable.Ins.GetItemIcon(EquipMgr.Ins.DressWeapon);
}
