using System.Numerics;

namespace Kestrune.Client;

/// <summary>The miner strikes one cell, from the side of the pit's middle.</summary>
public sealed class MinePitPickaxeActor : MinePitActor
{
    private const float SwingSeconds = 0.4f, LeaveSeconds = 0.12f;
    private const float SwingSpeed = 1.25f;  // brings the figure's blow to the middle of the swing

    public FigureImage _monsterAni = null!;

    public void Play(Vector3 at, Action dig)
    {
        Sequence scene = Begin(at, SoundId.MinePickaxe);
        Transform.LocalScale = new Vector3(at.X < 0 ? -1 : 1, 1, 1);
        _monsterAni.Transform.LocalScale = Vector3.One;
        _monsterAni.Player!.Restart("attack", speed: SwingSpeed);
        scene.InsertCall(SwingSeconds / 2, () =>
            {
                dig();
                _effect.SetActive(true);
            })
            .Insert(SwingSeconds, Tween.Scale(_monsterAni.Transform, 0, LeaveSeconds).Ease(Ease.InBack));
    }
}
