/*
 * Sorts presses by time and click count: pointer down starts a clock, Update reports a long press
 * once more than 0.6 seconds have passed without a release or exit, and that press then gives no
 * click.
 */
namespace Kestrune.Client;

/// <summary>Tells a click, a double click and one long press apart.</summary>
public sealed class LongPressButton : Button, IPointerDown, IPointerUp, IPointerExit
{
    private const float my_longPressTime = 0.6f;

    private bool my_isStartPress, my_longPressTrigger;
    private double my_curPointDownTime;

    public Signal OnLongPress { get; } = new();
    public Signal OnDoubleClick { get; } = new();

    void IPointerDown.OnPointerDown(PointerEvent e)
    {
        OnPointerDown(e);
        my_curPointDownTime = Time.Now;
        my_isStartPress = true;
        my_longPressTrigger = false;
    }

    void IPointerUp.OnPointerUp(PointerEvent e)
    {
        OnPointerUp(e);
        my_isStartPress = false;
    }

    public void OnPointerExit(PointerEvent e) => my_isStartPress = false;

    protected override void Update()
    {
        if (!my_isStartPress || Time.Now <= my_curPointDownTime + my_longPressTime) return;
        my_longPressTrigger = true;
        // Disarmed here, so one hold reports once.
        my_isStartPress = false;
        OnLongPress.Invoke();
    }

    public override void OnPointerClick(PointerEvent e)
    {
        if (my_longPressTrigger) return;
        // Count 1 is passed on at once, without waiting to see whether a second click follows;
        // counts above 2 do nothing.
        if (e.ClickCount == 1) base.OnPointerClick(e);
        else if (e.ClickCount == 2) OnDoubleClick.Invoke();
    }
}
