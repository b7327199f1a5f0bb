namespace Kestrune.Client;

/// <summary>What somebody listens to, so that all of it ends in one call.</summary>
public sealed class Subscriptions
{
    private readonly List<Action> _ends = [];

    /// <summary>Hears an event until the end. The listener takes exactly the event's parameters.</summary>
    public void Listen(int eventId, Delegate listener) => Add(EventDispatcher.Subscribe(eventId, listener));

    /// <param name="end">Undoes something else that was begun.</param>
    public void Add(Action end) => _ends.Add(end);

    public void End()
    {
        foreach (Action end in _ends) end();
        _ends.Clear();
    }
}
