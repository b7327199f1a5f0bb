using System.Reflection;

namespace Kestrune.Client;

/// <summary>
/// The parts of a template that code touches: each public field is filled with the part of the same name below. A field
/// that says <c>?</c> may be missing. Views have one (<see cref="BaseUIBinding"/>); rows and cells of lists have theirs.
/// </summary>
public abstract class UIParts : Component
{
    private static readonly Dictionary<Type, (FieldInfo Field, bool Optional)[]> _fields = [];

    protected override void Awake()
    {
        foreach (string fault in Fill()) LogUtil.Error(fault);
    }

    /// <summary>Returns what was missing.</summary>
    public List<string> Fill()
    {
        var missing = new List<string>();
        foreach ((FieldInfo field, bool optional) in FieldsOf(GetType()))
        {
            GameObject? part = GameObject.Transform.Find(field.Name)?.GameObject;
            object? value = part == null ? null
                : field.FieldType == typeof(GameObject) ? part
                : typeof(Transform).IsAssignableFrom(field.FieldType) ? field.FieldType.IsInstanceOfType(part.Transform) ? part.Transform : null
                : part.GetComponent(field.FieldType);
            if (value != null) field.SetValue(this, value);
            else if (!optional || part != null)
                missing.Add(part == null ? $"{Place(GameObject)}no part is called {field.Name}" : $"{Place(part)}{field.Name} is no {field.FieldType.Name}");
        }
        return missing;
    }

    private static string Place(GameObject it) => it.Node == null ? "" : $"{it.Node.File}:{it.Node.Line}  ";

    private static (FieldInfo, bool)[] FieldsOf(Type type)
    {
        if (_fields.TryGetValue(type, out var known)) return known;
        var nullability = new NullabilityInfoContext();
        return _fields[type] = type.GetFields(BindingFlags.Public | BindingFlags.Instance)
            .Where(f => f.FieldType.IsSubclassOf(typeof(EngineObject)))
            .Select(f => (f, nullability.Create(f).WriteState == NullabilityState.Nullable)).ToArray();
    }
}
