using System.Collections;
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using Kestrune.Client;
using Kestrune.Data;
using Kestrune.Engine;

namespace Kestrune.Studio;

/// <summary>
/// Reads all that people write by hand and names file, line and fault: templates, the parts that a view's class wants of
/// its template, and the keys that templates, tables and code name.
/// </summary>
public static class LintCommand
{
    public const string Usage = "lint                                                                 checks all content";

    public static int Run()
    {
        // Every fault is reported once, by this command.
        LogUtil.Error = LogUtil.Warn = _ => { };
        List<string> faults = FindFaults();
        foreach (string fault in faults) Console.WriteLine(fault);
        Console.WriteLine(faults.Count == 0 ? "no faults" : $"{faults.Count} faults");
        return faults.Count == 0 ? 0 : 1;
    }

    public static List<string> FindFaults()
    {
        NodeTypes.AddAssembly(typeof(UIRoot).Assembly);
        return [.. CheckTemplates().Concat(CheckViews()).Concat(CheckTables()).Concat(CheckCode()).Distinct()];
    }

    private static IEnumerable<string> CheckTemplates()
    {
        foreach (string file in Directory.EnumerateFiles(Templates.Folder, "*.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            string key = Path.ChangeExtension(Path.GetRelativePath(Templates.Folder, file), null).Replace('\\', '/');
            if (key == "styles") continue;
            Template? template = null;
            string? fault = null;
            // Built on, a widget gets its default settings.
            try { template = Templates.Parse($"<Panel base=\"{key}\" />", key); }
            catch (TemplateException e) { fault = e.Message; }
            if (fault != null) yield return fault;
            if (template == null) continue;
            foreach (string missing in CheckPictures(template.Root)) yield return missing;
        }
    }

    private static IEnumerable<string> CheckPictures(TemplateNode node)
    {
        foreach ((_, var settings) in node.Components)
            foreach ((string name, object? value) in settings)
                if (name.Equals(nameof(Image.Picture), StringComparison.OrdinalIgnoreCase) && value is string { Length: > 0 } key && Sprites.Library.Find(key) == null)
                    yield return $"{node.File}:{node.Line}  no picture {key}";
        foreach (TemplateNode child in node.Children)
            foreach (string fault in CheckPictures(child)) yield return fault;
    }

    /// <summary>Fills each view's binding as the game does when it opens.</summary>
    private static IEnumerable<string> CheckViews()
    {
        var holder = GameObject.NewRect("Lint");
        holder.SetActive(false);
        foreach (Type type in typeof(UIRoot).Assembly.GetTypes())
        {
            if (type.IsAbstract || !type.IsSubclassOf(typeof(UIContainer)) || BindingOf(type) is not { } binding) continue;
            string key = ((UIContainer)Activator.CreateInstance(type)!).GetResKey();
            Template? template = null;
            try { template = Templates.Read(key); }
            catch (TemplateException) { }
            if (template == null)
            {
                if (!File.Exists(Templates.PathOf(key))) yield return $"{type.Name}  no template {key}";
                continue;
            }
            if (template.Root.Extra.TryGetValue("layer", out string? layer) && !Enum.TryParse<UILayer>(layer, out _))
                yield return $"{template.Root.File}:{template.Root.Line}  no layer is called {layer}";

            GameObject view = template.Instantiate(holder.Transform);
            foreach (string fault in ((BaseUIBinding)view.AddComponent(binding)).Fill()) yield return fault;
            if (ReadsArguments(type) && ((UIContainer)Activator.CreateInstance(type)!).SampleArgs.Length == 0)
                yield return $"{type.Name}  reads parameters, but names no {nameof(UIContainer.SampleArgs)} to open it with";
        }
        GameObject.Destroy(holder);
    }

    /// <summary>Whether Open takes an element of its array by a fixed number, which is how every view reads its parameters.</summary>
    private static bool ReadsArguments(Type view)
    {
        byte[] code = view.GetMethod("Open", BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, [typeof(object[])])?.GetMethodBody()?.GetILAsByteArray() ?? [];
        const byte firstArgument = 0x03, zero = 0x16, eight = 0x1e, element = 0x9a;
        for (int i = 2; i < code.Length; i++)
            if (code[i - 2] == firstArgument && code[i - 1] is >= zero and <= eight && code[i] == element) return true;
        return false;
    }

    private static Type? BindingOf(Type? view)
    {
        for (; view != null; view = view.BaseType)
            if (view.IsGenericType && view.GetGenericTypeDefinition() == typeof(BaseUI<>)) return view.GetGenericArguments()[0];
        return null;
    }

    /// <summary>Every key in a row must name something that is there.</summary>
    private static IEnumerable<string> CheckTables()
    {
        ConfigTables tables = ConfigTables.Load(ConfigPack.ReadBuilt());
        foreach (IConfigTable table in tables.CfgList)
        {
            var rows = (IEnumerable)table.GetType().GetProperty("Rows")!.GetValue(table)!;
            foreach (IConfig row in rows)
                foreach (FieldInfo field in table.RecordType.GetFields())
                    if (field.GetValue(row) is string { Length: > 0 } text && FaultOf(field.Name, text) is { } fault)
                        yield return $"{table.ConfigPath()} {row.GetKey()}  {field.Name}: {fault}";
        }
    }

    private static string? FaultOf(string field, string text)
    {
        if ((IsKey(text) || field == nameof(AudioConfig.AudioPath)) && !Exists(text)) return $"nothing is called {text}";
        // These are put into descriptions, and filling one that brings a new token would never end.
        bool fillsOthers = field.EndsWith("Name", StringComparison.OrdinalIgnoreCase) || field == nameof(StarListConfig.StarInro);
        return fillsOthers && text.Contains("<param") ? "what fills other texts can't hold a token" : null;
    }

    /// <summary>Looks through all texts that the client's code holds, in constants and elsewhere.</summary>
    private static IEnumerable<string> CheckCode()
    {
        using var file = new PEReader(File.OpenRead(typeof(UIRoot).Assembly.Location));
        MetadataReader reader = file.GetMetadataReader();
        for (UserStringHandle at = MetadataTokens.UserStringHandle(1); !at.IsNil; at = reader.GetNextHandle(at))
        {
            string key = reader.GetUserString(at);
            // One that a number or a name completes later is no whole key.
            bool isPart = key.EndsWith('/') || key.EndsWith('_') || key.Contains('[') != key.Contains(']') || key.Contains('{');
            if (IsKey(key) && !isPart && !Exists(key)) yield return $"the client's code names {key}, which is not there";
        }
    }

    private static readonly string[] _places = ["UIAssets/", "UICoreRes/", "CommonUI/", "Effect/", "Scenes/", "sounds/"];

    private static bool IsKey(string text) => _places.Any(place => text.StartsWith(place, StringComparison.Ordinal));

    private static bool Exists(string key) => Assets.FindRaw(key) != null || File.Exists(Templates.PathOf(key)) || Sprites.Library.Find(key) != null;
}
