/*
 * Tweens the scroll view's normalized position until the item's centre meets the view's, or the
 * content's end is reached; JumpTo starts the same tween and completes it at once.
 */
using System.Numerics;

namespace Kestrune.Client;

/// <summary>Brings an item of a scroll view to its middle.</summary>
public sealed class ScrollViewNevigation : Component
{
    private const float Seconds = 0.3f;

    private Tween? _move;

    public ScrollView? scrollRect;

    protected override void Awake() => scrollRect ??= GameObject.GetComponentInChildren<ScrollView>(includeInactive: true);

    /// <summary>At once, for whoever is about to point at it.</summary>
    public void JumpTo(RectTransform item)
    {
        Nevigate(item);
        _move?.Complete();
    }

    public void Nevigate(RectTransform item, Action? callback = null)
    {
        if (!scrollRect.Exists()) return;
        // Sizes and positions are read below, so the layout has to be up to date first.
        LayoutSystem.Update();
        ScrollView scroll = scrollRect;
        Vector2 size = scroll.Content.Size - scroll.Rect.Size;
        Vector2 way = scroll.Rect.InverseTransformPoint(item.TransformPoint(item.Area.Center)) - scroll.Rect.Area.Center;
        Vector2 from = scroll.NormalizedPosition;
        // Distance as a share of what can scroll: content of 1000 in a view of 400 leaves 600, so
        // 150 off the middle is a step of 0.25.
        var step = new Vector2(size.X == 0 ? 0 : way.X / size.X, size.Y == 0 ? 0 : way.Y / size.Y);
        Vector2 to = Vector2.Clamp(from + step, Vector2.Zero, Vector2.One);
        _move?.Kill();
        _move = Tween.Value(0, 1, Seconds, t => scroll.NormalizedPosition = Vector2.Lerp(from, to, t)).Unscaled().Link(scroll);
        if (callback != null) _move.OnComplete(callback);
    }
}
