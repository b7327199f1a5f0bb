using System.Numerics;

namespace Kestrune.Engine;

/// <summary>Tells how much of a <see cref="ScrollView"/> is seen, and which part. Its first child is the thumb.</summary>
public sealed class ScrollBar : Component
{
    private const float ShortestThumb = 40, Inset = 6;

    /// <summary>The thumb is thin, so it can be taken this far beside it, too.</summary>
    private const float Reach = 6;

    /// <summary>How far the thumb moves from one end to the other.</summary>
    internal float Travel => Rect.Height - Thumb.Height;

    private RectTransform Thumb => (RectTransform)Rect.GetChild(0);

    internal bool HasThumbAt(Vector2 canvas) => IsActiveAndEnabled && Travel > 0 && Thumb.CanvasArea.Grow(Reach).Contains(canvas);

    /// <param name="share">The part of the content that is seen, 0 to 1.</param>
    /// <param name="position">0 at the top or left end, 1 at the other.</param>
    internal void Show(bool isUpright, float share, float position)
    {
        Box view = ((RectTransform)Rect.Parent!).Area;
        float length = (isUpright ? view.Height : view.Width) - 2 * Inset, edge = Rect.Width / 2;
        Rect.Height = length;
        Rect.LocalRotation = isUpright ? 0 : 90;
        Rect.LocalPosition = isUpright ? new Vector3(view.Right - edge, view.Center.Y, 0) : new Vector3(view.Center.X, view.Y + edge, 0);

        Thumb.Height = Math.Min(length, Math.Max(ShortestThumb, length * share));
        Thumb.AnchoredPosition = new Vector2(0, -Travel * Math.Clamp(position, 0, 1));
    }
}
