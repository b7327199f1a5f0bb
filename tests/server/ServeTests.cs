/*
 * Runs the server assembly under dotnet as a child process in a temporary home folder and judges
 * it by its output and exit code. Serve starts the process and keeps it in a field, so that
 * Dispose can end it before the folder goes. One test reads the greeting of a server that keeps
 * running, the other waits for a program that must end by itself.
 */
using System.Diagnostics;

namespace Kestrune.Tests.Server;

/// <summary>The server as a program: where it keeps its players, and what it says when it cannot start.</summary>
public sealed class ServeTests : IDisposable
{
    private readonly string _home = Directory.CreateTempSubdirectory("kestrune").FullName;
    private Process? _program;

    public void Dispose()
    {
        // Kill does not wait for the end; without WaitForExit the program could still hold files
        // in the folder that is deleted below.
        _program?.Kill();
        _program?.WaitForExit();
        _program?.Dispose();
        Directory.Delete(_home, true);
    }

    [Fact]
    public async Task Players_lie_in_the_users_data_folder_even_if_that_is_yet_to_be_made()
    {
        string? greeting = await Serve("--port", "0").StandardOutput.ReadLineAsync(TestContext.Current.CancellationToken);
        Assert.EndsWith(Path.Combine(_home, ".local", "share", "Kestrune", "server"), greeting);
    }

    [Theory]
    [InlineData("a port in use")]
    [InlineData("another machine's address")]
    [InlineData("a file for a folder")]
    public async Task What_stops_the_start_is_said_in_one_line_and_the_way_out_in_another(string obstacle)
    {
        // Keeps its port taken until the test ends, which is the obstacle in the first case.
        using var other = new TestServer();
        File.WriteAllText(Path.Combine(_home, "file"), "");
        Process program = Serve(obstacle switch
        {
            "a port in use" => ["--port", $"{new Uri(other.Url).Port}"],
            "another machine's address" => ["--port", "0", "--listen", "203.0.113.5"],
            _ => ["--port", "0", "--data", "file"],
        });

        Assert.True(program.WaitForExit(TimeSpan.FromMinutes(1)));
        string said = await program.StandardError.ReadToEndAsync(TestContext.Current.CancellationToken);
        Assert.True(said.Split('\n', StringSplitOptions.RemoveEmptyEntries) is [_, var usage] && usage.StartsWith("usage: serve"), said);
        Assert.Equal(1, program.ExitCode);
    }

    /// <summary>
    /// HOME and the working folder both point to the temporary folder, and the null drops an
    /// inherited XDG_DATA_HOME that would otherwise win over HOME.
    /// </summary>
    private Process Serve(params string[] options) =>
        _program = Process.Start(new ProcessStartInfo("dotnet", [typeof(GameServer).Assembly.Location, .. options])
        {
            WorkingDirectory = _home,
            Environment = { ["HOME"] = _home, ["XDG_DATA_HOME"] = null },
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
}
