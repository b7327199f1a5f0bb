namespace Kestrune.Client;

/// <summary>Covers what is about to change. Closing it uncovers the result first; shown again while it goes, it stays.</summary>
public abstract class FadeUIView<T> : BaseUI<T> where T : BaseUIBinding, new()
{
    private const float Seconds = 0.1f;

    private Tween? _fade;

    protected abstract Image Black { get; }

    protected override void AddEvent() { }
    protected override void Open(object[] args) => FadeTo(1);

    public override void Close(bool isDestroy)
    {
        if (transform == null) base.Close(isDestroy);
        else FadeTo(0).OnComplete(() => base.Close(isDestroy));
    }

    private Tween FadeTo(float alpha)
    {
        _fade?.Kill();
        return _fade = Tween.Alpha(Black, alpha, Seconds).Unscaled();
    }
}
