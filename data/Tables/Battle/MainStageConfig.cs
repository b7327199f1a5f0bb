using MessagePack;

namespace Kestrune.Data;

/// <summary>The waves of the campaign.</summary>
[MessagePackObject(true)]
public sealed class MainStageConfig : IConfig
{
    public int TypeId;       // stage and two digits of wave
    public int StageId;
    [RefersTo<MainStageConfig>(AddDigits = "01")] public int NextStage;  // 0: no enemy comes after it
    public string StageName;
    public int Wave;         // 1 to 5, the fifth is the boss
    [RefersTo<MainStageEnemyConfig>] public List<int> EnemyList;  // in the order in which they appear, the boss first
    public int Time;         // seconds for the boss
    public int BossWave;  // nothing reads it
    public string SceneRsc;  // template of the place

    public int GetKey() => TypeId;
}

public sealed class MainStageConfigTable : BaseConfigTable<MainStageConfigTable, MainStageConfig>
{
    public const int FirstStageId = 300001;

    /// <summary>The last round of every stage.</summary>
    public const int BossRound = 5;

    public static int GetKeyByStageIdAndWave(int stageId, int wave) => stageId * 100 + wave;

    /// <summary>A wave of a stage; none where the campaign has no such stage.</summary>
    public MainStageConfig? Find(int stageId, int wave) => Find(GetKeyByStageIdAndWave(stageId, wave));
}
