using MessagePack;

namespace Kestrune.Data;

/// <summary>Rewards for the quests done in the seven-day event.</summary>
[MessagePackObject(true)]
public sealed class HeroDiaryProgressConfig : IConfig
{
    public int TypeId;
    public int Progress;  // quests done
    [RefersTo<ItemConfig>] public string Reward;  // "item_count"

    public int GetKey() => TypeId;
}

public sealed class HeroDiaryProgressConfigTable : BaseConfigTable<HeroDiaryProgressConfigTable, HeroDiaryProgressConfig>
{
    public int MaxProgress => Rows.Select(row => row.Progress).DefaultIfEmpty().Max();

    public IReadOnlyList<HeroDiaryProgressConfig> GetAllConfig() => Rows;
}
