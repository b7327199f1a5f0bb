namespace Kestrune.Data;

/// <summary>The client's tables as its loading screen fills them: a few in each frame, so that the screen keeps moving.</summary>
public static class ConfigMgr
{
    public static IReadOnlyList<IConfigTable> CfgList => ConfigTables.Client.CfgList;

    public static void ParseStep(ConfigPack cp, int startIndex, int parseCount) =>
        ConfigTables.Client.ParseStep(cp, startIndex, parseCount);

    /// <summary>Fills all tables at once, for tools and tests, which have no loading screen. Nothing happens to filled ones.</summary>
    public static void LoadBuilt()
    {
        if (InitConfigTable.Ins.GetConfigItemCount() == 0) ParseStep(ConfigPack.ReadBuilt(), 0, CfgList.Count);
    }
}
