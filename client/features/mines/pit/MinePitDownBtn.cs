namespace Kestrune.Client;

/// <summary>A tool's button. It acts on the press, which <see cref="MinePitRayCast"/> passes on, so that a drag can follow.</summary>
public sealed class MinePitDownBtn : UIParts
{
    public Image ToolIcon = null!;

    public Signal onClick { get; } = new();

    public void Press() => onClick.Invoke();
}
