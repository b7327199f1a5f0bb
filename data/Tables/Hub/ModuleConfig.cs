using MessagePack;

namespace Kestrune.Data;

/// <summary>Features and what opens them.</summary>
[MessagePackObject(true)]
public sealed class ModuleConfig : IConfig
{
    public int TypeId;          // module id
    public string ModuleName;
    public string Condition;    // "0" for open from the start, else "type:value" joined by "|"
    public string? UnlockDesc;  // shown while the feature is locked
    public int IsShow;          // 1: its entrance is seen while locked
    public int Guide;

    public int GetKey() => TypeId;
}

public sealed class ModuleConfigTable : BaseConfigTable<ModuleConfigTable, ModuleConfig>
{
    public IEnumerable<int> AllModules => Rows.Select(module => module.TypeId);
}
