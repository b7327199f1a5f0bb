namespace Kestrune.Client;

/// <summary>Necklaces.</summary>
public sealed class NecklaceMgr : BaseMgr<NecklaceMgr>
{
    /// <summary>What the worn necklace grants.</summary>
    public long GetAttr(int attrId) => 0;

    /// <summary>The worn necklace's skill, 0 for none.</summary>
    public int GetEquipSkill() => 0;

    /// <summary>What it adds to that skill's damage, per 10000.</summary>
    public int GetEquipSkillDamage() => 0;

    public override void ResetData() { }
}
