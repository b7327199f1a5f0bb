namespace Kestrune.Server;

/// <summary>The gift codes that a player has used.</summary>
internal sealed class RedeemedCodes : IPart
{
    public static string Key => "RedeemedCodes";

    public HashSet<int> Ids = [];
}
