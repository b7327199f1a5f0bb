namespace Kestrune.Client;

/// <summary>Weapons and armour.</summary>
public sealed class EquipMgr : BaseMgr<EquipMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
