using MessagePack;

namespace Kestrune.Data;

/// <summary>One row for each level of the hero raid.</summary>
[MessagePackObject(true)]
public sealed class HeroRaidStageConfig : IConfig
{
    public int TypeId;          // stage id
    public int LevelType;       // grade with which the necklace begins
    public string? NecklaceUpEvent;  // nothing reads it
    public string? LevelEvent;  // the event group of each card, "1,1,2"; layers joined by "|"

    public int GetKey() => TypeId;

    public string? FindFault() => LevelEvent?.Split('|').Length == Raid.Layers ? null : $"needs {Raid.Layers} layers";
}

public sealed class HeroRaidStageConfigTable : BaseConfigTable<HeroRaidStageConfigTable, HeroRaidStageConfig>;
