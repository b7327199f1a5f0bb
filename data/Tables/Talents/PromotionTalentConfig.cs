using MessagePack;

namespace Kestrune.Data;

/// <summary>A level of a promotion talent.</summary>
[MessagePackObject(true)]
public sealed class PromotionTalentConfig : IConfig
{
    public int TypeId;     // node and three digits of level
    public int NodeID;
    [RefersTo<PromotionTalentConfig>(JoinedBy = '_', AddDigits = "001")]
    public string FatherID;  // nodes that come first, joined by "_", 0 for none
    public int Level;
    public int MaxLevel;
    [RefersTo<AttributeDescConfig>] public int AttributeId;
    public int Value;      // per 10000
    public int ResetNode;  // 1: a reset can stop here
    public int LevelCost;  // promotion points to the next level
    public string Icon;    // sprite key

    public int GetKey() => TypeId;
}

public sealed class PromotionTalentConfigTable : BaseConfigTable<PromotionTalentConfigTable, PromotionTalentConfig>
{
    public TalentTree Tree { get; } = new();

    protected override void OnAddConfig(PromotionTalentConfig config) => Tree.Add(LevelOf(config));

    protected override string? FindFault(List<PromotionTalentConfig> rows) => TalentTree.FindFault(rows.Select(LevelOf));

    private static TalentLevel LevelOf(PromotionTalentConfig row) =>
        new(row.TypeId, row.FatherID, row.MaxLevel, row.AttributeId, row.Value, row.ResetNode == 1, row.LevelCost, row.Icon);
}
