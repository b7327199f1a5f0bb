using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>How one stage of the campaign went, from its first wave to the first wave of the next.</summary>
public sealed class StageRecord(int stageId, double reachedAt)
{
    public int StageId => stageId;
    public string Name => MainStageConfigTable.Ins.Find(stageId, 1)!.StageName.Split(' ')[0];
    public double ReachedAt => reachedAt;
    public double Seconds { get; internal set; }
    public int Upgrades { get; internal set; }
    public int LostRounds { get; internal set; }
    public int LostBosses { get; internal set; }

    /// <summary>Seconds that the boss stood in the last fight with him, and the hero's lowest health in it, 0 to 1.</summary>
    public double BossSeconds { get; internal set; }
    public float LowestHealth { get; internal set; } = 1;

    /// <summary>The hero's at the end of that fight.</summary>
    public double Power { get; internal set; }
}
