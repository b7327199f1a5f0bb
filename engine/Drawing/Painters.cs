using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Kestrune.Engine;

/// <summary>The threads that turn pictures and letters into pixels. They are few, so that the main thread always finds a core.</summary>
internal static class Painters
{
    private const int CacheBytes = 1 << 20, LargeBlock = 128 << 10;

    private static readonly int _count = Math.Clamp(Environment.ProcessorCount / 2, 1, 4);
    private static readonly BlockingCollection<Action> _jobs = [];

    static Painters()
    {
        // Each picture is drawn once, so there is nothing worth keeping of it.
        SKGraphics.SetResourceCacheTotalByteLimit(CacheBytes);
        if (OperatingSystem.IsLinux()) ReturnLargeBlocks();
        for (int i = 0; i < _count; i++) new Thread(Work) { IsBackground = true, Name = "Painter" }.Start();
    }

    public static void Add(Action job) => _jobs.Add(job);

    private static void Work()
    {
        foreach (Action job in _jobs.GetConsumingEnumerable()) MainLoop.Guard(job);
    }

    /// <summary>Left alone, the C library keeps for each thread as much memory as its largest pictures ever took.</summary>
    private static void ReturnLargeBlocks()
    {
        const int mapFrom = -3;
        try { _ = SetAllocatorOption(mapFrom, LargeBlock); }
        catch (Exception e) when (e is EntryPointNotFoundException or DllNotFoundException)
        {
            // Another C library, with other habits.
        }
    }

    [DllImport("libc", EntryPoint = "mallopt")]
    private static extern int SetAllocatorOption(int option, int value);
}
