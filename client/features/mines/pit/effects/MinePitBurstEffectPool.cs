/*
 * Plays bursts from two pools, one for earth and one for stone, each created at its first burst.
 */
using System.Numerics;

namespace Kestrune.Client;

/// <summary>Earth that crumbles and stone that splits. Places are on the canvas.</summary>
public sealed class MinePitBurstEffectPool : UIParts
{
    private const float BurstSeconds = 2;

    public Particles _earthEffectTemp = null!, _stoneEffectTemp = null!;

    private MinePitEffectPool<Particles>? _earthEffectPool, _stoneEffectPool;

    public void PlayEarthBurst(Vector3 at) => PlayEffect(_earthEffectPool ??= new(_earthEffectTemp), at);

    public void PlayStoneBurst(Vector3 at) => PlayEffect(_stoneEffectPool ??= new(_stoneEffectTemp), at);

    private static void PlayEffect(MinePitEffectPool<Particles> pool, Vector3 at) => pool.Play(burst =>
    {
        burst.Transform.Position = at;
        // An empty wait that only tells the pool when the copy is free again; a burst that lasts
        // longer would be cut off.
        return Tween.Sequence().Wait(BurstSeconds);
    });
}
