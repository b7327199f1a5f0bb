namespace Kestrune.Network;

/// <summary>
/// Numbers of the server's frames that it may not know to have arrived. A report can be lost with its connection, so they are kept
/// until it is answered: what the server believes lost it sends again, and the player sees it twice.
/// </summary>
internal sealed class ReceivedNumbers
{
    private const int Most = 20000;

    private int _reported;  // so many of them, from the first, stand in a report without an answer yet

    public List<int> All { get; } = [];

    public void Take(int number)
    {
        if (number > 0 && All.Count < Most) All.Add(number);
    }

    /// <summary>All of them, for a report that leaves now.</summary>
    public List<int> Report()
    {
        _reported = All.Count;
        return All;
    }

    /// <summary>The last report is answered.</summary>
    public void ForgetReported()
    {
        All.RemoveRange(0, _reported);
        _reported = 0;
    }

    public void Clear()
    {
        All.Clear();
        _reported = 0;
    }
}
