namespace Kestrune.Client;

/// <summary>
/// A component that there is one of, on an object named after its class. The name matters to outside parties that
/// address the object by it.
/// </summary>
public abstract class MonoSingleton<T> : Component where T : MonoSingleton<T>, new()
{
    private static T? _ins;

    public static T Ins
    {
        get
        {
            if (_ins.Exists()) return _ins;
            string name = typeof(T).Name;
            GameObject host = SceneTree.Find(name) ?? new GameObject(name);
            return _ins = host.AddComponent<T>();
        }
    }

    public static bool IsInited() => _ins.Exists();

    public static void DestroyIns()
    {
        if (_ins.Exists()) GameObject.Destroy(_ins.GameObject);
        _ins = null;
    }
}
