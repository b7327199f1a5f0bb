using System.Reflection;

namespace Kestrune.Engine;

/// <summary>Which per-frame callbacks a component class overrides, so that nobody is called for nothing.</summary>
[Flags]
internal enum Callbacks : byte
{
    None = 0,
    Known = 1,
    Update = 2,
    FixedUpdate = 4,
    LateUpdate = 8,
}

/// <summary>Knows which callbacks a class of components overrides, so that the loop calls no empty ones.</summary>
internal static class CallbackTable
{
    private static readonly Dictionary<Type, Callbacks> _byType = [];

    public static Callbacks Of(Type type)
    {
        if (_byType.TryGetValue(type, out Callbacks callbacks)) return callbacks;
        callbacks = Callbacks.Known
            | Overrides(type, nameof(Component.Update), Callbacks.Update)
            | Overrides(type, nameof(Component.FixedUpdate), Callbacks.FixedUpdate)
            | Overrides(type, nameof(Component.LateUpdate), Callbacks.LateUpdate);
        return _byType[type] = callbacks;
    }

    private static Callbacks Overrides(Type type, string method, Callbacks flag) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, [])!
            .DeclaringType == typeof(Component) ? Callbacks.None : flag;
}
