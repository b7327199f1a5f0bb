/*
 * Rocks the transform with one looping tween, which Play creates or resumes and Pause holds at its
 * current angle.
 */
namespace Kestrune.Client;

/// <summary>Turns an icon to and fro, so that it is noticed.</summary>
public sealed class Sway : Component
{
    private const float Degrees = 12, Seconds = 0.4f;

    private Tween? _swing;

    public bool IsPlaying => _swing is { IsAlive: true, IsPaused: false };

    public void Play()
    {
        if (_swing is { IsAlive: true })
        {
            _swing.Resume();
            return;
        }
        // The yoyo starts here, so it swings evenly about zero.
        Transform.LocalRotation = -Degrees;
        _swing = Tween.Rotate(Transform, Degrees, Seconds).Ease(Ease.InOutSine).Loop(yoyo: true).Unscaled();
    }

    public void Pause() => _swing?.Pause();
}
