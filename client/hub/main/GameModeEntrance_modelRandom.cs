/*
 * Each walk picks a random point between the two bounds, turns the figure towards it, and has its
 * completion callback start the next walk, until disabling the component kills the tweens.
 */
namespace Kestrune.Client;

/// <summary>Lets a figure stroll to and fro for ever.</summary>
public sealed class GameModeEntrance_modelRandom : Component
{
    private const float TurnSeconds = 0.1f;

    public float LeftPos { get; set; } = -1870;
    public float RightPos { get; set; } = 1870;

    /// <summary>Seconds that one way takes.</summary>
    public float MinTime { get; set; } = 3;
    public float MaxTime { get; set; } = 10;

    protected override void OnEnable() => Stroll();
    protected override void OnDisable() => Tween.KillAll(Transform);

    private void Stroll()
    {
        float target = Chance.Looks.Range(LeftPos, RightPos);
        // The sign of the X scale is the direction: at 500 with a target of -200 it is -1, which
        // mirrors the figure.
        float facing = target < Transform.LocalPosition.X ? -1 : 1;
        Tween.Value(Transform.LocalScale.X, facing, TurnSeconds, x => Transform.LocalScale = Transform.LocalScale with { X = x })
            .Link(Transform).Unscaled();
        GetComponent<FigureImage>()!.Player?.Play("walk", loop: true);
        Tween.MoveX(Transform, target, Chance.Looks.Range(MinTime, MaxTime)).Unscaled().OnComplete(Stroll);
    }
}
