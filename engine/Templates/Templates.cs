using System.Collections.Concurrent;
using System.Xml.Linq;

namespace Kestrune.Engine;

/// <summary>
/// Finds templates by key, a path below content/templates. <see cref="TemplateFiles"/> reads the elements,
/// <see cref="TemplateExpander"/> resolves what builds on other templates, <see cref="NodeCompiler"/> makes nodes of the rest.
/// Templates may be read on any thread.
/// </summary>
public static class Templates
{
    internal const string WidgetFolder = "Widgets";

    private static readonly ConcurrentDictionary<string, Template?> _cache = [];

    public static string Folder { get; set; } = Path.Combine(ContentFolder.Sources, "templates");

    /// <summary>Makers of templates that have no file, such as figures; the first that knows a key wins.</summary>
    public static List<Func<string, Template?>> Sources { get; } = [Cast.FindTemplate];

    /// <summary>All that have a file, but for the widgets, which are no templates without their parameters.</summary>
    internal static IEnumerable<string> Keys => Directory.EnumerateDirectories(Folder)
        .Where(folder => Path.GetFileName(folder) != WidgetFolder)
        .SelectMany(folder => Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories))
        .Select(file => Path.ChangeExtension(Path.GetRelativePath(Folder, file), null).Replace('\\', '/'));

    public static string PathOf(string key) => Path.Combine(Folder, key + ".xml");

    /// <summary>The template, or none when there is no such key. A faulty one is logged and counts as none.</summary>
    public static Template? Find(string key)
    {
        if (_cache.TryGetValue(key, out Template? template)) return template;
        try { template = Search(key); }
        catch (TemplateException e) { Log.Error(e.Message); }
        return _cache[key] = template;
    }

    /// <summary>Reads a template; faults are thrown with file and line.</summary>
    public static Template Read(string key) => Build(key, TemplateFiles.Load(key));

    /// <summary>As <see cref="Read"/>, and <see cref="Find"/> has it from then on.</summary>
    internal static Template ReadAndKeep(string key) => _cache.GetOrAdd(key, Read) ?? Read(key);

    /// <summary>Makes a template of elements that stand in no file.</summary>
    public static Template Parse(string text, string key = "text") => Build(key, TemplateFiles.Parse(text, key));

    /// <summary>Forgets what was read, so that edited files show.</summary>
    public static void Forget()
    {
        _cache.Clear();
        TemplateFiles.Forget();
    }

    private static Template? Search(string key)
    {
        foreach (Func<string, Template?> source in Sources)
            if (source(key) is { } template) return template;
        return TemplateFiles.Exists(key) ? Read(key) : null;
    }

    private static Template Build(string key, XElement written) => new(key, NodeCompiler.Compile(TemplateExpander.Expand(written), key));
}
