namespace Kestrune.Engine;

/// <summary>
/// One concern of a game object. Awake runs when it is added, OnEnable and OnDisable whenever it starts or stops
/// being active, OnDestroy at the end of the frame in which it was destroyed.
/// </summary>
public abstract class Component : EngineObject
{
    private bool _enabled = true, _isAwake;
    private RoutineList? _routines;
    internal Callbacks Callbacks;
    internal int UpdateSlot = -1, FixedSlot = -1, LateSlot = -1;
    internal bool IsLive;

    public GameObject GameObject { get; internal set; } = null!;
    public Transform Transform => GameObject.Transform;

    /// <summary>The transform as an anchored rectangle; only for components that live in views.</summary>
    public RectTransform Rect => (RectTransform)GameObject.Transform;

    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value) return;
            _enabled = value;
            RefreshLive();
        }
    }

    internal override bool IsGone => IsDestroyed || GameObject.IsDestroyed;

    /// <summary>Enabled, and all objects above are active.</summary>
    public bool IsActiveAndEnabled => IsLive && !GameObject.IsDestroyed;

    public T? GetComponent<T>() where T : class => GameObject.GetComponent<T>();

    /// <summary>
    /// Runs a body that resumes on later frames. It goes on while the component is switched off, but ends when the object
    /// is hidden or destroyed.
    /// </summary>
    public Routine StartRoutine(IEnumerator<Wait> body) => (_routines ??= new RoutineList()).Start(body, this);

    public void StopAllRoutines() => _routines?.StopAll();

    protected internal virtual void Awake() { }
    protected internal virtual void OnEnable() { }
    protected internal virtual void OnDisable() { }
    protected internal virtual void OnDestroy() { }

    /// <summary>Every frame.</summary>
    protected internal virtual void Update() { }

    /// <summary>Every fixed step of 0.02 s.</summary>
    protected internal virtual void FixedUpdate() { }

    /// <summary>Every frame, after routines and before tweens, layout and drawing.</summary>
    protected internal virtual void LateUpdate() { }

    internal void WakeUp()
    {
        if (_isAwake || IsDestroyed) return;
        _isAwake = true;
        Call(static c => c.Awake());
        RefreshLive();
    }

    internal void RefreshLive()
    {
        if (!_isAwake) return;
        bool live = _enabled && !IsGone && GameObject.ActiveInHierarchy;
        if (live == IsLive) return;
        if (live)
        {
            IsLive = true;
            MainLoop.Register(this);
            Call(static c => c.OnEnable());
        }
        else
        {
            StopBeingLive();
        }
    }

    private void StopBeingLive()
    {
        IsLive = false;
        MainLoop.Unregister(this);
        Call(static c => c.OnDisable());
    }

    /// <summary>One that fails is logged and must not keep the others from running.</summary>
    private void Call(Action<Component> callback)
    {
        try { callback(this); }
        catch (Exception e) { Log.Error(e); }
    }

    /// <summary>Before anything of a destroyed tree ends, all of it stops.</summary>
    internal void Silence()
    {
        if (IsLive) StopBeingLive();
    }

    internal void Remove()
    {
        if (IsDestroyed) return;
        Silence();
        IsDestroyed = true;
        _routines?.StopAll();
        if (_isAwake) Call(static c => c.OnDestroy());
    }
}
