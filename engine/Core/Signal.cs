namespace Kestrune.Engine;

/// <summary>
/// Something a widget reports. Unlike a C# event it can be handed around, so a view can subscribe and have all its
/// subscriptions ended for it. Listeners run on a copy; one that fails does not keep the others from running.
/// </summary>
public abstract class SignalBase
{
    private Delegate[] _listeners = [];

    public void AddDelegate(Delegate listener) => _listeners = [.. _listeners, listener];

    public void RemoveDelegate(Delegate listener)
    {
        int at = Array.LastIndexOf(_listeners, listener);
        if (at >= 0) _listeners = [.. _listeners[..at], .. _listeners[(at + 1)..]];
    }

    public void RemoveAllListeners() => _listeners = [];

    private protected ReadOnlySpan<Delegate> Listeners => _listeners;
}

public sealed class Signal : SignalBase
{
    public void AddListener(Action listener) => AddDelegate(listener);

    /// <summary>The only listener from now on: for a row that shows another entry than before.</summary>
    public void SetListener(Action listener)
    {
        RemoveAllListeners();
        AddListener(listener);
    }

    public void Invoke()
    {
        foreach (Delegate listener in Listeners)
        {
            try { ((Action)listener)(); }
            catch (Exception e) { Log.Error(e); }
        }
    }
}

public sealed class Signal<T> : SignalBase
{
    public void AddListener(Action<T> listener) => AddDelegate(listener);

    /// <summary>The only listener from now on: for a row that shows another entry than before.</summary>
    public void SetListener(Action<T> listener)
    {
        RemoveAllListeners();
        AddListener(listener);
    }

    public void Invoke(T value)
    {
        foreach (Delegate listener in Listeners)
        {
            try { ((Action<T>)listener)(value); }
            catch (Exception e) { Log.Error(e); }
        }
    }
}

public sealed class Signal<T1, T2> : SignalBase
{
    public void AddListener(Action<T1, T2> listener) => AddDelegate(listener);

    /// <summary>The only listener from now on: for a row that shows another entry than before.</summary>
    public void SetListener(Action<T1, T2> listener)
    {
        RemoveAllListeners();
        AddListener(listener);
    }

    public void Invoke(T1 first, T2 second)
    {
        foreach (Delegate listener in Listeners)
        {
            try { ((Action<T1, T2>)listener)(first, second); }
            catch (Exception e) { Log.Error(e); }
        }
    }
}
