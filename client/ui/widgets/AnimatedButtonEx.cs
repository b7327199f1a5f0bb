namespace Kestrune.Client;

/// <summary>
/// The level-up button of an attribute row. One row is held at a time, and the power number stays quiet during the
/// hold: at its end one tip tells the whole change.
/// </summary>
public sealed class AnimatedButtonEx : HoldButton, IPointerDown, IPointerUp, IPointerExit, IPointerClick
{
    /// <summary>The one that is held.</summary>
    public static AnimatedButtonEx? curLongPress;

    public void OnPointerDown(PointerEvent e)
    {
        if (curLongPress.Exists()) return;
        curLongPress = this;
        BeginPress();
        GameRules.BeginHold();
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
        GameRules.IsPressed = false;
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
        GameRules.EndHold();
    }

    /// <summary>A panel that is hidden during a hold hears no release; without this all rows would stay dead.</summary>
    protected override void OnDisable()
    {
        if (curLongPress == this)
        {
            curLongPress = null;
            GameRules.EndHold();
        }
        base.OnDisable();
    }
}
