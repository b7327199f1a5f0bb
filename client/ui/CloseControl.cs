namespace Kestrune.Client;

/// <summary>
/// Marks the button that closes its window. Escape and a tap beside the window are a tap on it, so they do nothing where
/// a window has none, or while something covers it.
/// </summary>
public sealed class CloseControl : Component
{
    /// <summary>Taps the close control that the pointer could reach now; of several, the one in front.</summary>
    public static void UseFrontmost() =>
        UIRoot.Instance.GameObject.GetComponentsInChildren<CloseControl>().LastOrDefault(control => control.IsInReach)?.Tap();

    private bool IsInReach => Enabled && PointerInput.TargetAt(Rect.CanvasArea.Center)?.GetComponentInParent<CloseControl>() == this;

    private void Tap()
    {
        foreach (Component part in GameObject.GetComponentsInChildren<Component>())
            if (part.GameObject == GameObject && part is IPointerClick button) button.OnPointerClick(new PointerEvent());
    }
}
