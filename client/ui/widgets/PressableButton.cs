using System.Numerics;

namespace Kestrune.Client;

/// <summary>What all buttons that give way under the finger have in common.</summary>
public abstract class PressableButton : Component
{
    private Tween? _tween;

    public bool EnableAnimation { get; set; } = true;
    public ButtonAnim down = ButtonAnim.Down, up = ButtonAnim.Up;

    protected override void OnEnable() => Transform.LocalScale = Vector3.One;

    protected override void OnDisable() => _tween?.Kill();

    /// <summary>Unscaled: buttons answer in a paused fight, too.</summary>
    protected void Play(ButtonAnim anim)
    {
        if (!EnableAnimation) return;
        _tween?.Kill();
        _tween = To(anim).Unscaled();
    }

    protected void PlayPressAndRelease()
    {
        if (!EnableAnimation) return;
        _tween?.Kill();
        _tween = Tween.Sequence().Append(To(down)).Append(To(up)).Unscaled();
    }

    private Tween To(ButtonAnim anim) => Tween.Scale(Transform, anim.scale, anim.duration).Ease(anim.ease);
}
