using System.Numerics;

namespace Kestrune.Client;

/// <summary>How the numbers that matter draw the eye; in real time, whatever the speed of the fight.</summary>
internal static class NumberMotion
{
    /// <summary>A number that has grown jumps.</summary>
    public static void Pop(Transform number)
    {
        Tween.KillAll(number);
        number.LocalScale = new Vector3(1.18f, 1.18f, 1);
        Tween.Scale(number, 1, 0.25f).Ease(Ease.OutBack).Unscaled();
    }

    /// <summary>The crossed swords beside a power number breathe.</summary>
    public static void Breathe(Transform icon)
    {
        Tween.KillAll(icon);
        icon.LocalScale = new Vector3(1.05f, 0.9f, 1);
        Tween.Scale(icon, new Vector2(0.9f, 1.1f), 0.15f).Ease(Ease.InOutSine).Loop(yoyo: true).Unscaled();
    }
}
