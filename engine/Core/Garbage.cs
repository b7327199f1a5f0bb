namespace Kestrune.Engine;

/// <summary>
/// Left alone, the collector comes when most is allocated, and that is the frame which makes a window and is the longest anyway.
/// So it is called earlier, in a frame that has time.
/// </summary>
public static class Garbage
{
    /// <summary>Less than half of what the runtime is told to wait for; the rest is room for any window.</summary>
    private const long Enough = 3 << 20;

    private static long _allocatedThen;
    private static int _collections;

    /// <summary>Once a frame, after its step.</summary>
    public static void CollectInSpareTime()
    {
        long allocated = GC.GetTotalAllocatedBytes();
        if (_collections != GC.CollectionCount(0)) (_collections, _allocatedThen) = (GC.CollectionCount(0), allocated);
        if (allocated - _allocatedThen > Enough && MainLoop.HasTime) GC.Collect(0);
    }
}
