namespace Kestrune.Client;

/// <summary>A slider that reports the hold and never jumps to the touched point: only pulling moves it.</summary>
public sealed class SliderEx : Slider
{
    public Signal onPointerDown { get; } = new();
    public Signal onPointerUp { get; } = new();

    public override void OnPointerDown(PointerEvent e) => onPointerDown.Invoke();
    public override void OnPointerUp(PointerEvent e) => onPointerUp.Invoke();
}
