using System.Numerics;

namespace Kestrune.Client;

/// <summary>The miner with each of his three tools. Places are on the canvas.</summary>
public sealed class MinePitDigActor : UIParts
{
    public MinePitPickaxeActor _pixcakeActor = null!;
    public MinePitBombActor _bombActor = null!;
    public MinePitDrillActor _drillActor = null!;

    public void PlayPickaxeActor(Vector3 at, Action dig) => _pixcakeActor.Play(at, dig);

    public void PlayBombActor(Vector3 at, Action dig, Action done) => _bombActor.Play(at, dig, done);

    public void PlayDrillActor(Vector3 at, Action<int> step, Action done) => _drillActor.Play(at, step, done);
}
