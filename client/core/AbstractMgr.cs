namespace Kestrune.Client;

/// <summary>The client's copy of one feature's state: hears the server, answers the views.</summary>
public abstract class AbstractMgr
{
    /// <summary>Prepares containers; runs before anything is heard.</summary>
    public virtual void InitData() { }

    /// <summary>Registers message handlers and event listeners.</summary>
    public abstract void AddEvent();
    public abstract void RemoveEvent();

    public virtual void Update() { }
    public virtual void OnDestroy() { }
    public abstract void Destroy();

    /// <summary>Forgets everything that belongs to the player who leaves.</summary>
    public abstract void ResetData();
}
