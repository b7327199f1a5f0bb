/*
 * Plays the drill scene: the drill sinks at an even pace while the step callback hears of each
 * row, then the burst shows and the miner is thrown up.
 */
using System.Numerics;

namespace Kestrune.Client;

/// <summary>The miner rides a drill down a column, until it bursts under him.</summary>
public sealed class MinePitDrillActor : MinePitActor
{
    private const float RowSeconds = 0.1f, BoreSeconds = PitGrid.DrillRows * RowSeconds, FlightHeight = 450, FallsAfter = 0.4f;

    public Transform _drill = null!, _parabolaMonster = null!;
    public GameObject _stepOne = null!;

    /// <param name="step">Hears each row that is reached, from 0.</param>
    public void Play(Vector3 at, Action<int> step, Action done)
    {
        Sequence scene = Begin(at, SoundId.MineDrill, done);
        _stepOne.SetActive(true);
        // The last ride left these parts displaced, so they go back to the origin first.
        _drill.LocalPosition = _stepOne.Transform.LocalPosition = _parabolaMonster.LocalPosition = Vector3.Zero;

        scene.Insert(0, Tween.MoveY(_drill, -PitGrid.DrillRows * MinePitShaft.BlockSize, BoreSeconds).Ease(Ease.Linear))
            .Insert(0, Tween.Shake(_stepOne.Transform, new Vector2(4, 0), BoreSeconds + RowSeconds, fadeOut: false))
            .InsertCall(BoreSeconds, () => _effect.SetActive(true))
            .InsertCall(BoreSeconds + RowSeconds, () => _stepOne.SetActive(false));
        // One call more than there are rows: the last falls at BoreSeconds, together with the
        // burst, and tells the caller that the column is done.
        foreach (int row in Enumerable.Range(0, PitGrid.DrillRows + 1)) scene.InsertCall(row * RowSeconds, () => step(row));
        ParabolaMonster(scene, BoreSeconds + RowSeconds, _parabolaMonster, FlightHeight, FallsAfter);
    }
}
