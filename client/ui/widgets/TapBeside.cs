using System.Numerics;

namespace Kestrune.Client;

/// <summary>A tap on the darkness beside a window is a tap on the window's close button, and so is Escape.</summary>
public sealed class TapBeside : Component, IPointerClick
{
    /// <summary>The second half of a double tap that opened the window must not close it again.</summary>
    private const double Pause = 0.4;

    private double _since;

    public string CloseButton { get; set; } = "";

    protected override void OnEnable() => _since = Time.UnscaledNow;

    public void OnPointerClick(PointerEvent e)
    {
        if (Time.UnscaledNow - _since >= Pause) CloseWindow();
    }

    /// <summary>Of several windows the front one answers: the one whose darkness reaches the corner of the screen.</summary>
    protected override void Update()
    {
        if (Keyboard.WasPressed(Key.Escape) && PointerInput.HitTest(new Vector2(1 - Screen.Width / 2, Screen.Height / 2 - 1)) == GameObject) CloseWindow();
    }

    private void CloseWindow()
    {
        foreach (FlagButton button in Transform.Parent!.GameObject.GetComponentsInChildren<FlagButton>())
            if (button.GameObject.Name == CloseButton)
            {
                button.Click();
                return;
            }
    }
}
