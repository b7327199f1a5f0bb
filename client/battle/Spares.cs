namespace Kestrune.GamePlay;

/// <summary>Objects that have served and wait to serve again, so that what a fight needs all the time makes no garbage.</summary>
internal static class Spares<T> where T : class, new()
{
    private static readonly Stack<T> _waiting = [];

    /// <summary>As its last user left it.</summary>
    public static T Take() => _waiting.TryPop(out T? spare) ? spare : new T();

    public static void Keep(T spare) => _waiting.Push(spare);

    /// <summary>For a new battle world: what its last user left in a spare would keep the old one in memory.</summary>
    public static void Clear() => _waiting.Clear();
}
