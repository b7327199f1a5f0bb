namespace Kestrune.Server;

/// <summary>What a player has bought of the shop's packs, and the reward for his first payment.</summary>
internal sealed class Purchases : IPart
{
    public static string Key => "Purchases";

    /// <summary>By pack: how often it was bought since its last reset.</summary>
    public Dictionary<int, int> Counts = [];

    public int FirstPay;
}
