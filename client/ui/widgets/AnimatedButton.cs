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

    /// <summary>Also while it is switched off, as by a hold that used up the money: it would else go on by itself later.</summary>
    public void OnPointerUp(PointerEvent e)
    {
        if (e.Button != PointerButton.Left || !(interactable || isPointerDown)) return;
        Play(up);
        isPointerDown = false;
    }

    public void OnPointerExit(PointerEvent e) => isPointerDown = false;

    public void OnPointerClick(PointerEvent e)
    {
        if (Answers(e) && !longPressTriggered) onClick.Invoke(flag);
    }
}
