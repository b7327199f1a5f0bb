/*
 * Loops a jump for as long as the component is enabled. The first Update after enabling builds the
 * sequence, and OnDisable kills it and clears the field so that the next Update builds a new one.
 * The timing and scale properties are read only at that moment, so a change during a jump shows
 * after the next disabling and enabling.
 */
using System.Numerics;

namespace Kestrune.Client;

/// <summary>An arrow that stretches as it jumps and squats as it lands.</summary>
public sealed class ArrowAnimation : Component
{
    private const float HangTime = 0.1f, RestTime = 0.2f;

    private Tween? _jump;
    /// <summary>
    /// Taken once, at the first jump, and kept: a later reading could catch the arrow in mid-air or
    /// squashed.
    /// </summary>
    private (float Y, Vector2 Scale)? _rest;

    public float Up { get; set; } = 5;
    public float UpDuration { get; set; } = 0.3f;
    public float DownDuration { get; set; } = 0.5f;
    public float ScaleX { get; set; } = 0.7f;
    public float ScaleY { get; set; } = 0.8f;

    protected override void Update()
    {
        // Not when it wakes: a layout may still have to place it.
        if (_jump != null) return;
        (float y, Vector2 scale) = _rest ??= (Transform.LocalPosition.Y, new Vector2(Transform.LocalScale.X, Transform.LocalScale.Y));
        // A killed jump leaves the arrow at any height, so it is put back before the next.
        Transform.LocalPosition = Transform.LocalPosition with { Y = y };
        // With the defaults a round takes 0.3 + 0.1 + 0.5 + 0.2 = 1.1 seconds.
        _jump = Tween.Sequence()
            .Append(Tween.MoveY(Transform, y + Up, UpDuration).Ease(Ease.Linear))
            .Join(Tween.Scale(Transform, scale, UpDuration).Ease(Ease.InCirc))
            .Wait(HangTime)
            .Append(Tween.MoveY(Transform, y, DownDuration).Ease(Ease.Linear))
            .Join(Tween.Scale(Transform, scale * new Vector2(ScaleX, ScaleY), DownDuration).Ease(Ease.OutCirc))
            .Wait(RestTime)
            .Loop();
    }

    protected override void OnDisable()
    {
        _jump?.Kill();
        _jump = null;
    }
}
