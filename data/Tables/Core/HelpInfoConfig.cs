using MessagePack;

namespace Kestrune.Data;

/// <summary>Entries of the help popups.</summary>
[MessagePackObject(true)]
public sealed class HelpInfoConfig : IConfig
{
    public int TypeId;
    [RefersTo<ModuleConfig>] public int Module;  // the feature it explains
    public string Icon;  // sprite key
    public string Desc;

    public int GetKey() => TypeId;
}

public sealed class HelpInfoConfigTable : BaseConfigTable<HelpInfoConfigTable, HelpInfoConfig>;
