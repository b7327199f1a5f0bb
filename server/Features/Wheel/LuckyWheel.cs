namespace Kestrune.Server;

/// <summary>What a player has had of the lucky wheel.</summary>
internal sealed class LuckyWheel : IPart
{
    public static string Key => "LuckyWheel";

    public int FreeTurnsTaken;  // today
}
