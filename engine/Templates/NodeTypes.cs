using System.Globalization;
using System.Numerics;
using System.Reflection;

namespace Kestrune.Engine;

/// <summary>What a template may name: component classes, their settings, and how text becomes a value.</summary>
public static class NodeTypes
{
    private static readonly Dictionary<string, Type> _components = [];
    private static readonly Dictionary<(Type, string), Action<object, object?>> _setters = [];
    private static readonly Dictionary<(Type, string), Type> _valueTypes = [];

    static NodeTypes() => AddAssembly(typeof(NodeTypes).Assembly);

    /// <summary>Makes every component class of an assembly known by its name, which no other may have.</summary>
    public static void AddAssembly(Assembly assembly)
    {
        foreach (Type type in assembly.GetTypes())
            if (type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && !type.IsGenericTypeDefinition && !type.IsAssignableTo(typeof(Transform)))
                Add(type.GetCustomAttribute<TemplateNameAttribute>()?.Name ?? type.Name, type);
    }

    public static void Add(string name, Type component)
    {
        if (!_components.TryAdd(name, component) && _components[name] != component)
            throw new InvalidOperationException($"two components are called {name}: {_components[name].FullName} and {component.FullName}");
    }

    public static Type? FindComponent(string name) => _components.GetValueOrDefault(name);

    /// <summary>The type of a setting, or none when the class has no such setting.</summary>
    public static Type? SettingType(Type component, string name)
    {
        if (_valueTypes.TryGetValue((component, name), out Type? known)) return known;
        foreach (MemberInfo member in component.GetMembers(BindingFlags.Public | BindingFlags.Instance | BindingFlags.FlattenHierarchy))
        {
            string own = member.GetCustomAttribute<TemplateNameAttribute>()?.Name ?? member.Name;
            if (!own.Equals(name, StringComparison.OrdinalIgnoreCase)) continue;
            switch (member)
            {
                case PropertyInfo { CanWrite: true } property when property.SetMethod!.IsPublic && CanParse(property.PropertyType):
                    _setters[(component, name)] = property.SetValue;
                    return _valueTypes[(component, name)] = property.PropertyType;
                case FieldInfo { IsInitOnly: false } field when CanParse(field.FieldType):
                    _setters[(component, name)] = field.SetValue;
                    return _valueTypes[(component, name)] = field.FieldType;
            }
        }
        return null;
    }

    public static void Set(object component, string name, object? value)
    {
        if (SettingType(component.GetType(), name) != null) _setters[(component.GetType(), name)](component, value);
    }

    private static bool CanParse(Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        return type.IsEnum || type == typeof(string) || type == typeof(int) || type == typeof(float) || type == typeof(bool)
            || type == typeof(Color) || type == typeof(Look) || type == typeof(Vector2) || type == typeof(Vector3) || type == typeof(Insets);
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
        if (type.IsEnum) return Enum.Parse(type, text, ignoreCase: true);

        float[] n = text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(Number).ToArray();
        if (type == typeof(Vector2)) return n.Length == 1 ? new Vector2(n[0]) : new Vector2(n[0], n[1]);
        if (type == typeof(Vector3)) return new Vector3(n[0], n[1], n.Length > 2 ? n[2] : 0);
        if (type == typeof(Insets))
            return n.Length switch { 1 => new Insets(n[0], n[0], n[0], n[0]), 2 => new Insets(n[0], n[1], n[0], n[1]), _ => new Insets(n[0], n[1], n[2], n[3]) };
        throw new FormatException($"no template can write a {type.Name}");
    }

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
