namespace Kestrune.Driver;

/// <summary>All views of the client; a new one joins by itself.</summary>
public static class Views
{
    public static IReadOnlyList<Type> All { get; } = [.. Every.Kind<UIContainer>()];

    public static Type? Named(string name) => All.FirstOrDefault(view => view.Name == name);

    /// <summary>What <see cref="UIRoot.ShowUI"/> is for this class.</summary>
    public static Func<object[], UIContainer> Shower(Type view) =>
        typeof(UIRoot).GetMethod(nameof(UIRoot.ShowUI))!.MakeGenericMethod(view).CreateDelegate<Func<object[], UIContainer>>();

    public static UIContainer New(Type view) => (UIContainer)Activator.CreateInstance(view)!;
}
