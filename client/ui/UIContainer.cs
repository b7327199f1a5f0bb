namespace Kestrune.Client;

/// <summary>Base of every view: a plain object that shows an instance of a template.</summary>
public abstract class UIContainer
{
    protected Transform? _transform;

    /// <summary>Key of the template.</summary>
    protected abstract string _resKey { get; }

    protected internal virtual UIType uiType => UIType.Single;

    /// <summary>The root of the instance; none before the template has loaded and after a kept instance was put away.</summary>
    public Transform? transform => _transform.Exists() ? _transform : null;

    /// <summary>True once the view has been loaded and opened.</summary>
    public bool HasLoad { get; protected set; }

    public abstract void Show(params object[] args);
    public abstract void Close(bool isDestroy);

    /// <summary>The control that a step of the guide points at.</summary>
    public virtual Transform? GetGuideTransform(string flag) => null;
    public virtual void ResetGuideTransform(string flag) { }

    /// <summary>What a step would have the player choose is chosen already.</summary>
    public virtual bool HasChosen(string flag) => false;

    /// <summary>What a check or the studio opens it with; a view that reads parameters names some here.</summary>
    public virtual object[] SampleArgs => [];

    public string GetResKey() => _resKey;
}
