/*
 * Plays the bomb scene on one time line: the bomb swells for the length of the "boom" animation,
 * then the dig callback runs and the miner is thrown off to a random side. The done callback comes
 * when the whole line has ended.
 */
using System.Numerics;

namespace Kestrune.Client;

/// <summary>The miner lights a bomb and stands too close.</summary>
public sealed class MinePitBombActor : MinePitActor
{
    private const float FlightWidth = 532, FlightHeight = 150, FallsAfter = 0.3f;

    private static readonly Vector3 _takeOff = new(132, -88, 0);

    public FigureImage _monsterAni = null!;
    public Transform _bombAni = null!, _parabolaMonster = null!;
    public GameObject _stepOne = null!;

    public void Play(Vector3 at, Action dig, Action done)
    {
        Sequence scene = Begin(at, SoundId.MineBomb, done);
        _stepOne.SetActive(true);
        _stepOne.Transform.LocalScale = new Vector3(at.X > 0 ? -1 : 1, 1, 1);
        float fuse = Act(_monsterAni, "boom");
        // Multiplying by the scale mirrors the take-off with the picture: right of the middle it
        // starts at X -132 instead of 132.
        _parabolaMonster.LocalPosition = _takeOff * _stepOne.Transform.LocalScale;
        _bombAni.LocalScale = new Vector3(0.6f, 0.6f, 1);

        float landing = Chance.Looks.Value < 0.5f ? -FlightWidth : FlightWidth;
        scene.Insert(0, Tween.Scale(_bombAni, 1.5f, fuse).Ease(Ease.InOutBack))
            .InsertCall(fuse, () =>
            {
                _stepOne.SetActive(false);
                _effect.SetActive(true);
                dig();
            })
            .Insert(fuse, Tween.MoveX(_parabolaMonster, landing, 1).Ease(Ease.Linear));
        ParabolaMonster(scene, fuse, _parabolaMonster, FlightHeight, FallsAfter);
    }
}
