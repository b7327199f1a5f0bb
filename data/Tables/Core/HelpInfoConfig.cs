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

public sealed class HelpInfoConfigTable : BaseConfigTable<HelpInfoConfigTable, HelpInfoConfig>
{
    private readonly Dictionary<int, List<HelpInfoConfig>> categoryToIds = [];

    /// <summary>The entries of a module in the order of the pack, or none.</summary>
    public List<HelpInfoConfig>? GetHelpsByModuleId(int moudule) => categoryToIds.GetValueOrDefault(moudule);

    protected override void OnAddConfig(HelpInfoConfig config) => categoryToIds.GetOrNew(config.Module).Add(config);
}
