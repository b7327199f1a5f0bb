using System.Numerics;
using MessagePack;

namespace Kestrune.Data;

/// <summary>What a stage yields while the player is away.</summary>
[MessagePackObject(true)]
public sealed class IdleChestConfig : IConfig
{
    public int TypeId;        // the stage, too
    [RefersTo<MainStageConfig>(AddDigits = "01")] public int StageId;
    public string Gold;       // coins a minute
    [RefersTo<ItemConfig>] public string? Trait;     // "item_count" an hour, of trait essence
    [RefersTo<ItemConfig>] public string? DropItem;  // "item_count,..." an hour

    public int GetKey() => TypeId;
}

public sealed class IdleChestConfigTable : BaseConfigTable<IdleChestConfigTable, IdleChestConfig>
{
    private readonly Dictionary<int, IdleChestConfig> _stageChestDic = [];

    public BigInteger GetStageGold(int stageId) => _stageChestDic.TryGetValue(stageId, out var row) ? BigInteger.Parse(row.Gold) : 0;

    /// <summary>The unit of coin rewards. No stage counts as the first.</summary>
    public BigInteger IdleMinute(int stageId) =>
        BigInteger.Parse(FindOrLast(Math.Max(stageId, MainStageConfigTable.FirstStageId)).Gold);

    protected override void OnAddConfig(IdleChestConfig config) => _stageChestDic[config.StageId] = config;
}
