using Kestrune.Network;

namespace Kestrune.Client;

/// <summary>The client's copy of one feature's state: hears the server, answers the views.</summary>
public abstract class AbstractMgr
{
    private readonly Subscriptions _subscriptions = new();

    /// <summary>Prepares containers; runs before anything is heard.</summary>
    public virtual void InitData() { }

    /// <summary>Says what the manager hears. Whatever goes through Handle and Listen ends with it.</summary>
    public virtual void AddEvent() { }

    public virtual void RemoveEvent() => _subscriptions.End();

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

    protected void Listen(int eventId, Delegate listener) => _subscriptions.Listen(eventId, listener);
}
