/*
 * Plays its animation once each time it is enabled: 0.2 s of swelling, 0.5 s of rattling and 0.2 s
 * of bursting, 0.9 s in all.
 */
using System.Numerics;

namespace Kestrune.Client;

/// <summary>A padlock that swells, rattles and bursts.</summary>
public sealed class LockBreak : Component
{
    private const float SwellSeconds = 0.2f, RattleSeconds = 0.5f, BurstSeconds = 0.2f;

    protected override void OnEnable()
    {
        Tween.Sequence()
            .Append(Tween.Scale(Transform, 1.4f, SwellSeconds).Ease(Ease.OutBack))
            .Append(Tween.Shake(Transform, new Vector2(7, 2), RattleSeconds, fadeOut: false))
            .Append(Tween.Scale(Transform, 2.4f, BurstSeconds))
            .Link(this);
        // Runs beside the sequence, and its delay of 0.2 + 0.5 = 0.7 s makes the fade start with
        // the burst.
        Tween.Alpha(GetComponent<Image>()!, 0, BurstSeconds).Delay(SwellSeconds + RattleSeconds);
    }
}
