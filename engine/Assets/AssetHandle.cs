namespace Kestrune.Engine;

/// <summary>One request for an asset. It completes on a later frame, never inside the call that asked.</summary>
public sealed class AssetHandle<T> : IPendingAsset where T : class
{
    private readonly Func<T?> _load;
    private readonly Func<bool>? _isReady;
    private Action<AssetHandle<T>>? _completed;

    internal AssetHandle(string key, Func<T?> load, Func<bool>? isReady)
    {
        Key = key;
        _load = load;
        _isReady = isReady;
    }

    public string Key { get; }
    public bool IsDone { get; private set; }
    public bool IsReleased { get; private set; }
    public T? Result { get; private set; }
    public bool Succeeded => IsDone && Result != null;

    /// <summary>Called once when the load has ended, well or not; at once when it already has.</summary>
    public event Action<AssetHandle<T>> Completed
    {
        add
        {
            if (IsDone) value(this);
            else _completed += value;
        }
        remove => _completed -= value;
    }

    /// <summary>The caller no longer wants it: a pending load ends without a word.</summary>
    public void Release()
    {
        IsReleased = true;
        _completed = null;
    }

    bool IPendingAsset.TryComplete()
    {
        if (IsReleased) return true;
        if (_isReady != null && !_isReady()) return false;
        try { Result = _load(); }
        catch (Exception e) { Log.Error($"{Key}: {e.Message}"); }
        IsDone = true;
        Action<AssetHandle<T>>? completed = _completed;
        _completed = null;
        if (completed == null) return true;
        foreach (Delegate listener in completed.GetInvocationList())
        {
            try { ((Action<AssetHandle<T>>)listener)(this); }
            catch (Exception e) { Log.Error(e); }
        }
        return true;
    }
}

internal interface IPendingAsset
{
    bool TryComplete();
}
