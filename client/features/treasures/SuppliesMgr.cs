using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>Supplies.</summary>
public sealed class SuppliesMgr : BaseMgr<SuppliesMgr>
{
    /// <summary>What owned supplies grant, by attribute id.</summary>
    public DictionaryEx<int, long> Attrs { get; } = new(0);

    /// <summary>The skills of worn supplies.</summary>
    public List<SkillItem> GetEquipSkills() => [];

    public int FoundCount { get; private set; }
    public int TotalCount => SuppliesDetailConfigTable.Ins.GetConfigItemCount();

    public override void ResetData() => Attrs.Clear();
}
