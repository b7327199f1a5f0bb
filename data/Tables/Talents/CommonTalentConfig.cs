using MessagePack;

namespace Kestrune.Data;

/// <summary>A level of a talent.</summary>
[MessagePackObject(true)]
public sealed class CommonTalentConfig : IConfig
{
    public int TypeId;     // node and three digits of level
    public int NodeId;
    [RefersTo<CommonTalentConfig>(JoinedBy = '_', AddDigits = "001")]
    public string FatherId;  // nodes that come first, joined by "_", 0 for none
    public int Level;
    public int MaxLevel;
    [RefersTo<AttributeDescConfig>] public int AttributeId;
    public int Value;      // per 10000
    [RefersTo<SkillLevelConfig>] public int SkillId;  // skill and three digits of level, 0 for none
    public int SkillPara0;
    public int SkillPara1;
    public int ResetNode;  // 1: a reset can stop here
    public int LevelCost;  // talent points to the next level
    public string Icon;    // sprite key

    public int GetKey() => TypeId;
}

public sealed class CommonTalentConfigTable : BaseConfigTable<CommonTalentConfigTable, CommonTalentConfig>
{
    public TalentTree Tree { get; } = new();

    protected override void OnAddConfig(CommonTalentConfig config) => Tree.Add(LevelOf(config));

    protected override string? FindFault(List<CommonTalentConfig> rows) => TalentTree.FindFault(rows.Select(LevelOf));

    private static TalentLevel LevelOf(CommonTalentConfig row) =>
        new(row.TypeId, row.FatherId, row.MaxLevel, row.AttributeId, row.Value, row.ResetNode == 1, row.LevelCost, row.Icon,
            row.SkillId, row.SkillPara0, row.SkillPara1);
}
