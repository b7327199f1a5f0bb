namespace Kestrune.Client;

/// <summary>
/// A view with its binding. Showing it makes an instance of its template, fills the binding, subscribes and opens;
/// later shows only open again. What it listens to through <see cref="Listen(int, Action)"/> ends with the instance.
/// </summary>
public abstract class BaseUI<T> : UIContainer where T : BaseUIBinding, new()
{
    private readonly Subscriptions _subscriptions = new();
    private bool _loading;
    private AssetHandle<Template>? _loadinghandle;
    private object[] _paramTemp = [];

    protected T _uib = null!;

    /// <summary>Fills the view from the parameters of the last show.</summary>
    protected abstract void Open(object[] args);

    protected abstract void AddEvent();

    /// <summary>Undoes <see cref="AddEvent"/>. What was subscribed through Listen needs nothing more.</summary>
    protected virtual void RemoveEvent() => _subscriptions.End();

    protected virtual void Update() { }

    public override void Show(params object[] args)
    {
        _paramTemp = args;
        if (_transform.Exists())
        {
            _transform.GameObject.SetActive(true);
            PointerInput.Renew(_transform.GameObject);
            Open(_paramTemp);
            TriggerOpenedEvent();
        }
        else if (!HasLoad && !_loading)
        {
            CreataObj();
        }
    }

    /// <summary>Gets the instance: the kept one of this template, or a new one once the template has loaded.</summary>
    protected virtual void CreataObj()
    {
        if (SpriteUtil.UICacheDic.TryGetValue(_resKey, out GameObject? kept) && kept.Exists())
        {
            _transform = kept.Transform;
            ResLoaded();
            return;
        }
        _loading = true;
        _loadinghandle = Assets.LoadTemplate(_resKey);
        _loadinghandle.Completed += LoadSucceeded;
    }

    /// <summary>For views that must be there at once, such as the busy overlay.</summary>
    protected void CreateBuiltIn()
    {
        if (Templates.Find(_resKey) is not { } template)
        {
            LogUtil.Error($"{_resKey} Instantiate failed");
            return;
        }
        _transform = template.Instantiate(UIRoot.Instance.CacheRoot).Transform;
        ResLoaded();
    }

    private void LoadSucceeded(AssetHandle<Template> handle)
    {
        _loading = false;
        if (handle.Result == null)
        {
            LogUtil.Error($"{_resKey} Instantiate failed");
            return;
        }
        // Below the inactive holder nothing wakes up half way; the view is activated when it is complete.
        _transform = handle.Result.Instantiate(UIRoot.Instance.CacheRoot).Transform;
        ResLoaded();
    }

    private void ResLoaded()
    {
        GameObject root = _transform!.GameObject;
        root.Name = GetType().Name;
        _uib = root.GetOrAddComponent<T>();
        if (root.Source?.Root.Extra.TryGetValue("layer", out string? layer) == true) _uib.layer = Enum.Parse<UILayer>(layer);
        UIRoot.Setlayer(_transform, _uib.layer);
        // A tab's page lies behind windows: where both open at one moment, it would hide their crosses, and they its tab.
        if (_uib.layer == UILayer.Default && root.GetComponentInChildren<CloseControl>(includeInactive: true) == null)
            _transform.SetAsFirstSibling();
        root.GetOrAddComponent<Curtain>();
        root.Rect.Stretch();
        root.Transform.LocalScale = System.Numerics.Vector3.One;
        root.SetActive(true);
        // A kept instance is another window now.
        PointerInput.Renew(root);
        _uib.UpdateFunc = Update;
        _uib.DestroyFunc = OnDestroy;
        try
        {
            AddEvent();
            Open(_paramTemp);
        }
        // Half open it can still be closed; unlisted as loaded it would stay over whatever comes next.
        catch (Exception e) { LogUtil.Error(e); }
        EventDispatcher.TriggerEvent(EventID.COMMONUI_REPAIR);
        HasLoad = true;
        TriggerOpenedEvent();
    }

    protected virtual void TriggerOpenedEvent() => EventDispatcher.TriggerEvent<UIContainer>(EventID.COMMONUI_OPENED, this);

