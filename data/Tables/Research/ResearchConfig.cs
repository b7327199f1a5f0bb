using System.Globalization;
using MessagePack;

namespace Kestrune.Data;

/// <summary>A level of a research node.</summary>
[MessagePackObject(true)]
public sealed class ResearchConfig : IConfig
{
    public int TypeId;
    [RefersTo<ResearchRescConfig>] public int NodeId;
    public string? FatherID;
    public int Level;
    public int MaxLevel;
    [RefersTo<AttributeDescConfig>] public int AttributeId;
    public int Value;
    public long timeCost;     // seconds
    public string levelCost;  // ore

    public int GetKey() => TypeId;

    public long Ore() => long.Parse(levelCost, CultureInfo.InvariantCulture);

    public string? FindFault() =>
        long.TryParse(levelCost, NumberStyles.None, CultureInfo.InvariantCulture, out _) ? null : "levelCost is no whole number";
}

public sealed class ResearchConfigTable : BaseConfigTable<ResearchConfigTable, ResearchConfig>
{
    private readonly Dictionary<(int Node, int Level), ResearchConfig> _lvConfig = [];

    /// <summary>What one advert takes off a running research.</summary>
    public int AdvertSeconds => Tables.Constants.GetIntValue(ConstantId.ResearchAdvertSeconds);

    /// <summary>The diamonds that finish a research at once: every minute that has begun counts.</summary>
    public long FinishPrice(double secondsLeft) =>
        (long)Math.Ceiling(secondsLeft / 60) * Tables.Constants.GetIntValue(ConstantId.ResearchDiamondsAMinute);

    public ResearchConfig? GetLevelConfig(int nodeId, int level) => _lvConfig.GetValueOrDefault((nodeId, level));

    /// <summary>The level after this one; none at the node's top.</summary>
    public ResearchConfig? GetNextLevel(ResearchRescConfig node, int level) =>
        level < node.MaxLevel ? GetLevelConfig(node.TypeId, level + 1) : null;

    protected override void OnAddConfig(ResearchConfig config) => _lvConfig.Add((config.NodeId, config.Level), config);
}
