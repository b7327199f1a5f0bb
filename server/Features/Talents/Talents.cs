namespace Kestrune.Server;

/// <summary>The levels of the learned nodes of both trees, by node.</summary>
internal sealed class Talents : IPart
{
    public static string Key => "Talents";

    public Dictionary<int, int> Common = [];
    public Dictionary<int, int> Promotion = [];

    public Dictionary<int, int> Of(bool isCommon) => isCommon ? Common : Promotion;
}
