using System.Collections.Concurrent;
using System.Numerics;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Kestrune.Engine;

/// <summary>
/// Finds templates by key. The key is a path below content/templates. A template may build on another one
/// (<c>base="Common/Popup"</c>), and every file in Widgets/ is an element of its own name. Whoever uses a template
/// fills its <c>{parameters}</c>, overrides settings of its root, puts children into its slot and changes named parts
/// with &lt;Set name="..."&gt;. A part with <c>if="{parameter}"</c> exists only where that parameter is given.
/// Templates may be read on any thread.
/// </summary>
public static partial class Templates
{
    private const string Widgets = "Widgets";

    private static readonly ConcurrentDictionary<string, Template?> _cache = [];
    private static readonly ConcurrentDictionary<string, XElement> _elements = [];
    private static Dictionary<string, XElement>? _styles;

    public static string Folder { get; set; } = Path.Combine(ContentFolder.Sources, "templates");

    /// <summary>Makers of templates that have no file, such as figures; the first that knows a key wins.</summary>
    public static List<Func<string, Template?>> Sources { get; } = [Cast.FindTemplate];

    /// <summary>The template, or none when there is no such key. A faulty one is logged and counts as none.</summary>
    public static Template? Find(string key)
    {
        if (_cache.TryGetValue(key, out Template? template)) return template;
        try { template = Sources.Select(source => source(key)).FirstOrDefault(t => t != null) ?? (File.Exists(PathOf(key)) ? Read(key) : null); }
        catch (TemplateException e) { Log.Error(e.Message); }
        return _cache[key] = template;
    }

