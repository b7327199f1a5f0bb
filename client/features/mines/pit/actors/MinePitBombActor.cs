using System.Numerics;

namespace Kestrune.Client;

/// <summary>The miner lights a bomb and stands too close.</summary>
public sealed class MinePitBombActor : MinePitActor
{
    private const float FuseSeconds = 0.6f, FlightWidth = 532, FlightHeight = 150;

    public FigureImage _monsterAni = null!;
    public Transform _bombAni = null!, _parabolaMonster = null!;
    public GameObject _stepOne = null!;

    public void Play(Vector3 at, Action dig, Action done)
    {
        Sequence scene = Begin(at, SoundId.MineBomb, done);
        _stepOne.SetActive(true);
        _stepOne.Transform.LocalScale = new Vector3(at.X > 0 ? -1 : 1, 1, 1);
        _monsterAni.Player!.Restart("behit", loop: true);
        _parabolaMonster.LocalPosition = _monsterAni.Transform.LocalPosition * _stepOne.Transform.LocalScale;
        _bombAni.LocalScale = new Vector3(0.6f, 0.6f, 1);

        float landing = Chance.Looks.Value < 0.5f ? -FlightWidth : FlightWidth;
        scene.Insert(0, Tween.Scale(_bombAni, 1.5f, FuseSeconds).Ease(Ease.InOutBack))
            .InsertCall(FuseSeconds, () =>
            {
                _stepOne.SetActive(false);
                _effect.SetActive(true);
                dig();
            })
            .Insert(FuseSeconds, Tween.MoveX(_parabolaMonster, landing, 1).Ease(Ease.Linear));
        ParabolaMonster(scene, FuseSeconds, _parabolaMonster, FlightHeight);
    }
}
