namespace Kestrune.Engine;

/// <summary>Fades or silences everything below it together.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha { get; set; } = 1;

    /// <summary>Whether controls below answer.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Whether the pointer can hit anything below.</summary>
    public bool BlocksRaycasts { get; set; } = true;

    protected internal override void Awake() => Rect.Group = this;
    protected internal override void OnDestroy() => Rect.Group = null;
}
