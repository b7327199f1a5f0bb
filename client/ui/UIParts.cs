using System.Reflection;

namespace Kestrune.Client;

/// <summary>
/// The parts of a template that code touches: each public field is filled with the part of the same name below. A field
/// that says <c>?</c> may be missing; an array takes every part of its name, in the order of the template. Views have one
/// (<see cref="BaseUIBinding"/>); rows and cells of lists have theirs, and so has the battle's scene.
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
            bool isArray = field.FieldType.IsArray;
            // The usual case, without lists: a window may make a hundred cells in one frame.
            if (!isArray && Transform.Find(field.Name) is { } only && Take(field.FieldType, only.GameObject) is { } fitting)
            {
                field.SetValue(this, fitting);
                continue;
            }

            Type wanted = isArray ? field.FieldType.GetElementType()! : field.FieldType;
            List<GameObject> parts = isArray ? AllOf(field.Name, Transform, []) : FirstOf(field.Name);
            if (parts.Count == 0 && !optional) missing.Add($"{Place(GameObject)}no part is called {field.Name}");

            object[] found = [.. parts.Select(part => Take(wanted, part)).OfType<object>()];
            if (found.Length < parts.Count)
                missing.Add($"{Place(parts.First(part => Take(wanted, part) == null))}{field.Name} is no {wanted.Name}");
            else if (isArray)
                field.SetValue(this, ToArray(wanted, found));
        }
        return missing;
    }

    private static object? Take(Type wanted, GameObject part) =>
        wanted == typeof(GameObject) ? part
        : typeof(Transform).IsAssignableFrom(wanted) ? wanted.IsInstanceOfType(part.Transform) ? part.Transform : null
        : part.GetComponent(wanted);

    private List<GameObject> FirstOf(string name) => Transform.Find(name) is { } part ? [part.GameObject] : [];

    private static List<GameObject> AllOf(string name, Transform below, List<GameObject> found)
    {
        foreach (Transform child in below.Children)
        {
            if (child.GameObject.Name == name) found.Add(child.GameObject);
            AllOf(name, child, found);
        }
        return found;
    }

    private static Array ToArray(Type type, object[] items)
    {
        var array = Array.CreateInstance(type, items.Length);
        items.CopyTo(array, 0);
        return array;
    }

    private static string Place(GameObject it) => it.Node == null ? "" : $"{it.Node.File}:{it.Node.Line}  ";

    private static (FieldInfo, bool)[] FieldsOf(Type type)
    {
        if (_fields.TryGetValue(type, out var known)) return known;
        var nullability = new NullabilityInfoContext();
        return _fields[type] = type.GetFields(BindingFlags.Public | BindingFlags.Instance)
            .Where(f => (f.FieldType.GetElementType() ?? f.FieldType).IsSubclassOf(typeof(EngineObject)))
            .Select(f => (f, nullability.Create(f).WriteState == NullabilityState.Nullable)).ToArray();
    }
}