    /// <summary>Hides the view, or ends it; a kept instance is put away for the next one.</summary>
    public override void Close(bool isDestroy)
    {
        if (!_transform.Exists())
        {
            UIRoot.RemoveSingleUIFromList(this);
            _loadinghandle?.Release();
            return;
        }
        if (!isDestroy)
        {
            _transform.GameObject.SetActive(false);
            return;
        }

        // Off the list at once: who shows this view again in the same frame wants a new one, not the dying one.
        UIRoot.RemoveSingleUIFromList(this);
        if (SpriteUtil.UICacheDic.ContainsKey(_resKey))
        {
            RemoveEvent();
            _uib.UpdateFunc = _uib.DestroyFunc = null;
            SpriteUtil.ReleaseUIGameObject(_resKey, _transform.GameObject);
            _transform = null;
        }
        else
        {
            GameObject.Destroy(_transform.GameObject);
        }
    }

    protected virtual void OnDestroy()
    {
        RemoveEvent();
        UIRoot.RemoveSingleUIFromList(this);
    }

    // ---- What ends with the instance

    protected void Listen(int eventId, Action listener) => _subscriptions.Listen(eventId, listener);
    protected void Listen<T1>(int eventId, Action<T1> listener) => _subscriptions.Listen(eventId, listener);
    protected void Listen<T1, T2>(int eventId, Action<T1, T2> listener) => _subscriptions.Listen(eventId, listener);
    protected void Listen<T1, T2, T3>(int eventId, Action<T1, T2, T3> listener) => _subscriptions.Listen(eventId, listener);
    protected void Listen(Signal signal, Action listener) => Hear(signal, listener);
    protected void Listen<T1>(Signal<T1> signal, Action<T1> listener) => Hear(signal, listener);
    protected void Listen<T1, T2>(Signal<T1, T2> signal, Action<T1, T2> listener) => Hear(signal, listener);

    /// <summary>Hears every button of the view that reports a flag.</summary>
    protected void ListenToFlags(Action<string, GameObject> listener)
    {
        foreach (FlagButton button in _uib.GameObject.GetComponentsInChildren<FlagButton>(includeInactive: true))
            if (button.Flag.Length > 0) Listen(button.onClick, listener);
    }

    private void Hear(SignalBase signal, Delegate listener)
    {
        signal.AddDelegate(listener);
        _subscriptions.Add(() => signal.RemoveDelegate(listener));
    }

    /// <summary>Calls back later, unless the view has gone or is hidden by then.</summary>
    protected Routine After(float seconds, Action action) => _uib.StartRoutine(GlobalMonoMgr.CallLater(action, seconds));

    // ---- Windows that come and go with a movement

    /// <summary>The window is on its way out: it hears no more taps, and still covers what lies behind.</summary>
    protected bool IsLeaving { get; private set; }

    /// <summary>Small windows spring up; <see cref="Leave"/> closes the view behind them.</summary>
    protected void Enter(Transform window) => Come(window, PopupMotion.Enter);

    /// <param name="then">Follows once the view has closed.</param>
    protected void Leave(Transform window, Action? then = null) => Go(window, PopupMotion.Leave, then);

    /// <summary>Leaves with the sound of closing, where no cross was tapped that would have played it.</summary>
    protected void Dismiss(Transform window)
    {
        if (!IsLeaving) SoundMgr.Ins.PlayByAudioId(SoundId.Close);
        Leave(window);
    }

    /// <summary>Large windows come out of nothing; <see cref="Shrink"/> closes the view behind them.</summary>
    protected void Grow(Transform window) => Come(window, PopupMotion.Grow);

    protected void Shrink(Transform window) => Go(window, PopupMotion.Shrink);

    private void Come(Transform window, Action<Transform> motion)
    {
        IsLeaving = false;
        // Beside a window that still grows or shrinks no tap may reach what lies behind it.
        GameObject root = _transform!.GameObject;
        if (root.GetComponent<Graphic>() == null) root.AddComponent<HitArea>();
        PopupMotion.Listen(_transform, true);
        motion(window);
    }

    private void Go(Transform window, Action<Transform, Action> motion, Action? then = null)
    {
        if (IsLeaving) return;
        IsLeaving = true;
        // A tap beside it is none for what lies behind.
        PopupMotion.Listen(_transform!, false);
        motion(window, () =>
        {
            Close(true);
            then?.Invoke();
        });
    }
}
