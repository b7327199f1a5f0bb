using System.Diagnostics;
using Kestrune.Bench;
using Kestrune.Engine;

var measures = new Dictionary<string, Action>
{
    ["quads"] = QuadSpeed.Run,
    ["fight"] = FightSpeed.Run,
    ["frame"] = ScreenFrame.Run,
    ["views"] = ViewRounds.Run,
    ["start"] = StartSpeed.Run,
    ["kills"] = KillReport.Run,
};

string[] switches = [.. args.Intersect([Watch.BusySwitch, Budget.DetailsSwitch])], named = [.. args.Except(switches)];
if (!named.All(measures.ContainsKey))
{
    Console.Error.WriteLine($"bench/run [{string.Join(' ', measures.Keys)}] [{Watch.BusySwitch}] [{Budget.DetailsSwitch}]");
    return 2;
}

if (named is [var only])
{
    // A game that fails is quickly done with its frames.
    Log.Written += (level, line) =>
    {
        if (level == LogLevel.Error) Budget.Fail(line);
    };
    measures[only]();
    return Budget.IsMissed ? 1 : 0;
}

// Each in a process of its own: none may find code compiled, pictures drawn or memory taken by another.
string[] missed = [.. (named.Length > 0 ? named : [.. measures.Keys]).Where(name => !PassesAlone(name))];
Console.WriteLine(missed.Length == 0 ? "All budgets are met." : $"MISSED: {string.Join(", ", missed)}");
return missed.Length == 0 ? 0 : 1;

bool PassesAlone(string name)
{
    using var measure = Process.Start("dotnet", [typeof(Budget).Assembly.Location, name, .. switches]);
    measure.WaitForExit();
    return measure.ExitCode == 0;
}
