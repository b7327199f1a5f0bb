namespace Kestrune.Client;

/// <summary>The darkness beside a window: a tap on it is a tap on the window's <see cref="CloseControl"/>.</summary>
public sealed class TapBeside : Component, IPointerClick
{
    /// <summary>The second half of a double tap that opened the window must not close it again.</summary>
    private const double Pause = 0.4;

    private double _since;

    protected override void OnEnable() => _since = Time.UnscaledNow;

    public void OnPointerClick(PointerEvent e)
    {
        if (e.Button == PointerButton.Left && Time.UnscaledNow - _since >= Pause) CloseControl.UseFrontmost();
    }
}
