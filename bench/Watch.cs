using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Kestrune.Bench;

/// <summary>
/// The time that passes. On a busy Linux machine it can count this thread's processor time instead, which is good for
/// comparing, but blind to every wait.
/// </summary>
internal static class Watch
{
    public const string BusySwitch = "--busy";

    private const int ThreadClock = 3;

    private static readonly bool _countsThread = Environment.GetCommandLineArgs().Contains(BusySwitch);

    public static double Milliseconds
    {
        get
        {
            if (!_countsThread) return Stopwatch.GetElapsedTime(0).TotalMilliseconds;
            _ = ReadClock(ThreadClock, out Moment now);
            return now.Seconds * 1e3 + now.Nanoseconds / 1e6;
        }
    }

    /// <summary>In milliseconds.</summary>
    public static double Time(Action action)
    {
        double start = Milliseconds;
        action();
        return Milliseconds - start;
    }

    public static double Percentile(this IReadOnlyCollection<double> values, int percent) =>
        values.Order().ElementAt(values.Count * percent / 100);

    public static double Median(this IReadOnlyCollection<double> values) => values.Percentile(50);

    [DllImport("libc", EntryPoint = "clock_gettime")]
    private static extern int ReadClock(int clock, out Moment now);

    private readonly record struct Moment(long Seconds, long Nanoseconds);
}
