using MessagePack;

namespace Kestrune.Data;

/// <summary>One row for each level of the hero raid.</summary>
[MessagePackObject(true)]
public sealed class HeroRaidStageConfig : IConfig
{
    public int TypeId;
    public int LevelType;
    public string? NecklaceUpEvent;
    public string? LevelEvent;

    public int GetKey() => TypeId;
}

public sealed class HeroRaidStageConfigTable : BaseConfigTable<HeroRaidStageConfigTable, HeroRaidStageConfig>;
