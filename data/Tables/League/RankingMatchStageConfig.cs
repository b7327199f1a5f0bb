using MessagePack;

namespace Kestrune.Data;

/// <summary>The place and time of league battles.</summary>
[MessagePackObject(true)]
public sealed class RankingMatchStageConfig : IConfig
{
    public int TypeId;
    public string name;
    public int Time;         // seconds
    public int IsActivity;
    public string? Image;
    public string SceneRsc;  // template of the place

    public int GetKey() => TypeId;
}

public sealed class RankingMatchStageConfigTable : BaseConfigTable<RankingMatchStageConfigTable, RankingMatchStageConfig>;
