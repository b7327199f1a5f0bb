/*
 * Gathers what is logged as an error during a test and fails the test over it. TestRun hooks Hear
 * to the log, StrictTest's constructor calls Forget before the test's body registers its texts,
 * and After compares the two. The state is static and shared by all, so tests must run one at a
 * time.
 */
using System.Collections.Concurrent;
using System.Reflection;
using Xunit.v3;

namespace Kestrune.Tests;

/// <summary>Keeps the errors of a <see cref="StrictTest"/>, from whichever thread, and judges them when it has run.</summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class LoggedErrors : BeforeAfterTestAttribute
{
    private static readonly ConcurrentQueue<string> Errors = [];
    private static readonly List<string> Expected = [], Allowed = [];

    public static int Count => Errors.Count;

    public static void Hear(LogLevel level, string line)
    {
        if (level == LogLevel.Error) Errors.Enqueue(line);
    }

    public static void Expect(string text) => Expected.Add(text);

    public static void Allow(string text) => Allowed.Add(text);

    public static void Forget()
    {
        Errors.Clear();
        Expected.Clear();
        Allowed.Clear();
    }

    public override void After(MethodInfo methodUnderTest, IXunitTest test)
    {
        // A text matches as a part of a line, so one may cover many errors; equal lines are
        // reported once.
        string[] faults =
        [
            .. Errors.Where(error => !Expected.Concat(Allowed).Any(error.Contains)).Distinct().Select(error => $"logged: {error}"),
            .. Expected.Where(text => !Errors.Any(error => error.Contains(text))).Select(text => $"never logged: {text}"),
        ];
        if (faults.Length > 0) Assert.Fail(string.Join('\n', faults));
    }
}
