using System.Numerics;

namespace Kestrune.Client;

/// <summary>The part of the screen that a camera or a status bar covers, in canvas units.</summary>
public static class WXAdapter
{
    /// <summary>A desktop window shows all of itself, so top bars stay where they are.</summary>
    public static float androidSafeY => 0;

    /// <summary>How far a top bar moves to keep clear of the covered part.</summary>
    public static float GetSafeAreaTop() => -androidSafeY;

    /// <summary>Moves what holds a view's top bar below the covered part.</summary>
    public static void KeepClear(RectTransform top) => top.AnchoredPosition = new Vector2(0, GetSafeAreaTop());
}
