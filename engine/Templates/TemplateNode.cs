/*
 * Describes a tree of objects and builds live ones from it. Make creates one object with its
 * components, then calls itself for each child with the new transform as parent, so one call on
 * the root builds the whole tree. The nodes are not used up: further calls make new objects from
 * them.
 */
using System.Numerics;

namespace Kestrune.Engine;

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
    /// <summary>
    /// Must be full before the first Make, which looks up the setters once and keeps them; a
    /// component added later would be left out.
    /// </summary>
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
        // The order of the list counts: a component gets its settings before the next is added,
        // and before any child exists.
        foreach (Recipe recipe in Recipes)
        {
            Component component = it.AddComponent(recipe.Component);
            foreach ((Action<object, object?> set, object? value) in recipe.Settings) set(component, value);
        }
        foreach (TemplateNode child in Children) child.Make(it.Transform);
        // Comes last, so the components and children are added before the object is switched off.
        if (!Active) it.SetActive(false);
        return it;
    }
}
