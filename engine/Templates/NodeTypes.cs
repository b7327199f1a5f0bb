using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Reflection;

namespace Kestrune.Engine;

/// <summary>What a template may name: component classes, their settings, and how text becomes a value.</summary>
public static class NodeTypes
{
    private static readonly ConcurrentDictionary<string, Type> _components = [];
    /// <summary>
    /// Filled on demand by FindSetting. A null is stored too, so a setting that a class lacks is
    /// not searched for again. Names are keyed as spelled: "grow" and "Grow" take two entries.
    /// </summary>
    private static readonly ConcurrentDictionary<(Type, string), Setting?> _settings = [];

    private sealed record Setting(Type Type, Action<object, object?> Set);

    static NodeTypes() => AddAssembly(typeof(NodeTypes).Assembly);

    /// <summary>Makes every component class of an assembly known by its name, which no other may have.</summary>
    public static void AddAssembly(Assembly assembly)
    {
        foreach (Type type in assembly.GetTypes())
            if (CanBeAdded(type)) Add(type.GetCustomAttribute<TemplateNameAttribute>()?.Name ?? type.Name, type);
    }

    /// <summary>
    /// Abstract and open generic classes can't be instantiated. Only the scan of an assembly asks
    /// this; Add takes the class it is given.
    /// </summary>
    private static bool CanBeAdded(Type type) =>
        type.IsSubclassOf(typeof(Component)) && !type.IsAssignableTo(typeof(Transform))
        && !type.IsAbstract && !type.IsGenericTypeDefinition;

    public static void Add(string name, Type component)
    {
        // Adding the same pair again does nothing; a different class under a taken name throws.
        // Case counts here, unlike in the names of settings.
        if (!_components.TryAdd(name, component) && _components[name] != component)
            throw new InvalidOperationException($"two components are called {name}: {_components[name].FullName} and {component.FullName}");
    }

    public static Type? FindComponent(string name) => _components.GetValueOrDefault(name);

    /// <summary>The type of a setting, or none when the class has no such setting.</summary>
    public static Type? SettingType(Type component, string name) => FindSetting(component, name)?.Type;

    /// <summary>What gives a component of this class a value for the setting; none when it has no such setting.</summary>
    internal static Action<object, object?>? Setter(Type component, string name) => FindSetting(component, name)?.Set;

    private static Setting? FindSetting(Type component, string name) =>
        _settings.GetOrAdd((component, name), static key => ReadSetting(key.Item1, key.Item2));

    private static Setting? ReadSetting(Type component, string name)
    {
        foreach (MemberInfo member in component.GetMembers(BindingFlags.Public | BindingFlags.Instance | BindingFlags.FlattenHierarchy))
        {
            if (member is not (PropertyInfo or FieldInfo)) continue;
            // A TemplateName replaces the member's own name, which then no longer finds it.
            string own = member.GetCustomAttribute<TemplateNameAttribute>()?.Name ?? member.Name;
            if (!own.Equals(name, StringComparison.OrdinalIgnoreCase)) continue;
            // A match that can't be publicly set or parsed doesn't end the search: the loop goes
            // on to the next member.
            switch (member)
            {
                case PropertyInfo { SetMethod.IsPublic: true } property when CanParse(property.PropertyType):
                    return new Setting(property.PropertyType, SetterOf(property));
                case FieldInfo { IsInitOnly: false } field when CanParse(field.FieldType):
                    return new Setting(field.FieldType, field.SetValue);
            }
        }
        return null;
    }

    /// <summary>Reflection would compile a stub for each property in the frame that first sets it twice.</summary>
    private static Action<object, object?> SetterOf(PropertyInfo property) => (Action<object, object?>)typeof(NodeTypes)
        .GetMethod(nameof(TypedSetter), BindingFlags.NonPublic | BindingFlags.Static)!
        .MakeGenericMethod(property.DeclaringType!, property.PropertyType)
        .Invoke(null, [property.SetMethod])!;

    /// <summary>
    /// The delegate takes the owner as its first argument, so one serves all instances of the
    /// class. A nullable TValue accepts null or the boxed plain value that Parse returns.
    /// </summary>
    private static Action<object, object?> TypedSetter<TOwner, TValue>(MethodInfo method)
    {
        var set = method.CreateDelegate<Action<TOwner, TValue>>();
        return (owner, value) => set((TOwner)owner, (TValue)value!);
    }

    /// <summary>
    /// Must stay in step with Parse: a type let in here without a branch there ends in a
    /// FormatException.
    /// </summary>
    private static bool CanParse(Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        return type.IsEnum || type == typeof(string) || type == typeof(int) || type == typeof(float) || type == typeof(bool)
            || type == typeof(Color) || type == typeof(Look) || type == typeof(Vector2) || type == typeof(Vector3) || type == typeof(Insets)
            || type == typeof(float[]) || type == typeof(Color[]);
    }

    public static object Parse(string text, Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string)) return text;
        if (type == typeof(int)) return int.Parse(text, CultureInfo.InvariantCulture);
        if (type == typeof(float)) return Number(text);
        if (type == typeof(bool)) return bool.Parse(text);
        if (type == typeof(Color)) return Color.Parse(text);
        if (type == typeof(Look)) return text switch { "grey" => Look.Greyed, "glow" => Look.Additive, _ => Look.Plain };
        if (type == typeof(Color[])) return Array.ConvertAll(text.Split(' ', StringSplitOptions.RemoveEmptyEntries), Color.Parse);
        if (type.IsEnum) return Enum.Parse(type, text, ignoreCase: true);

        float[] n = text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(Number).ToArray();
        if (type == typeof(float[])) return n;
        // "2" gives (2, 2), so a scale can be one number; "2 3" gives (2, 3).
        if (type == typeof(Vector2)) return n.Length == 1 ? new Vector2(n[0]) : new Vector2(n[0], n[1]);
        if (type == typeof(Vector3)) return new Vector3(n[0], n[1], n.Length > 2 ? n[2] : 0);
        if (type == typeof(Insets)) return InsetsOf(n);
        throw new FormatException($"no template can write a {type.Name}");
    }

    /// <summary>
    /// "4 8" becomes 4, 8, 4, 8.
    /// </summary>
    private static Insets InsetsOf(float[] numbers) => numbers switch
    {
        [float all] => new Insets(all, all, all, all),
        [float x, float y] => new Insets(x, y, x, y),
        _ => new Insets(numbers[0], numbers[1], numbers[2], numbers[3]),
    };

    /// <summary>
    /// The invariant culture reads "0.5" alike where the system's language writes a decimal comma.
    /// </summary>
    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
