using System.Numerics;
using System.Xml.Linq;
using SettingList = System.Collections.Generic.List<(string Name, object? Value)>;

namespace Kestrune.Engine;

/// <summary>Makes a node of one plain element. The settings that every node has are taken first; the rest go to its components.</summary>
internal sealed class NodeCompiler
{
    private readonly XElement _element;
    private readonly Dictionary<string, string> _settings = [];
    private readonly List<(Type Type, SettingList Settings)> _components = [];

    private NodeCompiler(XElement element) => _element = element;

    private string ElementName => _element.Name.LocalName;

    public static TemplateNode Compile(XElement element, string key, TemplateNode? parent = null)
    {
        TemplateNode node = new NodeCompiler(element).MakeNode(key, parent);
        foreach (XElement child in element.Elements()) node.Children.Add(Compile(child, key, node));
        return node;
    }

    private TemplateNode MakeNode(string key, TemplateNode? parent)
    {
        GatherSettings();
        AddComponents();
        RectPlace place = TakePlace();
        Origin origin = Origin.Of(_element) ?? new Origin(key, 0);
        var node = new TemplateNode
        {
            Name = Take("name") ?? ElementName,
            IsRect = !ElementNames.IsInWorld(ElementName, parentInWorld: parent is { IsRect: false }),
            File = origin.File,
            Line = origin.Line,
            Tag = Take("tag") ?? "",
            Active = Take("active", true),
            Scale = new Vector3(Take("scale", Vector2.One), 1),
            Rotation = Take("rotation", 0f),
            Position = new Vector3(place.Offset, Take("z", 0f)),
            Place = place,
        };
        foreach ((string name, string text) in _settings)
        {
            // An empty value withdraws a widget's setting where another component takes the place of the one that had it.
            if (GiveToComponent(name, text) || text.Length == 0) continue;
            if (parent != null || name.Contains('.')) throw Fault($"{ElementName} has no setting {name}");
            // The root's other settings are for whoever uses the template: the layer of a view, the speed of an effect.
            node.Extra[name] = text;
        }
        node.Components.AddRange(_components);
        return node;
    }

    /// <summary>The element's own settings win over those of its styles, a later style over an earlier one.</summary>
    private void GatherSettings()
    {
        IEnumerable<XElement> styles = Words((string?)_element.Attribute("style"))
            .Select(name => TemplateFiles.FindStyle(name) ?? throw Fault($"no style is called {name}"));
        foreach (XAttribute attribute in styles.Append(_element).Attributes()) _settings[attribute.Name.LocalName] = attribute.Value;
        _settings.Remove("style");
        _settings.Remove("slot");
    }

    /// <summary>The element's own component, those it names <c>with</c> it, and those that a short setting stands for.</summary>
    private void AddComponents()
    {
        Type? main = ElementNames.ComponentOf(ElementName);
        if (main != null) Include(main);
        foreach (string name in Words(Take("with"))) Include(Named(name));
        if (Take("fit") is { } fit)
        {
            SettingList fitter = Include(typeof(SizeFitter));
            if (fit is "both" or "width") fitter.Add((nameof(SizeFitter.Horizontal), true));
            if (fit is "both" or "height") fitter.Add((nameof(SizeFitter.Vertical), true));
        }
        if (Take("grow") is { } grow) Include(typeof(LayoutItem)).Add((nameof(LayoutItem.Grow), Parse("grow", grow, typeof(float))));
        if (Take("clip") == "true") Include(typeof(ClipMask));
        if (Take("hit") is not { } hit) return;
        if (main == null) Include(typeof(HitArea));
        else _settings[nameof(Graphic.RaycastTarget)] = hit;
    }

    private RectPlace TakePlace()
    {
        string at = Take("at") ?? "center";
        if (!RectPlace.TryFind(at, out RectPlace place)) throw Fault($"at=\"{at}\" is no place");
        return place with
        {
            Offset = new Vector2(Take("x", 0f), Take("y", 0f)),
            Size = new Vector2(Take("w", place.Size.X), Take("h", place.Size.Y)),
            Margin = Take("margin", place.Margin),
            Pivot = Take("pivot", place.Pivot),
        };
    }

    /// <summary>"Owner.setting" names its component and adds it; a bare setting goes to the first component that has it.</summary>
    private bool GiveToComponent(string name, string text)
    {
        int dot = name.IndexOf('.');
        string setting = name[(dot + 1)..];
        Type? owner = dot >= 0 ? Named(name[..dot]) : _components.Find(it => NodeTypes.SettingType(it.Type, setting) != null).Type;
        if (owner == null) return false;
        SettingList settings = Include(owner);
        if (NodeTypes.SettingType(owner, setting) is not { } type) return false;
        settings.Add((setting, Parse(name, text, type)));
        return true;
    }

    /// <summary>The settings of a component, which the node has from now on.</summary>
    private SettingList Include(Type component)
    {
        foreach ((Type type, SettingList settings) in _components)
            if (type == component) return settings;
        _components.Add((component, []));
        return _components[^1].Settings;
    }

    private Type Named(string component) => NodeTypes.FindComponent(component) ?? throw Fault($"no component is called {component}");

    private string? Take(string name) => _settings.Remove(name, out string? text) ? text : null;

    private T Take<T>(string name, T otherwise) => Take(name) is { } text ? (T)Parse(name, text, typeof(T)) : otherwise;

    private object Parse(string name, string text, Type type)
    {
        try { return NodeTypes.Parse(text, type); }
        catch (Exception e) when (e is FormatException or ArgumentException or IndexOutOfRangeException)
        {
            throw Fault($"{name}=\"{text}\" is no {type.Name}");
        }
    }

    private TemplateException Fault(string message) => Origin.Fault(_element, message);

    private static string[] Words(string? text) => text?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];
}
