namespace Kestrune.Engine;

/// <summary>What the name of a plain element stands for: a component, or a bare place in a view or in the world.</summary>
internal static class ElementNames
{
    private static readonly HashSet<string> _viewPlaces = ["View", "Panel"];
    private static readonly HashSet<string> _worldPlaces = ["Object", "Scene", "Unit", "Effect", "Bullet"];
    private static readonly Dictionary<string, Type> _shortNames = new()
    {
        ["Row"] = typeof(RowLayout), ["Column"] = typeof(ColumnLayout), ["Grid"] = typeof(GridLayout), ["Sprite"] = typeof(SpriteRenderer),
    };

    public static bool IsKnown(string name) => IsPlace(name) || ComponentOf(name) != null;

    public static Type? ComponentOf(string name) =>
        IsPlace(name) ? null : _shortNames.GetValueOrDefault(name) ?? NodeTypes.FindComponent(name);

    /// <summary>What serves views and the world alike, such as particles, belongs where its parent is.</summary>
    public static bool IsInWorld(string name, bool parentInWorld)
    {
        if (ComponentOf(name) is not { } type) return _worldPlaces.Contains(name);
        bool needsWorld = type == typeof(Camera) || type.IsSubclassOf(typeof(WorldRenderer));
        bool needsView = type == typeof(Canvas) || type.IsSubclassOf(typeof(Graphic)) || type.IsSubclassOf(typeof(LayoutGroup));
        return needsWorld || parentInWorld && !needsView;
    }

    private static bool IsPlace(string name) => _viewPlaces.Contains(name) || _worldPlaces.Contains(name);
}
