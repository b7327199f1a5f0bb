namespace Kestrune.Client;

/// <summary>The parts of a view's template, and the frames and the end of its instance passed on to the view.</summary>
public abstract class BaseUIBinding : UIParts
{
    public UILayer layer;
    internal Action? UpdateFunc, DestroyFunc;

    protected override void Update() => UpdateFunc?.Invoke();
    protected override void OnDestroy() => DestroyFunc?.Invoke();
}
