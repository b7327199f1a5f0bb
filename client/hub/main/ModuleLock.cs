namespace Kestrune.Client;

/// <summary>What the gate knows of one module.</summary>
public sealed class ModuleLock
{
    public int Id { get; init; }
    public string Name { get; init; } = "";

    /// <summary>None for a module without a row, which stays locked.</summary>
    public ModuleGate? Gate { get; init; }

    public IReadOnlyList<ConditionTypes> ConditionType => Gate?.Types ?? [];
    public IReadOnlyList<int> ConditionValue => Gate?.Values ?? [];
    public int Guide { get; init; }

    /// <summary>Told to the player while it is locked.</summary>
    public string Tips { get; init; } = "";

    public bool UnLock { get; set; }
    public bool IsShow { get; init; }
}
