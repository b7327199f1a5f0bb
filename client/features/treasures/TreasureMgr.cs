using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>Treasures.</summary>
public sealed class TreasureMgr : BaseMgr<TreasureMgr>
{
    /// <summary>What owned treasures grant, by attribute id.</summary>
    public DictionaryEx<int, long> Attrs { get; } = new(0);

    /// <summary>The skills of worn treasures.</summary>
    public List<SkillItem> GetEquipSkills() => [];

    public int FoundCount { get; private set; }
    public int AllTreasureCount => StarTreasuresDetailConfigTable.Ins.GetConfigItemCount();

    public override void ResetData() => Attrs.Clear();
}
