using System.Collections.Concurrent;
using Kestrune.Client;
using Kestrune.Driver;
using Kestrune.Engine;

namespace Kestrune.Bot;

/// <summary>What must never happen to an honest player: a refusal by the server, an error in the log.</summary>
public sealed class Faults
{
    public Faults()
    {
        Log.Output = line =>
        {
            if (!line.Contains(DungeonMgr.SettledLine)) Console.Error.WriteLine(line);
        };
        Log.Written += (level, line) =>
        {
            if (level == LogLevel.Error && !line.Contains(DungeonMgr.SettledLine)) Errors.Enqueue(line);
        };
    }

    public List<string> Refusals { get; } = [];

    /// <summary>The server logs from threads of its own.</summary>
    public ConcurrentQueue<string> Errors { get; } = [];

    public IEnumerable<Promise> Promises =>
    [
        new("the server never refuses an honest player", Refusals),
        new("no error is logged", Errors.Select(line => line.Split('\n')[0])),
    ];

    /// <param name="habit">Whose turn it was, and so most likely the one who was refused.</param>
    public void Watch(GameDriver game, Habit? habit, double seconds)
    {
        foreach (int tip in game.Tips.Skip(Refusals.Count))
            Refusals.Add($"tip {tip} to {habit?.Name ?? "the fight"} at {Sheet.Clock(seconds)}");
    }
}
