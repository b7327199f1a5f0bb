namespace Kestrune.Data;

/// <summary>Fills the client's tables a few at a time, so that the loading screen keeps moving.</summary>
public static class ConfigMgr
{
    public static IReadOnlyList<IConfigTable> CfgList => ConfigTables.Client.CfgList;

    /// <summary>Fills <paramref name="parseCount"/> tables of <see cref="CfgList"/>, beginning with <paramref name="startIndex"/>.</summary>
    public static void ParseStep(ConfigPack cp, int startIndex, int parseCount)
    {
        int end = Math.Min(startIndex + parseCount, CfgList.Count);
        for (int i = startIndex; i < end; i++)
            ConfigTables.Fill(CfgList[i], cp);
    }
}
