using System.Numerics;

namespace Kestrune.Engine;

/// <summary>A tree of objects that was written down once and can be made any number of times.</summary>
public sealed class Template(string key, TemplateNode root)
{
    public string Key { get; } = key;
    public TemplateNode Root { get; } = root;

    /// <summary>All components exist and have their settings before the first of them wakes.</summary>
    public GameObject Instantiate(Transform? parent = null)
    {
        bool outermost = GameObject.BeginBuild();
        try
        {
            GameObject made = Root.Make(parent);
            made.Source = this;
            return made;
        }
        finally
        {
            if (outermost) GameObject.EndBuild();
        }
    }
}

/// <summary>One line of a template: an object with its place, its components and what is below.</summary>
public sealed class TemplateNode
{
    public required string Name { get; init; }
    public required bool IsRect { get; init; }
    public required string File { get; init; }
    public required int Line { get; init; }
    public string Tag { get; init; } = "";
    public bool Active { get; init; } = true;
    public RectPlace Place { get; init; } = new();
    public Vector3 Position { get; init; }
    public Vector3 Scale { get; init; } = Vector3.One;
    public float Rotation { get; init; }
    public List<(Type Component, List<(string Name, object? Value)> Settings)> Components { get; } = [];
    public List<TemplateNode> Children { get; } = [];

    /// <summary>Settings of a root that belong to no component.</summary>
    public Dictionary<string, string> Extra { get; } = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The components with their settings looked up, once for all instances.</summary>
    private Recipe[] Recipes => field ??= [.. Components.Select(it => new Recipe(it.Component,
        [.. it.Settings.Select(setting => (NodeTypes.Setter(it.Component, setting.Name)!, setting.Value))]))];

    private sealed record Recipe(Type Component, (Action<object, object?> Set, object? Value)[] Settings);

    internal GameObject Make(Transform? parent)
    {
        GameObject it = IsRect ? GameObject.NewRect(Name, parent) : new GameObject(Name, parent);
        it.Node = this;
        it.Tag = Tag;
        if (IsRect) Place.Apply(it.Rect);
        else it.Transform.LocalPosition = Position;
        it.Transform.LocalScale = Scale;
        it.Transform.LocalRotation = Rotation;
        foreach (Recipe recipe in Recipes)
        {
            Component component = it.AddComponent(recipe.Component);
            foreach ((Action<object, object?> set, object? value) in recipe.Settings) set(component, value);
        }
        foreach (TemplateNode child in Children) child.Make(it.Transform);
        if (!Active) it.SetActive(false);
        return it;
    }
}

/// <summary>Where a rectangle lies in its parent: a corner, an edge, the middle, or stretched along an edge or all over.</summary>
public readonly record struct RectPlace(Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Pivot, Vector2 Offset, Vector2 Size, Insets Margin)
{
    private static readonly Dictionary<string, (Vector2 Min, Vector2 Max, Vector2 Pivot)> _places = new()
    {
        ["center"] = Point(0.5f, 0.5f), ["top"] = Point(0.5f, 1), ["bottom"] = Point(0.5f, 0), ["left"] = Point(0, 0.5f), ["right"] = Point(1, 0.5f),
        ["topleft"] = Point(0, 1), ["topright"] = Point(1, 1), ["bottomleft"] = Point(0, 0), ["bottomright"] = Point(1, 0),
        ["fill"] = (Vector2.Zero, Vector2.One, new(0.5f)),
        ["topfill"] = (new(0, 1), Vector2.One, new(0.5f, 1)), ["bottomfill"] = (Vector2.Zero, new(1, 0), new(0.5f, 0)),
        ["midfill"] = (new(0, 0.5f), new(1, 0.5f), new(0.5f)),
        ["leftfill"] = (Vector2.Zero, new(0, 1), new(0, 0.5f)), ["rightfill"] = (new(1, 0), Vector2.One, new(1, 0.5f)),
    };

    public RectPlace() : this(new(0.5f), new(0.5f), new(0.5f), default, new(100), default) { }

    private static (Vector2, Vector2, Vector2) Point(float x, float y) => (new(x, y), new(x, y), new(x, y));

    public static bool TryFind(string name, out RectPlace place)
    {
        bool found = _places.TryGetValue(name, out var at);
        place = new RectPlace(at.Min, at.Max, at.Pivot, default, new Vector2(100), default);
        return found;
    }

    /// <summary>Offsets are measured from the edge or corner that the place names, whatever the pivot.</summary>
    public void Apply(RectTransform rect)
    {
        bool wide = AnchorMin.X != AnchorMax.X, tall = AnchorMin.Y != AnchorMax.Y;
        rect.AnchorMin = AnchorMin;
        rect.AnchorMax = AnchorMax;
        rect.Pivot = Pivot;
        rect.SizeDelta = new Vector2(wide ? -Margin.Left - Margin.Right : Size.X, tall ? -Margin.Top - Margin.Bottom : Size.Y);
        Vector2 edge = new(AnchorMin.X == AnchorMax.X ? AnchorMin.X : 0.5f, AnchorMin.Y == AnchorMax.Y ? AnchorMin.Y : 0.5f);
        rect.AnchoredPosition = Offset + new Vector2(
            wide ? Margin.Left * (1 - Pivot.X) - Margin.Right * Pivot.X : (Pivot.X - edge.X) * Size.X,
            tall ? Margin.Bottom * (1 - Pivot.Y) - Margin.Top * Pivot.Y : (Pivot.Y - edge.Y) * Size.Y);
    }
}
