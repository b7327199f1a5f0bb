using System.Numerics;

namespace Kestrune.Client;

/// <summary>
/// The dark over the screen, with a hole that closes in on the target. It swallows every tap but those on the target.
/// </summary>
public abstract class GuideBase : HitArea
{
    private const float offset = 5;

    private float _scale, time, timer;

    /// <summary>The dark hangs on its four sides.</summary>
    public RectTransform Hole => field ??= (RectTransform)Transform.Find("Hole")!;

    public RectTransform? Target { get; private set; }

    /// <param name="scale">The hole's size at first, as a multiple of what it is after <paramref name="seconds"/>.</param>
    public void Guide(RectTransform target, float scale, float seconds)
    {
        (Target, _scale, time, timer) = (target, scale, seconds, 0);
        GameObject.SetActive(true);
        Follow(0);
    }

    public void Hide()
    {
        Target = null;
        GameObject.SetActive(false);
    }

    /// <summary>In every frame: the target may move, and the window change its size.</summary>
    public void Follow(float seconds)
    {
        if (!Target.Exists()) return;
        timer = Math.Min(timer + seconds / time, 1);
        Box area = Target.CanvasArea;
        Hole.AnchoredPosition = area.Center;
        Hole.Size = (SizeAround(new Vector2(area.Width, area.Height)) + new Vector2(2 * offset)) * float.Lerp(_scale, 1, timer);
    }

    /// <summary>Whether a tap at this point of the canvas is swallowed.</summary>
    public bool IsRayCast(Vector2 point) => !Target.Exists() || !Target.CanvasArea.Contains(point);

    public override bool IsHit(Vector2 point) => IsRayCast(Rect.TransformPoint(point));

    protected abstract Vector2 SizeAround(Vector2 target);
}
