/*
 * Runs the shell scripts in a temporary copy and checks their exit codes and messages. xUnit
 * creates an instance for each test, so the constructor gives each its own folder and Dispose
 * removes it. The tests hand a piece of bash to Run, which hides dotnet behind an empty function;
 * those that need the real tool call it through "command", and one puts a stub of its own in
 * place.
 */
using System.Diagnostics;
using Kestrune.Engine;

namespace Kestrune.Tests.Tools;

/// <summary>The scripts in a fresh checkout, where nothing is built. There is no SDK, so whoever is let in hears that and gets no further.</summary>
public sealed class ScriptTests : IDisposable
{
    private const string GoesOn = "SDK is missing";

    private static readonly string Sources = Path.GetDirectoryName(ContentFolder.Sources)!;

    /// <summary>
    /// The space in the name makes unquoted paths in the scripts fail.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune a").FullName;

    public ScriptTests()
    {
        foreach (string file in (string[])["play", "serve", "test", "publish", "tools/setup.sh", "Directory.Build.props", "Directory.Build.targets", "desktop/help.txt", "server/help.txt"])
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
        Assert.Contains(part, Run(0, $"./{script} --help"));
        Assert.False(Directory.Exists(Path.Combine(_folder, "artifacts")));
    }

    [Theory]
    [InlineData(1000, 0, "1000", "without sudo")]
    [InlineData(0, 1000, "1000", "without sudo")]  // as with sudo -E
    [InlineData(0, 0, "1000", GoesOn)]             // who works as root for a while
    [InlineData(1000, 1000, "", GoesOn)]           // a test server
    public void Nothing_becomes_roots_by_sudo(int checkoutOf, int homeOf, string caller, string answer)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux() && Environment.IsPrivilegedProcess, "Only root can be called with sudo.");
        // With SUDO_UID set, one of the two folders belonging to the caller is enough for a
        // refusal. An empty SUDO_UID counts as no sudo at all.
        string said = Run(1, $"mkdir home; chown {homeOf} home; chown {checkoutOf} .; HOME=home SUDO_UID={caller} ./serve");
        // The dot matches no line break, so a second line of output fails the match.
        Assert.Matches($"^.*{answer}.*$", said);  // a single line
    }

    [Fact]
    public void Who_plays_as_root_hears_how_to_take_his_player_over()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux() && Environment.IsPrivilegedProcess, "Only root can be called with sudo.");
        string said = Run(1, "mkdir home; cd home; HOME=. SUDO_UID=1000 SUDO_USER=somebody ../play");
        Assert.Contains("~somebody/Kestrune && sudo chown -R somebody ~somebody/Kestrune\n", said);
        Assert.DoesNotContain(_folder, said);  // which may be closed to him
        Assert.Contains(GoesOn, said);
    }

    /// <summary>
    /// Bash keeps the last argument of the previous command in $_, here the folder's name after
    /// both mkdir and cp. The single quotes keep bash from reading the signs in it.
    /// </summary>
    [Theory]
    [InlineData("a;b", ";")]
    [InlineData("a|b", "|")]
    [InlineData("a*b", "*")]
    [InlineData("a\\b", "\\")]
    [InlineData("a$(b)", "$(")]
    [InlineData("my%20games", "%20")]
    public void A_folder_that_nothing_can_be_built_in_is_named(string folder, string sign) =>
        Assert.Contains($"because of the {sign} in its name", Run(1, $"mkdir '{folder}'; cp -r serve tools \"$_\"; \"$_/serve\""));

    [Fact]
    public void Any_other_folder_is_let_in_and_can_be_built_in()
    {
        // Here serve ends with 1, but Run sees only the status of the last command, so the 0
        // belongs to the real build. A % without two hex digits after it and brackets without a $
        // before them are let in.
        string said = Run(0, $"""
            mkdir {Quoted("Tom's 100%, $5 #1! [旅行] (a) & {b} <c>=`d`+~^@e")}; cp -r serve tools "$_"; cd "$_"; ./serve
            cp -r {Quoted(Sources)}/.editorconfig {Quoted(Sources)}/Directory.* {Quoted(Sources)}/protocol .
            command dotnet build protocol --disable-build-servers -v q
            """);
        Assert.Contains(GoesOn, said);
    }

    [Fact]
    public void Files_are_built_beside_an_apostrophe()
    {
        File.WriteAllText(Path.Combine(_folder, "copies.proj"), """
            <Project>
              <Import Project="Directory.Build.props" />
              <ItemGroup>
                <Library Include="a;b" />
                <Copied Include="@(Library->'$(ArtifactsPath)/%(Filename)')" />
              </ItemGroup>
            </Project>
            """);
        string said = Run(0, "mkdir \"Tom's\"; mv *.proj *.props \"Tom's\"; command dotnet msbuild Tom*/copies.proj -getItem:Copied");
        // Only the s after the apostrophe is matched, since the JSON that -getItem prints may
        // escape the apostrophe itself.
        Assert.Contains("s/artifacts/b\"", said);
    }

    /// <summary>
    /// The stub of df reports a full disk in each case, yet a build killed by signal 9, with status
    /// 128 + 9 = 137, is still put down to memory. To calls other than build the stub of dotnet
    /// answers with a version, which takes serve past its check for the SDK.
    /// </summary>
    [Theory]
    [InlineData("kill -9 $BASHPID", "out of memory")]
    [InlineData("echo 'error MSB6006: \"csc\" exited with code 137.'; false", "out of memory")]
    [InlineData("echo 'error MSB3021: Unable to copy file \"a\" to \"b\". No space left on device'; false", "disk is full")]
    [InlineData("echo 'error MSB3073: \"sounds\" exited with code 134.'; false", "disk is full")]
    [InlineData("echo 'error CS1002: ; expected'; false", "CS1002")]
    public void A_build_that_fails_says_why(string build, string answer) =>
        Assert.Contains(answer, Run(1, $"df() {{ echo / 9 9 0 100% /; }}; export -f df; dotnet() {{ if [ $1 = build ]; then {build}; else echo 10.0.100; fi; }}; ./serve"));

    [Fact]
    public void A_missing_internet_is_told_once()
    {
        // The stub of env fails in place of a download. With pipefail its failure is not hidden by
        // a later command in a pipe, and the empty input keeps a question from waiting for an
        // answer.
        string said = Run(1, """
            apt-get() { :; }; sudo() { "$@"; }; env() { printf '%s\n' 'Failed to fetch a' 'Failed to fetch b' 'Unable' >&2; false; }
            . tools/setup.sh; set -o pipefail; missing=(a); install </dev/null
            """);
        Assert.Equal("Failed to fetch a\nUnable\n", said);
    }

    [Fact]
    public void A_copy_that_was_cut_short_is_made_again()
    {
        File.WriteAllText(Path.Combine(_folder, "a.csproj"), "<Project Sdk='Microsoft.NET.Sdk' />");
        // Truncating leaves out/a.dll newer than the file it was copied from, so a comparison of
        // times alone would keep the broken copy. The exit code of cmp is the real check.
        Run(0, """
            publish() { command dotnet publish a.csproj --disable-build-servers -v q -o out; }
            publish && cp out/a.dll whole && truncate -s 1000 out/a.dll && publish && cmp out/a.dll whole
            """);
    }

    [Fact]
    public void Tables_that_were_cut_short_do_not_count_as_made()
    {
        // Writing ends at a limit, as on a full disk. The runtime's own files must not.
        string tool = typeof(Pack.PackBuilder).Assembly.Location;
        // 153 is 128 + 25, the status of a process ended by SIGXFSZ for writing past the limit,
        // here 100 blocks of 1024 bytes.
        Run(153, $"ulimit -f 100; DOTNET_EnableWriteXorExecute=0 command dotnet {Quoted(tool)} {Quoted(ContentFolder.Sources)}/tables config.pack");
        Assert.False(File.Exists(Path.Combine(_folder, "config.pack")));
    }

    [Theory]
    [InlineData("open", GoesOn)]
    [InlineData("open/a new/one", GoesOn)]
    [InlineData("closed", "can't")]
    [InlineData("closed/a new/one", "can't")]
    [InlineData("play", "can't")]
    [InlineData("earlier", "can't")]  // with a game of root's in it
    [InlineData("used", "other things")]
    [InlineData("begun", GoesOn)]     // and cut short
    [InlineData("open/11:30 game/new", "because of the :")]
    public void Publishing_looks_first_at_the_folder(string folder, string answer)
    {
        // Root may write anywhere.
        string somebody = Environment.IsPrivilegedProcess ? "setpriv --reuid 65534 --clear-groups" : "";
        // The temporary folder is open to its owner only, so chmod lets the other user in. The
        // entry lost+found must not make a folder count as used, and kestrune.deps.json marks one
        // that publishing had begun to fill, whatever else is in it.
        string said = Run(1, $"""
            chmod 755 .; mkdir -m 777 open earlier used begun; mkdir -m 555 closed
            mkdir open/lost+found; touch earlier/kestrune used/letter begun/kestrune.deps.json begun/other; chmod 444 earlier/kestrune
            {somebody} ./publish '{folder}'
            """);
        Assert.Matches($"^.*{answer}.*$", said);
        // The path below it is accepted, but a run that stops at the SDK must not leave a part of
        // it behind.
        Assert.False(Directory.Exists(Path.Combine(_folder, "open/a new")));
    }

    /// <summary>
    /// Closes the quotes, adds an escaped apostrophe and opens them again: Tom's becomes
    /// 'Tom'\''s'.
    /// </summary>
    private static string Quoted(string text) => $"'{text.Replace("'", "'\\''")}'";

    /// <summary>
    /// The empty dotnet function is exported so that scripts started by the command see it too, and
    /// stderr joins stdout so that one pipe holds both in order.
    /// </summary>
    private string Run(int exitCode, string command)
    {
        using var shell = Process.Start(new ProcessStartInfo("bash", ["-c", $"dotnet() {{ :; }}; export -f dotnet; exec 2>&1; {command}"])
        {
            WorkingDirectory = _folder,
            RedirectStandardOutput = true,
        })!;
        // Reading must come before waiting: a shell that has filled the pipe would never exit.
        string said = shell.StandardOutput.ReadToEnd();
        shell.WaitForExit();
        Assert.Equal(exitCode, shell.ExitCode);
        return said;
    }
}
