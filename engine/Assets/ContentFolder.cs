namespace Kestrune.Engine;

/// <summary>Where the game's content lies: beside the program, or in the source tree it was built from.</summary>
public static class ContentFolder
{
    private static readonly string _root = FindRoot();

    /// <summary>Templates, pictures and figures, as they were written.</summary>
    public static string Sources => Path.Combine(_root, "content");

    /// <summary>What the build makes of tables and sounds.</summary>
    public static string Built => Directory.Exists(Path.Combine(_root, "artifacts", "content"))
        ? Path.Combine(_root, "artifacts", "content") : Path.Combine(_root, "content");

    /// <summary>False for a program that was copied without its content.</summary>
    public static bool IsWhole => Directory.Exists(Path.Combine(Sources, "templates")) && File.Exists(Path.Combine(Built, "config.pack"));

    private static string FindRoot()
    {
        for (string? at = AppContext.BaseDirectory; at != null; at = Path.GetDirectoryName(at))
            if (Directory.Exists(Path.Combine(at, "content", "templates")) || Directory.Exists(Path.Combine(at, "content", "pictures")))
                return at;
        return AppContext.BaseDirectory;
    }
}
