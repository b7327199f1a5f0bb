using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>Traits and their synergies.</summary>
public sealed class TraitsMgr : BaseMgr<TraitsMgr>
{
    /// <summary>What traits grant, by attribute id.</summary>
    public DictionaryEx<int, long> TraitAttrs { get; } = new(0);

    /// <summary>What traits that go together grant, by attribute id.</summary>
    public DictionaryEx<int, long> SynergyAttrs { get; } = new(0);

    /// <summary>The skills of traits that go together.</summary>
    public List<SkillItem> GetEquipSkills() => [];

    public override void ResetData()
    {
        TraitAttrs.Clear();
        SynergyAttrs.Clear();
    }
}
