namespace Kestrune.Client;

/// <summary>
/// A button with a press animation and, where it is switched on, a repeating long press. It has no sound of its own.
/// </summary>
public sealed class AnimatedButton : HoldButton, IPointerDown, IPointerUp, IPointerExit, IPointerClick
{
    private bool Answers(PointerEvent e) => interactable && e.Button == PointerButton.Left;

    public void OnPointerDown(PointerEvent e)
    {
        if (Answers(e)) BeginPress();
    }

    public void OnPointerUp(PointerEvent e)
    {
        if (!Answers(e)) return;
        Play(up);
        isPointerDown = false;
    }

    public void OnPointerExit(PointerEvent e) => isPointerDown = false;

    public void OnPointerClick(PointerEvent e)
    {
        if (Answers(e) && !longPressTriggered) onClick.Invoke(flag);
    }
}
