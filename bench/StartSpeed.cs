using System.Diagnostics;
using System.Globalization;

namespace Kestrune.Bench;

/// <summary>From the start of the program to a login screen that can be tapped.</summary>
internal static class StartSpeed
{
    private const int Rounds = 5;

    public static void Run()
    {
        // Beside this program, in the same configuration.
        string program = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "..", "..", "Kestrune.Desktop", Path.GetFileName(AppContext.BaseDirectory.TrimEnd('/', '\\')), "kestrune.dll"));
        double[] seconds = [.. Enumerable.Range(0, Rounds).Select(_ => Start(program)).Order()];
        Console.WriteLine($"start to a login screen that can be tapped: {seconds[Rounds / 2]:F2} s (budget 3; best {seconds[0]:F2})");
    }

    private static double Start(string program)
    {
        using Process started = Process.Start(new ProcessStartInfo("dotnet", [program, "--time-start"]) { RedirectStandardOutput = true })!;
        string said = started.StandardOutput.ReadToEnd();
        started.WaitForExit();
        return double.Parse(said.Split(' ')[0], CultureInfo.InvariantCulture);
    }
}
