using System.Numerics;

namespace Kestrune.Client;

/// <summary>The crossed swords beside a power number breathe.</summary>
internal static class PowerPulse
{
    public static void Start(Transform icon)
    {
        Tween.KillAll(icon);
        icon.LocalScale = new Vector3(1.05f, 0.9f, 1);
        Tween.Scale(icon, new Vector2(0.9f, 1.1f), 0.15f).Ease(Ease.InOutSine).Loop(yoyo: true).Unscaled();
    }
}
