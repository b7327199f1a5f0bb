namespace Kestrune.Client;

/// <summary>
/// The level-up button of an attribute row. One row is held at a time, and the power number stays quiet during the
/// hold: at its end one tip tells the whole change.
/// </summary>
public sealed class AnimatedButtonEx : HoldButton, IPointerDown, IPointerUp, IPointerExit, IPointerClick
{
    /// <summary>The one that is held.</summary>
    public static AnimatedButtonEx? curLongPress;

    /// <summary>
    /// The battle world fills these. It keeps its power tips to itself from the first to the second, and the third
    /// asks for the one tip.
    /// </summary>
    public static Action? HoldBegan, HoldLeft, HoldEnded;

    public void OnPointerDown(PointerEvent e)
    {
        if (curLongPress.Exists()) return;
        curLongPress = this;
        BeginPress();
        HoldBegan?.Invoke();
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (curLongPress != this) return;
        curLongPress = null;
        EndLongPress();
    }

    public void OnPointerExit(PointerEvent e)
    {
        if (curLongPress != this) return;
        isPointerDown = false;
        HoldLeft?.Invoke();
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (!longPressTriggered) onClick.Invoke(flag);
    }

    /// <summary>Ends a hold as a release does. <see cref="curLongPress"/> is left to the caller.</summary>
    public void EndLongPress()
    {
        Play(up);
        isPointerDown = false;
        HoldEnded?.Invoke();
    }

    /// <summary>A panel that is hidden during a hold hears no release; without this all rows would stay dead.</summary>
    protected override void OnDisable()
    {
        if (curLongPress == this)
        {
            curLongPress = null;
            HoldEnded?.Invoke();
        }
        base.OnDisable();
    }
}
