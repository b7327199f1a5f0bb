using Kestrune.Pack;

namespace Kestrune.Studio;

/// <summary>What the checks look at, read once and from the sources: the built pack may be older than they are.</summary>
internal sealed class Content
{
    private static readonly string[] KeyPlaces =
        ["UIAssets/", "UICoreRes/", "CommonUI/", "Effect/", "Scenes/", "sounds/", "Bullet/", "Character/"];

    private readonly Dictionary<string, Template> _templates = [];
    private readonly GameObject _holder = GameObject.NewRect("Lint");

    public Content(PackBuilder pack)
    {
        _holder.SetActive(false);
        Pack = pack;
        ConfigMgr.ParseStep(Pack.Build(), 0, ConfigMgr.CfgList.Count);
        var files = Directory.EnumerateFiles(Templates.Folder, "*.xml", SearchOption.AllDirectories);
        foreach (string file in files.Order(StringComparer.Ordinal))
            Read(Path.ChangeExtension(Path.GetRelativePath(Templates.Folder, file), null).Replace('\\', '/'));
    }

    public static string TableFolder => Path.Combine(ContentFolder.Sources, "tables");

    /// <summary>The rows of all tables, each with its file and line.</summary>
    public PackBuilder Pack { get; }

    /// <summary>The templates that could be read, by key.</summary>
    public IReadOnlyDictionary<string, Template> AllTemplates => _templates;

    /// <summary>Why the others could not.</summary>
    public List<string> Unreadable { get; } = [];

    /// <summary>Each view whose template could be read.</summary>
    public IEnumerable<(Type View, Template Template)> ViewTemplates =>
        from view in Views.All
        let key = Views.New(view).GetResKey()
        where _templates.ContainsKey(key)
        select (view, _templates[key]);

    /// <summary>An instance in which nothing wakes up.</summary>
    public GameObject Make(Template template) => template.Instantiate(_holder.Transform);

    public static IEnumerable<TemplateNode> Nodes(TemplateNode root) => root.Children.SelectMany(Nodes).Prepend(root);

    /// <summary>The texts that a line of a template gives to settings of this name.</summary>
    public static IEnumerable<string> Settings(TemplateNode node, string name) => node.Components
        .SelectMany(component => component.Settings)
        .Where(setting => setting.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
        .Select(setting => setting.Value).OfType<string>().Where(text => text.Length > 0);

    public static string Place(TemplateNode node) => $"{node.File}:{node.Line}";

    public static string Place(Row row) =>
        $"{Path.GetRelativePath(ContentFolder.Sources, row.File)}:{row.Line}  {row.Config.GetType().Name} {row.Config.GetKey()}";

    public static bool IsKey(string text) => KeyPlaces.Any(place => text.StartsWith(place, StringComparison.Ordinal));

    public static bool Exists(string key) =>
        Assets.FindRaw(key) != null || File.Exists(Templates.PathOf(key)) || Cast.Library.Keys.Contains(key)
        || HasPicture(key);

    /// <summary>Why this can't be read, or null.</summary>
    public static string? FaultIn(Func<object?> read)
    {
        try { read(); }
        catch (InvalidDataException e) { return e.Message; }
        return null;
    }

    /// <summary>Why the picture of this key can't be put together, or null.</summary>
    public static string? FaultOfPicture(string key) => FaultIn(() => Sprites.Library.Find(key));

    /// <summary>One that can't be drawn is there; its own check tells what is wrong with it.</summary>
    public static bool HasPicture(string key) => FaultOfPicture(key) != null || Sprites.Library.Find(key) != null;

    /// <summary>Every field of every row that holds a text.</summary>
    public IEnumerable<(Row Row, string Field, string Text)> Cells() =>
        from row in Pack.Rows
        from field in row.Config.GetType().GetFields()
        where field.FieldType == typeof(string)
        let text = (string?)field.GetValue(row.Config)
        where text is { Length: > 0 }
        select (row, field.Name, text);

    private void Read(string key)
    {
        if (key == "styles") return;
        // Built on, a widget gets its default settings.
        try { _templates[key] = Templates.Parse($"<Panel base=\"{key}\" />", key); }
        catch (TemplateException e) { Unreadable.Add(e.Message); }
    }
}
