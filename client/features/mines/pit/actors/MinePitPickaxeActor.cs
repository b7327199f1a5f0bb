/*
 * Plays one blow: the dig callback runs halfway through the swing, and the miner shrinks away
 * after it.
 */
using System.Numerics;

namespace Kestrune.Client;

/// <summary>The miner strikes one cell, from the side of the pit's middle.</summary>
public sealed class MinePitPickaxeActor : MinePitActor
{
    private const float LeaveSeconds = 0.12f;

    public FigureImage _monsterAni = null!;

    public void Play(Vector3 at, Action dig)
    {
        Sequence scene = Begin(at, SoundId.MinePickaxe);
        Transform.LocalScale = new Vector3(at.X < 0 ? -1 : 1, 1, 1);
        // The scene before this one ended with the miner at scale 0, so without this he would stay
        // invisible.
        _monsterAni.Transform.LocalScale = Vector3.One;
        float swing = Act(_monsterAni, "dig");
        scene.InsertCall(swing / 2, () =>
            {
                dig();
                _effect.SetActive(true);
            })
            .Insert(swing, Tween.Scale(_monsterAni.Transform, 0, LeaveSeconds).Ease(Ease.InBack));
    }
}
