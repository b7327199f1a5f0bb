namespace Kestrune.Client;

/// <summary>A tap on the darkness beside a window is a tap on the window's close button.</summary>
public sealed class TapBeside : Component, IPointerClick
{
    /// <summary>The second half of a double tap that opened the window must not close it again.</summary>
    private const double Pause = 0.4;

    private double _since;

    public string CloseButton { get; set; } = "";

    protected override void OnEnable() => _since = Time.UnscaledNow;

    public void OnPointerClick(PointerEvent e)
    {
        if (Time.UnscaledNow - _since < Pause) return;
        foreach (FlagButton button in Transform.Parent!.GameObject.GetComponentsInChildren<FlagButton>())
            if (button.GameObject.Name == CloseButton)
            {
                button.OnPointerClick(e);
                return;
            }
    }
}
