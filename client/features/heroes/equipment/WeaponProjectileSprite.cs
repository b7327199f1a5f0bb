namespace Kestrune.Client;

/// <summary>Gives a shot the picture of the weapon that is worn. Shots are pooled, so it looks again whenever it is shown.</summary>
public sealed class WeaponProjectileSprite : Component
{
    private SpriteRenderer spriteRenderer = null!;

    protected override void Awake() => spriteRenderer = GameObject.GetComponentInChildren<SpriteRenderer>(includeInactive: true)!;

    /// <summary>A weapon without a picture flies unseen.</summary>
    protected override void OnEnable() =>
        spriteRenderer.Picture = ItemConfigTable.Ins.GetItemIcon(EquipMgr.Ins.DressWeapon) is not "0" and var icon ? icon : "";
}
