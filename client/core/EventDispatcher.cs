/*
 * Gives the whole client one shared EventController, to which each method here passes its call.
 * The typed overloads serve callers that know their parameters at compile time, while Subscribe
 * takes any delegate and hands back the action that removes it. The first listener of a key fixes
 * the delegate type for later ones, until the last listener of that key is gone.
 */
namespace Kestrune.GameEvent;

/// <summary>The event bus of the client: features meet here without knowing each other. Main thread only.</summary>
public static class EventDispatcher
{
    private static readonly EventController _eventController = new();

    /// <summary>
    /// Throws ArgumentException if the key is already heard by another delegate type. A listener
    /// added twice is called twice.
    /// </summary>
    public static void AddEventListener(int eventType, Action listener) =>
        _eventController.AddEventListener(eventType, listener);

    public static void AddEventListener<T>(int eventType, Action<T> listener) =>
        _eventController.AddEventListener(eventType, listener);

    public static void AddEventListener<T1, T2>(int eventType, Action<T1, T2> listener) =>
        _eventController.AddEventListener(eventType, listener);

    public static void AddEventListener<T1, T2, T3>(int eventType, Action<T1, T2, T3> listener) =>
        _eventController.AddEventListener(eventType, listener);

    public static void AddEventListener<T1, T2, T3, T4>(int eventType, Action<T1, T2, T3, T4> listener) =>
        _eventController.AddEventListener(eventType, listener);

    /// <summary>
    /// Does nothing if the key or the listener is unknown. Delegates are equal by target and
    /// method, so a method can be named afresh, but a lambda must be kept in a variable to be
    /// removed.
    /// </summary>
    public static void RemoveEventListener(int eventType, Action listener) =>
        _eventController.RemoveEventListener(eventType, listener);

    public static void RemoveEventListener<T>(int eventType, Action<T> listener) =>
        _eventController.RemoveEventListener(eventType, listener);

    public static void RemoveEventListener<T1, T2>(int eventType, Action<T1, T2> listener) =>
        _eventController.RemoveEventListener(eventType, listener);

    public static void RemoveEventListener<T1, T2, T3>(int eventType, Action<T1, T2, T3> listener) =>
        _eventController.RemoveEventListener(eventType, listener);

    public static void RemoveEventListener<T1, T2, T3, T4>(int eventType, Action<T1, T2, T3, T4> listener) =>
        _eventController.RemoveEventListener(eventType, listener);

    public static void TriggerEvent(int eventType) =>
        _eventController.TriggerEvent(eventType);

    /// <summary>
    /// T comes from the argument's compile-time type, so an enum must be cast to int to reach an
    /// Action of int, as MainStageMgr does with ConditionTypes.
    /// </summary>
    public static void TriggerEvent<T>(int eventType, T argument) =>
        _eventController.TriggerEvent(eventType, argument);

    public static void TriggerEvent<T1, T2>(int eventType, T1 first, T2 second) =>
        _eventController.TriggerEvent(eventType, first, second);

    public static void TriggerEvent<T1, T2, T3>(int eventType, T1 first, T2 second, T3 third) =>
        _eventController.TriggerEvent(eventType, first, second, third);

    public static void TriggerEvent<T1, T2, T3, T4>(int eventType, T1 first, T2 second, T3 third, T4 fourth) =>
        _eventController.TriggerEvent(eventType, first, second, third, fourth);

    /// <summary>Forgets every listener, so that the next test starts clean.</summary>
    public static void Clear() => _eventController.Clear();

    /// <summary>
    /// Counts listeners, not keys: three on one key and one on another give 4.
    /// </summary>
    internal static int ListenerCount => _eventController.ListenerCount;

    /// <summary>Adds a listener of any parameters and returns what ends it.</summary>
    internal static Action Subscribe(int eventType, Delegate listener)
    {
        // If this throws over a wrong type, the caller gets no action and has nothing to end.
        _eventController.Add(eventType, listener);
        // Captures the very delegate that was added, so even a lambda can be removed. After Clear,
        // calling it does nothing unless the same listener was added again.
        return () => _eventController.RemoveEventListener(eventType, listener);
    }
}
