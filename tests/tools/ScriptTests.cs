using System.Diagnostics;
using Kestrune.Engine;

namespace Kestrune.Tests.Tools;

/// <summary>The scripts in a fresh checkout, where nothing is built.</summary>
public sealed class ScriptTests : IDisposable
{
    private const string Nobody = "65534";

    private static readonly string Sources = Path.GetDirectoryName(ContentFolder.Sources)!;

    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune a").FullName;

    public ScriptTests()
    {
        foreach (string file in (string[])["play", "serve", "test", "publish", "tools/setup.sh", "tools/sudo.sh", "desktop/help.txt", "server/help.txt"])
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(_folder, file))!);
            File.Copy(Path.Combine(Sources, file), Path.Combine(_folder, file));
        }
    }

    public void Dispose() => Directory.Delete(_folder, true);

    [Theory]
    [InlineData("play", "--account NAME")]
    [InlineData("serve", "--port N")]
    [InlineData("test", "runs the tests")]
    [InlineData("publish", "./publish DIR")]
    public void Help_comes_before_anything_is_built(string script, string part)
    {
        Assert.Contains(part, Run(script, "--help"));
        Assert.False(Directory.Exists(Path.Combine(_folder, "artifacts")));
    }

    [Fact]
    public void Who_calls_with_sudo_goes_on_as_himself_and_has_back_what_was_left_to_root()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux() && Environment.IsPrivilegedProcess, "Only root can go on as somebody else.");
        string home = Path.Combine(_folder, "his home");
        Run("-c", "chmod 755 . && mkdir -p artifacts/bin 'his home/.nuget' && chown 65534 'his home'");
        File.WriteAllText(Path.Combine(_folder, "who"), """
            . "$(dirname "$(readlink -f "$0")")/tools/setup.sh"
            setup serve
            echo "$(id -u), $HOME, $(stat -c %u "$root/artifacts/bin" "$HOME/.nuget" "$root/tools" | xargs), $*"
            """);

        Assert.Equal($"{Nobody}, {home}, {Nobody} {Nobody} 0, --port 1 a b", Run("who", "--port", "1", "a b").TrimEnd());
    }

    private string Run(params string[] arguments)
    {
        using var shell = Process.Start(new ProcessStartInfo("bash", arguments)
        {
            WorkingDirectory = _folder,
            Environment = { ["HOME"] = Path.Combine(_folder, "his home"), ["SUDO_UID"] = Nobody, ["SUDO_GID"] = Nobody },
            RedirectStandardOutput = true,
        })!;
        string said = shell.StandardOutput.ReadToEnd();
        shell.WaitForExit();
        Assert.Equal(0, shell.ExitCode);
        return said;
    }
}
