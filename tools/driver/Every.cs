namespace Kestrune.Driver;

/// <summary>Finds classes by what they derive from, so that a feature adds a file and edits no list.</summary>
public static class Every
{
    /// <summary>The classes beside <typeparamref name="T"/> that derive from it and can be made, by name.</summary>
    public static IEnumerable<Type> Kind<T>() => typeof(T).Assembly.GetTypes()
        .Where(type => type.IsAssignableTo(typeof(T)) && !type.IsAbstract)
        .OrderBy(type => type.Name, StringComparer.Ordinal);

    /// <summary>A new one of each.</summary>
    public static List<T> One<T>() => [.. Kind<T>().Select(type => (T)Activator.CreateInstance(type)!)];
}
