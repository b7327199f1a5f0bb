/*
 * Starts the published program five times, each in a process of its own, and judges the medians of
 * two times that it prints. Prepare first fills a temporary folder with settings and the player's
 * server data, and the starts then use that folder one after another. Start returns the printed
 * seconds in their order, and Run takes them by position.
 */
using System.Diagnostics;
using System.Globalization;
using Kestrune.Client;
using Kestrune.Driver;

namespace Kestrune.Bench;

/// <summary>The real program, with the player who has everything: until its title can be tapped, and from that tap to the fight.</summary>
internal static class StartSpeed
{
    private const int Rounds = 5;

    /// <summary>Published beside this program.</summary>
    private static string Program => Path.Combine(AppContext.BaseDirectory, "..", "..", "Kestrune.Desktop", "release", "kestrune.dll");

    public static void Run()
    {
        DirectoryInfo data = Directory.CreateTempSubdirectory("kestrune-bench");
        try
        {
            Prepare(data.FullName);
            List<double[]> starts = [.. Enumerable.Range(0, Rounds).Select(_ => Start(data.FullName))];
            Judge(2, "start to a login screen that can be tapped", starts.ConvertAll(seconds => seconds[0]));
            // Nothing is subtracted, so the second printed time must already count from the tap.
            Judge(1, "from the tap to the fight", starts.ConvertAll(seconds => seconds[1]));
        }
        finally
        {
            data.Delete(recursive: true);
        }
    }

    /// <summary>
    /// Of five sorted values the median is the one at index 5 * 50 / 100 = 2, so one slow start
    /// doesn't decide.
    /// </summary>
    private static void Judge(double limit, string what, List<double> seconds) =>
        Budget.AtMost(limit, "s", what, seconds.Median(), $"median of {Rounds}, {seconds.Min():F2} to {seconds.Max():F2}");

    private static void Prepare(string data)
    {
        Engine.PlayerPrefs.Open(Path.Combine(data, "settings.json"));
        // Disposed on return, before the program opens the same folder.
        using var game = new GameDriver(Path.Combine(data, "server"), ago: Sample.Top.Age());
        game.Enter(Sample.Top, sdk: new DesktopSdk(keys: new KeyRing(data)));
    }

    /// <summary>Each line that the program prints begins with its seconds.</summary>
    private static double[] Start(string data)
    {
        var start = new ProcessStartInfo("dotnet", [Program, "--time-start", "--data", data]) { RedirectStandardOutput = true };
        using Process program = Process.Start(start)!;
        // Read before waiting: a program that fills its output pipe would block and never exit.
        string said = program.StandardOutput.ReadToEnd();
        program.WaitForExit();
        if (program.ExitCode != 0) throw new InvalidOperationException($"the program did not get into the fight: {said}");
        // A line that begins "1.84 s " gives 1.84, whatever the machine's decimal sign; lines
        // without " s " are skipped.
        return [.. said.Split('\n').Where(line => line.Contains(" s ")).Select(line => double.Parse(line.Split(' ')[0], CultureInfo.InvariantCulture))];
    }
}
