using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>The two talent trees.</summary>
public sealed class TalentMgr : BaseMgr<TalentMgr>
{
    /// <summary>What common talents grant, by attribute id.</summary>
    public DictionaryEx<int, long> CommonAttrs { get; } = new(0);

    /// <summary>What promotion talents grant, by attribute id.</summary>
    public DictionaryEx<int, long> PromotAttrs { get; } = new(0);

    /// <summary>The skills of learned talents.</summary>
    public List<SkillItem> GetEquipSkills() => [];

    public bool HasTalentReddot() => false;

    public override void ResetData()
    {
        CommonAttrs.Clear();
        PromotAttrs.Clear();
    }
}
