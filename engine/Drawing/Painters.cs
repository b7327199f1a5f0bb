using System.Collections.Concurrent;

namespace Kestrune.Engine;

/// <summary>The threads that turn pictures and letters into pixels. They are few, so that the main thread always finds a core.</summary>
internal static class Painters
{
    private static readonly int _count = Math.Clamp(Environment.ProcessorCount / 2, 1, 4);
    private static readonly BlockingCollection<Action> _jobs = [];

    static Painters()
    {
        for (int i = 0; i < _count; i++) new Thread(Work) { IsBackground = true, Name = "Painter" }.Start();
    }

    public static void Add(Action job) => _jobs.Add(job);

    private static void Work()
    {
        foreach (Action job in _jobs.GetConsumingEnumerable()) MainLoop.Guard(job);
    }
}
