namespace Kestrune.Client;

/// <summary>What the windows of treasures and supplies ask of either manager.</summary>
public interface IKeepsakeMgr
{
    IKeepsakeTable Catalogue { get; }

    /// <summary>0 for what is not owned.</summary>
    int GetLevel(int id);

    /// <summary>0 while nothing of the type is worn.</summary>
    int GetWorn(int type);

    bool IsWorn(int id);

    /// <summary>What it does while it is worn; of one that is not owned, at the first level.</summary>
    string Describe(int id);
}
