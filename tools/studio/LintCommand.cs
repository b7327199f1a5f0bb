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
        var content = new Content();
        List<string> faults = [.. Every.One<Check>().SelectMany(check => check.Faults(content)).Distinct()];
        foreach (string fault in faults) Console.WriteLine(fault);
        Console.WriteLine(faults.Count == 0 ? "no faults" : $"{faults.Count} faults");
        return faults.Count == 0 ? 0 : 1;
    }
}
