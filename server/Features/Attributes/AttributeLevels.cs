namespace Kestrune.Server;

/// <summary>The levels of the attributes that coins buy, by their keys.</summary>
internal sealed class AttributeLevels : IPart
{
    public static string Key => "AttributeLevels";

    public Dictionary<string, int> Levels = [];

    public int Of(string key) => Levels.GetValueOrDefault(key, 1);
}
