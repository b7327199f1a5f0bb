namespace Kestrune.Client;

/// <summary>The darkness beside a window: a tap on it is a tap on the window's <see cref="CloseControl"/>.</summary>
public sealed class TapBeside : Component, IPointerClick
{
    public void OnPointerClick(PointerEvent e)
    {
        if (e.Button == PointerButton.Left) CloseControl.UseFrontmost();
    }
}
