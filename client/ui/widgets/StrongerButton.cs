namespace Kestrune.Client;

/// <summary>Repeats while it is held, beginning with the press itself; the release still clicks.</summary>
public sealed class StrongerButton : Component, IPointerDown, IPointerUp, IPointerExit, IPointerClick
{
    private const float longPressTime = 0.6f;

    private bool isStartPress;
    private double curPointDownTime;

    public Signal onClick { get; } = new();
    public Signal onLongPress { get; } = new();
    public Signal OnDoubleClick { get; } = new();

    public void OnPointerDown(PointerEvent e)
    {
        isStartPress = true;
        curPointDownTime = Time.Now - longPressTime;
    }

    public void OnPointerUp(PointerEvent e) => isStartPress = false;
    public void OnPointerExit(PointerEvent e) => isStartPress = false;

    protected override void Update()
    {
        if (!isStartPress || Time.Now <= curPointDownTime + longPressTime) return;
        curPointDownTime = Time.Now;
        onLongPress.Invoke();
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (e.ClickCount == 1) onClick.Invoke();
        else if (e.ClickCount == 2) OnDoubleClick.Invoke();
    }
}