    /// <summary>All that have a file, but for the widgets, which are no templates without their parameters.</summary>
    internal static IEnumerable<string> Keys => Directory.EnumerateDirectories(Folder)
        .Where(folder => Path.GetFileName(folder) != Widgets)
        .SelectMany(folder => Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories))
        .Select(file => Path.ChangeExtension(Path.GetRelativePath(Folder, file), null).Replace('\\', '/'));

    /// <summary>As <see cref="Read"/>, and <see cref="Find"/> has it from then on.</summary>
    internal static Template ReadAndKeep(string key) => _cache.GetOrAdd(key, Read) ?? Read(key);

    public static string PathOf(string key) => Path.Combine(Folder, key + ".xml");

    /// <summary>Forgets what was read, so that edited files show.</summary>
    public static void Forget()
    {
        _cache.Clear();
        _elements.Clear();
        _styles = null;
    }

    /// <summary>Reads a template; faults are thrown with file and line.</summary>
    public static Template Read(string key) => new(key, Compile(Expand(Load(key, null), key), key, null));

    /// <summary>Makes a template of elements that stand in no file.</summary>
    public static Template Parse(string text, string key = "text") => new(key, Compile(Expand(Located(() => XDocument.Parse(text, LoadOptions.SetLineInfo), key), key), key, null));

    private static XElement Load(string key, XElement? asker)
    {
        if (_elements.TryGetValue(key, out XElement? element)) return element;
        if (!File.Exists(PathOf(key)))
            throw asker == null ? new TemplateException(key + ".xml", 0, "no such template") : Fault(asker, $"no template {key}");
        return _elements[key] = Located(() => XDocument.Load(PathOf(key), LoadOptions.SetLineInfo), key);
    }

    /// <summary>Notes at each element where it was written, so that a fault can say so.</summary>
    private static XElement Located(Func<XDocument> read, string key)
    {
        XElement root;
        try { root = read().Root!; }
        catch (XmlException e) { throw new TemplateException(key + ".xml", e.LineNumber, e.Message); }
        foreach (XElement it in root.DescendantsAndSelf()) it.AddAnnotation(new Place(key + ".xml", ((IXmlLineInfo)it).LineNumber));
        return root;
    }

    private sealed record Place(string File, int Line);

    private static TemplateException Fault(XElement at, string message) =>
        at.Annotation<Place>() is { } place ? new TemplateException(place.File, place.Line, message) : new TemplateException("?", 0, message);

    // ---- Building on other templates: everything here works on the written elements.

    private static XElement Expand(XElement written, string key, int depth = 0)
    {
        if (depth > 20) throw Fault(written, "templates build on each other in a circle");
        string? parent = (string?)written.Attribute("base") ?? (IsKnown(written.Name.LocalName) ? null : $"{Widgets}/{written.Name.LocalName}");
        if (parent == null)
        {
            var plain = Copy(written);
            foreach (XElement child in written.Elements()) plain.Add(Expand(child, key, depth + 1));
            return plain;
        }
        if (written.Attribute("base") == null && !File.Exists(PathOf(parent)))
            throw Fault(written, $"no component and no widget is called {written.Name.LocalName}");

        var arguments = written.Attributes().Where(a => a.Name != "base" && a.Name != "slot").ToDictionary(a => a.Name.LocalName, a => a.Value);
        XElement made = Expand(Fill(Load(parent, written), arguments, out HashSet<string> used), parent, depth + 1);
        foreach ((string name, string value) in arguments)
            if (!used.Contains(name)) made.SetAttributeValue(name, value);

        XElement slot = made.DescendantsAndSelf().FirstOrDefault(e => e.Attribute("slot") != null) ?? made;
        foreach (XElement child in written.Elements())
        {
            if (child.Name.LocalName == "Set")
            {
                string name = (string?)child.Attribute("name") ?? throw Fault(child, "Set needs the name of a part");
                XElement part = made.Descendants().FirstOrDefault(e => (string?)e.Attribute("name") == name) ?? throw Fault(child, $"{parent} has no part {name}");
                foreach (XAttribute attribute in child.Attributes()) part.SetAttributeValue(attribute.Name, attribute.Value);
                foreach (XElement more in child.Elements()) part.Add(Expand(more, key, depth + 1));
            }
            else
            {
                slot.Add(Expand(child, key, depth + 1));
            }
        }
        // A widget's slot is filled here and closed to those further out, unless they are let in by a slot of this file.
        bool opens = written.Attribute("slot") != null, inner = written.Descendants().Any(e => e.Attribute("slot") != null);
        slot.SetAttributeValue("slot", opens || written.Attribute("base") != null && !inner ? "true" : null);
        // The outermost element says where errors and names come from.
        made.RemoveAnnotations<Place>();
        if (written.Annotation<Place>() is { } place) made.AddAnnotation(place);
        return made;
    }

    private static XElement Copy(XElement it)
    {
        var copy = new XElement(it.Name, it.Attributes());
        if (it.Annotation<Place>() is { } place) copy.AddAnnotation(place);
        return copy;
    }

    /// <summary>Puts arguments in the place of {name} and {name|otherwise}; a setting that is left empty is left out.</summary>
    private static XElement Fill(XElement it, Dictionary<string, string> arguments, out HashSet<string> used)
    {
        var taken = new HashSet<string>();
        XElement Walk(XElement from)
        {
            var copy = new XElement(from.Name);
            if (from.Annotation<Place>() is { } place) copy.AddAnnotation(place);
            foreach (XAttribute attribute in from.Attributes())
            {
                bool open = false;
                string value = Parameter().Replace(attribute.Value, match =>
                {
                    string name = match.Groups["name"].Value;
                    taken.Add(name);
                    if (arguments.TryGetValue(name, out string? given)) return given;
                    open |= !match.Groups["otherwise"].Success;
                    return match.Groups["otherwise"].Value;
                });
                if (!open) copy.SetAttributeValue(attribute.Name, value);
            }
            foreach (XElement child in from.Elements())
            {
                XElement part = Walk(child);
                if (child.Attribute("if") != null && (string?)part.Attribute("if") is null or "" or "false") continue;
                part.SetAttributeValue("if", null);
                copy.Add(part);
            }
            return copy;
        }
        XElement filled = Walk(it);
        used = taken;
        return filled;
    }

    [GeneratedRegex(@"\{(?<name>\w+)(\|(?<otherwise>[^}]*))?\}")]
    private static partial Regex Parameter();

    // ---- From elements to objects.

    /// <summary>Elements that stand for a place without a component, or for a class with a plainer name.</summary>
    private static readonly Dictionary<string, string?> _names = new()
    {
        ["View"] = null, ["Panel"] = null, ["Object"] = null, ["Scene"] = null, ["Unit"] = null, ["Effect"] = null, ["Bullet"] = null,
        ["Row"] = nameof(RowLayout), ["Column"] = nameof(ColumnLayout), ["Grid"] = nameof(GridLayout), ["Sprite"] = nameof(SpriteRenderer),
    };
    private static readonly HashSet<string> _worldNames = ["Object", "Scene", "Unit", "Effect", "Bullet"];

    private static bool IsKnown(string element) => element == "Set" || _names.ContainsKey(element) || NodeTypes.FindComponent(element) != null;

    private static TemplateNode Compile(XElement it, string key, string? parentName, bool inWorld = false)
    {
        string element = it.Name.LocalName;
        Type? main = _names.TryGetValue(element, out string? mapped) ? mapped == null ? null : NodeTypes.FindComponent(mapped) : NodeTypes.FindComponent(element);
        // What serves views and the world alike, such as particles, belongs where its parent is.
        bool isWorld = _worldNames.Contains(element) || main != null && (main.IsSubclassOf(typeof(WorldRenderer)) || main == typeof(Camera))
            || inWorld && main != null && main != typeof(Canvas) && !main.IsSubclassOf(typeof(Graphic)) && !main.IsSubclassOf(typeof(LayoutGroup));

        var settings = new Dictionary<string, string>();
        if ((string?)it.Attribute("style") is { } style)
            foreach (string name in style.Split(' ', StringSplitOptions.RemoveEmptyEntries))
                foreach (XAttribute attribute in FindStyle(name, it).Attributes()) settings[attribute.Name.LocalName] = attribute.Value;
        foreach (XAttribute attribute in it.Attributes()) settings[attribute.Name.LocalName] = attribute.Value;
        settings.Remove("style");
        settings.Remove("slot");

        string? Take(string name) => settings.Remove(name, out string? value) ? value : null;
        T Read<T>(string name, T otherwise)
        {
            if (Take(name) is not { } text) return otherwise;
            try { return (T)NodeTypes.Parse(text, typeof(T)); }
            catch (Exception e) when (e is FormatException or ArgumentException or IndexOutOfRangeException) { throw Fault(it, $"{name}=\"{text}\" is no {typeof(T).Name}"); }
        }

        string at = Take("at") ?? "center";
        if (!RectPlace.TryFind(at, out RectPlace place)) throw Fault(it, $"at=\"{at}\" is no place");
        var components = new List<(Type, List<(string, object?)>)>();
        if (main != null) components.Add((main, []));
        foreach (string name in (Take("with") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries)) Add(name);
        if (Take("fit") is { } fit)
        {
            List<(string, object?)> fitter = Add(nameof(SizeFitter));
            if (fit is "both" or "width") fitter.Add((nameof(SizeFitter.Horizontal), true));
            if (fit is "both" or "height") fitter.Add((nameof(SizeFitter.Vertical), true));
        }
        if (Take("grow") is { } grow) Add(nameof(LayoutItem)).Add((nameof(LayoutItem.Grow), NodeTypes.Parse(grow, typeof(float))));
        if (Take("clip") == "true") Add(nameof(ClipMask));
        if (Take("hit") is { } hit)
        {
            if (main == null) Add(nameof(HitArea));
            else settings["RaycastTarget"] = hit;
        }

        List<(string, object?)> Add(string component)
        {
            Type type = NodeTypes.FindComponent(component) ?? throw Fault(it, $"no component is called {component}");
            foreach (var known in components)
                if (known.Item1 == type) return known.Item2;
            components.Add((type, []));
            return components[^1].Item2;
        }

        Vector2 offset = new(Read("x", 0f), Read("y", 0f));
        var node = new TemplateNode
        {
            Name = Take("name") ?? element,
            IsRect = !isWorld,
            File = it.Annotation<Place>()?.File ?? key,
            Line = it.Annotation<Place>()?.Line ?? 0,
            Tag = Take("tag") ?? "",
            Active = Read("active", true),
            Scale = Read("scale", Vector2.One) is var s ? new Vector3(s, 1) : default,
            Rotation = Read("rotation", 0f),
            Position = new Vector3(offset, Read("z", 0f)),
            Place = place with
            {
                Offset = offset,
                Size = new Vector2(Read("w", 100f), Read("h", 100f)),
                Margin = Read("margin", default(Insets)),
                Pivot = Read("pivot", place.Pivot),
            },
        };

        foreach ((string name, string text) in settings)
        {
            int dot = name.IndexOf('.');
            List<(string, object?)>? target = dot < 0 ? null : Add(name[..dot]);
            string setting = name[(dot + 1)..];
            Type? owner = dot < 0 ? components.Select(c => c.Item1).FirstOrDefault(c => NodeTypes.SettingType(c, setting) != null) : NodeTypes.FindComponent(name[..dot]);
            if (owner == null || NodeTypes.SettingType(owner, setting) is not { } type)
            {
                // So a widget's setting is withdrawn where another component takes the place of the one that had it.
                if (text.Length == 0) continue;
                // The root's other settings are for whoever uses the template: the layer of a view, the speed of an effect.
                if (parentName == null && dot < 0)
                {
                    node.Extra[setting] = text;
                    continue;
                }
                throw Fault(it, $"{element} has no setting {name}");
            }
            target ??= components.First(c => c.Item1 == owner).Item2;
            try { target.Add((setting, NodeTypes.Parse(text, type))); }
            catch (Exception e) when (e is FormatException or ArgumentException or IndexOutOfRangeException) { throw Fault(it, $"{name}=\"{text}\" is no {type.Name}"); }
        }

        node.Components.AddRange(components);
        foreach (XElement child in it.Elements()) node.Children.Add(Compile(child, key, node.Name, isWorld));
        return node;
    }

    private static XElement FindStyle(string name, XElement asker)
    {
        if (_styles == null)
        {
            string path = Path.Combine(Folder, "styles.xml");
            _styles = File.Exists(path) ? XDocument.Load(path).Root!.Elements().ToDictionary(e => e.Name.LocalName) : [];
        }
        return _styles.TryGetValue(name, out XElement? style) ? style : throw Fault(asker, $"no style is called {name}");
    }
}
