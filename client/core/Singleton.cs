namespace Kestrune.Client;

public abstract class BaseSingleton
{
    public abstract void Init();
    public abstract void Destroy();
}

/// <summary>A plain object that there is one of, made on first use from whichever thread.</summary>
public abstract class Singleton<T> : BaseSingleton where T : Singleton<T>, new()
{
    private static readonly Lock _singletonLock = new();
    private static T? _ins;

    protected Singleton() => Init();

    public static T Ins => GetIns();

    public static T GetIns()
    {
        lock (_singletonLock) return _ins ??= new T();
    }

    public static void ResetIns()
    {
        _ins?.Destroy();
        _ins = null;
    }
}
