namespace Kestrune.Server;

/// <summary>When the last faster fight began.</summary>
internal sealed class SpeedUp : IPart
{
    public static string Key => "SpeedUp";

    public int Start;
}
