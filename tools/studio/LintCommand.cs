using Kestrune.Pack;

namespace Kestrune.Studio;

/// <summary>Reads all that people write by hand and names file, line and fault. Each <see cref="Check"/> looks for one kind.</summary>
internal static class LintCommand
{
    public const string Usage = "lint   checks all content";

    public static int Run()
    {
        AppLauncher.Prepare();
        // Every fault is reported once, by its check.
        LogUtil.Error = LogUtil.Warn = _ => { };
        PackBuilder pack = PackBuilder.Read(Content.TableFolder);
        // The checks read tables and lists, so what is wrong there comes first.
        List<string> faults = [.. FaultsOfTables(pack), .. FaultsOfLists()];
        if (faults.Count == 0)
        {
            var content = new Content(pack);
            faults = [.. Every.One<Check>().SelectMany(check => check.Faults(content)).Distinct()];
        }
        foreach (string fault in faults) Console.WriteLine(fault.Replace(ContentFolder.Sources + Path.DirectorySeparatorChar, ""));
        Console.WriteLine(faults.Count == 0 ? "no faults" : $"{faults.Count} faults");
        return faults.Count == 0 ? 0 : 1;
    }

    /// <summary>What the build would refuse: cells that can't be read, keys that come twice, references to nothing.</summary>
    private static IEnumerable<string> FaultsOfTables(PackBuilder pack)
    {
        foreach (Fault fault in pack.Faults.Order()) yield return $"{fault.File}:{fault.Line}  {fault.Text}";

        // Ladders are code, and lint has only the rows of its last build.
        DateTime built = File.GetLastWriteTimeUtc(typeof(PackBuilder).Assembly.Location);
        foreach (string file in Directory.EnumerateFiles(Content.TableFolder, "*.cs", SearchOption.AllDirectories))
            if (File.GetLastWriteTimeUtc(file) > built) yield return $"{file}  is newer than the studio: build that again";
    }

    /// <summary>A line of figures or icons that can't be read.</summary>
    private static IEnumerable<string> FaultsOfLists() =>
        new[] { Content.FaultIn(() => Sprites.Library.IconKeys), Content.FaultIn(() => Cast.Library) }.OfType<string>();
}
