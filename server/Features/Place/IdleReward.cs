namespace Kestrune.Server;

/// <summary>Since when the idle reward gathers, and what the window last showed of it.</summary>
internal sealed class IdleReward : IPart
{
    public static string Key => "IdleReward";

    public int? Start;  // none before the first login
    public int ExtraStart;
    public int QuotedMinutes;

    /// <summary>Sixtieths left over of each item: who collects often gets no less than who waits.</summary>
    public Dictionary<int, int> Fractions = [];
}
