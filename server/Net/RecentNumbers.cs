namespace Kestrune.Server;

/// <summary>The client's numbers of the requests that were settled last: far more than it can have lost the answers of.</summary>
internal sealed class RecentNumbers
{
    private readonly int[] _numbers = new int[1024];
    private int _next;

    /// <param name="number">0 is none.</param>
    public bool Contains(int number) => number > 0 && Array.IndexOf(_numbers, number) >= 0;

    public void Add(int number)
    {
        if (number <= 0) return;
        _numbers[_next] = number;
        _next = (_next + 1) % _numbers.Length;
    }
}
