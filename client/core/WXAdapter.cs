using System.Numerics;

namespace Kestrune.Client;

/// <summary>What the game asks of the screen: which part of it a camera or a status bar covers, and that it stays lit.</summary>
public static class WXAdapter
{
    /// <summary>Height of the covered part, in canvas units.</summary>
    public static float androidSafeY { get; private set; }

    /// <summary>Measures the covered part, once at the start.</summary>
    public static void SystemInfo()
    {
        Box screen = Screen.Viewport, safe = Screen.SafeArea;
        androidSafeY = (screen.Height - safe.Height - safe.Y) * (Screen.Width / screen.Width);
        LogUtil.Debug($"{screen.Width} {screen.Height}");
        LogUtil.Debug($"{safe}");
        LogUtil.Debug($"{androidSafeY}");
    }

    public static void SetKeepScreenOn() => Screen.KeepOn();

    /// <summary>How far a top bar moves to keep clear of the covered part.</summary>
    public static float GetSafeAreaTop() => -androidSafeY;

    /// <summary>Moves what holds a view's top bar below the covered part.</summary>
    public static void KeepClear(RectTransform top) => top.AnchoredPosition = new Vector2(0, GetSafeAreaTop());
}
