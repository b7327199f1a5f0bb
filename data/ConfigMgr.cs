namespace Kestrune.Data;

/// <summary>The client's tables as its loading screen fills them: a few in each frame, so that the screen keeps moving.</summary>
public static class ConfigMgr
{
    private static int _filled;

    public static IReadOnlyList<IConfigTable> CfgList => ConfigTables.Client.CfgList;

    /// <summary>A game that starts again in the same process finds its tables filled, and leaves them so.</summary>
    public static void ParseStep(ConfigPack cp, int startIndex, int parseCount)
    {
        int start = Math.Max(startIndex, _filled), end = startIndex + parseCount;
        ConfigTables.Client.ParseStep(cp, start, end - start);
        _filled = Math.Max(_filled, end);
    }

    /// <summary>Fills all tables at once, for tools and tests, which have no loading screen. Nothing happens to filled ones.</summary>
    public static void LoadBuilt()
    {
        if (_filled < CfgList.Count) ParseStep(ConfigPack.ReadBuilt(), 0, CfgList.Count);
    }
}
