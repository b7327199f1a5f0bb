using System.Collections.Concurrent;
using SkiaSharp;

namespace Kestrune.Engine;

/// <summary>The threads that turn pictures and letters into pixels. They are few, so that the main thread always finds a core.</summary>
internal static class Painters
{
    private const int CacheBytes = 1 << 20;

    private static readonly int _count = Math.Clamp(Environment.ProcessorCount / 2, 1, 4);
    private static readonly TimeSpan _rest = TimeSpan.FromSeconds(1);
    private static readonly BlockingCollection<Action> _jobs = [];

    static Painters()
    {
        // Each picture is drawn once, so there is nothing worth keeping of it.
        SKGraphics.SetResourceCacheTotalByteLimit(CacheBytes);
        NativeHeap.ReturnLargeBlocks();
        for (int i = 0; i < _count; i++) new Thread(Work) { IsBackground = true, Name = "Painter" }.Start();
    }

    public static void Add(Action job) => _jobs.Add(job);

    private static void Work()
    {
        while (true)
        {
            MainLoop.Guard(_jobs.Take());
            while (_jobs.TryTake(out Action? job, _rest)) MainLoop.Guard(job);
            NativeHeap.Trim();
        }
    }
}
