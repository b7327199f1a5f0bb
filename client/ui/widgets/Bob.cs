/*
 * Hops between local Y 0 and 7 while enabled; Y is reset first because a killed hop can stop
 * anywhere between them.
 */
namespace Kestrune.Client;

/// <summary>Hops up and down, to say "press here".</summary>
public sealed class Bob : Component
{
    private const float Height = 7, Seconds = 0.45f;

    private Tween? _hop;

    protected override void OnEnable()
    {
        Transform.LocalPosition = Transform.LocalPosition with { Y = 0 };
        _hop = Tween.MoveY(Transform, Height, Seconds).Ease(Ease.InOutSine).Loop(yoyo: true).Unscaled();
    }

    protected override void OnDisable() => _hop?.Kill();
}
