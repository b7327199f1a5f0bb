using Kestrune.Network;

namespace Kestrune.Client;

/// <summary>The client's copy of one feature's state: hears the server, answers the views.</summary>
public abstract class AbstractMgr
{
    private readonly List<Action> _subscriptions = [];

    /// <summary>Prepares containers; runs before anything is heard.</summary>
    public virtual void InitData() { }

    /// <summary>Says what the manager hears. Whatever goes through Handle and Listen ends with it.</summary>
    public virtual void AddEvent() { }

    public virtual void RemoveEvent()
    {
        foreach (Action end in _subscriptions) end();
        _subscriptions.Clear();
    }

    public virtual void Update() { }
    public virtual void OnDestroy() { }
    public abstract void Destroy();

    /// <summary>Forgets everything that belongs to the player who leaves.</summary>
    public abstract void ResetData();

    /// <summary>Hears a message of the server. A protocol code belongs to one manager.</summary>
    protected void Handle(Protocol.Game code, Action<ByteBuf> handler)
    {
        TcpNetworkMgr.Ins.RegisterMsgEvent(code, handler);
        _subscriptions.Add(() => TcpNetworkMgr.Ins.RemoveMsgEvent(code));
    }

    protected void Listen(int eventId, Action listener) => _subscriptions.Add(EventDispatcher.Subscribe(eventId, listener));
    protected void Listen<T>(int eventId, Action<T> listener) => _subscriptions.Add(EventDispatcher.Subscribe(eventId, listener));
    protected void Listen<T1, T2>(int eventId, Action<T1, T2> listener) => _subscriptions.Add(EventDispatcher.Subscribe(eventId, listener));
    protected void Listen<T1, T2, T3>(int eventId, Action<T1, T2, T3> listener) => _subscriptions.Add(EventDispatcher.Subscribe(eventId, listener));
}
