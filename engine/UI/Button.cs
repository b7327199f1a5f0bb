namespace Kestrune.Engine;

/// <summary>The plainest button: it gives way under the finger and reports the click.</summary>
public class Button : Component, IPointerDown, IPointerUp, IPointerClick
{
    private const float PressedScale = 0.94f, Seconds = 0.1f;

    private Tween? _tween;

    public bool Interactable { get; set; } = true;

    public Signal onClick { get; } = new();

    protected internal override void OnDisable()
    {
        _tween?.Kill();
        Transform.LocalScale = System.Numerics.Vector3.One;
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (Interactable && e.Button == PointerButton.Left) ScaleTo(PressedScale);
    }

    public void OnPointerUp(PointerEvent e) => ScaleTo(1);

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (Interactable && e.Button == PointerButton.Left) onClick.Invoke();
    }

    private void ScaleTo(float scale)
    {
        _tween?.Kill();
        _tween = Tween.Scale(Transform, scale, Seconds).Unscaled();
    }
}
