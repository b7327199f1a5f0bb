namespace Kestrune.Client;

/// <summary>
/// A manager that there is one of, made on first use. While <see cref="AbstractMgr.InitData"/> and
/// <see cref="AbstractMgr.AddEvent"/> run, <see cref="Ins"/> is not set yet: use <c>this</c> there, or a second manager
/// comes into being.
/// </summary>
public abstract class BaseMgr<T> : AbstractMgr where T : BaseMgr<T>, new()
{
    private static T? _ins;

    protected BaseMgr()
    {
        InitData();
        AddEvent();
        MgrControl.Ins.Add(this, () => _ins = null);
    }

    public static T Ins => _ins ??= new T();

    public override void Destroy()
    {
        MgrControl.Ins.Remove(this);
        RemoveEvent();
        OnDestroy();
        _ins = null;
    }
}
