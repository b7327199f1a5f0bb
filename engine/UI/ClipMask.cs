namespace Kestrune.Engine;

/// <summary>Hides what reaches beyond its rectangle.</summary>
public sealed class ClipMask : Component
{
    protected internal override void Awake() => Rect.Clip = this;
    protected internal override void OnDestroy() => Rect.Clip = null;
}
