namespace Kestrune.GameEvent;

/// <summary>
/// Calls listeners by key. All listeners of a key take the same parameters; a trigger walks the list as it was when it
/// began, and a listener that fails is logged without keeping the others from running.
/// </summary>
public sealed class EventController
{
    // Arrays are replaced, never changed: a running trigger keeps its own without copying.
    private readonly Dictionary<int, Delegate[]> _router = [];

    public void AddEventListener(int eventType, Action listener) => Add(eventType, listener);
    public void AddEventListener<T>(int eventType, Action<T> listener) => Add(eventType, listener);
    public void AddEventListener<T1, T2>(int eventType, Action<T1, T2> listener) => Add(eventType, listener);
    public void AddEventListener<T1, T2, T3>(int eventType, Action<T1, T2, T3> listener) => Add(eventType, listener);
    public void AddEventListener<T1, T2, T3, T4>(int eventType, Action<T1, T2, T3, T4> listener) => Add(eventType, listener);

    /// <summary>Of a listener that was added twice, the later one goes.</summary>
    public void RemoveEventListener(int eventType, Delegate listener)
    {
        if (!OnListenerRemoving(eventType, listener)) return;

        Delegate[] listeners = _router[eventType];
        int at = Array.LastIndexOf(listeners, listener);
        if (at >= 0) _router[eventType] = [.. listeners[..at], .. listeners[(at + 1)..]];
        OnListenerRemoved(eventType);
    }

    /// <summary>Drops every listener of the key, whoever added it.</summary>
    public void RemoveEventListener(int eventType) => _router.Remove(eventType);

    public void Clear() => _router.Clear();

    internal bool Hears(int eventType) => _router.ContainsKey(eventType);

    /// <summary>Listeners of all keys; one that grows with every window is a listener that nobody removes.</summary>
    internal int ListenerCount => _router.Values.Sum(listeners => listeners.Length);

    // Delegates are contravariant in objects and exact in values, which is the rule wanted here: a listener for the
    // base of all views hears every view, one for long does not hear an int.

    public void TriggerEvent(int eventType)
    {
        foreach (Delegate listener in ListenersOf(eventType))
        {
            if (listener is not Action call) { LogMismatch(eventType); continue; }
            try { call(); } catch (Exception e) { LogUtil.Error(e); }
        }
    }

    public void TriggerEvent<T>(int eventType, T argument)
    {
        foreach (Delegate listener in ListenersOf(eventType))
        {
            if (listener is not Action<T> call) { LogMismatch(eventType); continue; }
            try { call(argument); } catch (Exception e) { LogUtil.Error(e); }
        }
    }

    public void TriggerEvent<T1, T2>(int eventType, T1 first, T2 second)
    {
        foreach (Delegate listener in ListenersOf(eventType))
        {
            if (listener is not Action<T1, T2> call) { LogMismatch(eventType); continue; }
            try { call(first, second); } catch (Exception e) { LogUtil.Error(e); }
        }
    }

    public void TriggerEvent<T1, T2, T3>(int eventType, T1 first, T2 second, T3 third)
    {
        foreach (Delegate listener in ListenersOf(eventType))
        {
            if (listener is not Action<T1, T2, T3> call) { LogMismatch(eventType); continue; }
            try { call(first, second, third); } catch (Exception e) { LogUtil.Error(e); }
        }
    }

    public void TriggerEvent<T1, T2, T3, T4>(int eventType, T1 first, T2 second, T3 third, T4 fourth)
    {
        foreach (Delegate listener in ListenersOf(eventType))
        {
            if (listener is not Action<T1, T2, T3, T4> call) { LogMismatch(eventType); continue; }
            try { call(first, second, third, fourth); } catch (Exception e) { LogUtil.Error(e); }
        }
    }

    internal void Add(int eventType, Delegate listener)
    {
        OnListenerAdding(eventType, listener);
        _router[eventType] = [.. _router[eventType], listener];
    }

    private void OnListenerAdding(int eventType, Delegate listener)
    {
        // A lambda whose last word is an assignment returns its value, and no trigger would ever fit it.
        if (listener.Method.ReturnType != typeof(void))
            throw new ArgumentException($"The listener of event {eventType} returns something");

        if (!_router.TryAdd(eventType, [])) CheckParameters(eventType, listener);
    }

    private bool OnListenerRemoving(int eventType, Delegate listener)
    {
        if (!_router.ContainsKey(eventType)) return false;
        CheckParameters(eventType, listener);
        return true;
    }

    private void OnListenerRemoved(int eventType)
    {
        if (_router[eventType].Length == 0) _router.Remove(eventType);
    }

    private ReadOnlySpan<Delegate> ListenersOf(int eventType) => _router.GetValueOrDefault(eventType);

    private void CheckParameters(int eventType, Delegate listener)
    {
        Type heard = _router[eventType][0].GetType();
        if (heard != listener.GetType())
            throw new ArgumentException($"Event {eventType} is heard by {heard}, not by {listener.GetType()}");
    }

    private static void LogMismatch(int eventType) =>
        LogUtil.Error($"TriggerEvent {eventType} error: types of parameters are not match.");
}
