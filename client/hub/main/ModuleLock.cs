namespace Kestrune.Client;

/// <summary>What the gate knows of one module.</summary>
public sealed class ModuleLock
{
    public int Id { get; init; }
    public string Name { get; init; } = "";

    /// <summary>The first decides; of the others only a second one of type <see cref="ConditionTypes.Module"/> counts.</summary>
    public List<ConditionTypes> ConditionType { get; } = [];

    public List<int> ConditionValue { get; } = [];
    public int Guide { get; init; }

    /// <summary>Told to the player while it is locked.</summary>
    public string Tips { get; init; } = "";

    public bool UnLock { get; set; }
    public bool IsShow { get; init; }
}
