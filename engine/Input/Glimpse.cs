using System.Numerics;

namespace Kestrune.Engine;

/// <summary>What lay where on the screen, as the player saw it for a moment. Those of the last third of a second are kept.</summary>
internal sealed class Glimpse
{
    private const int Kept = 20;
    private const float SecondsBetween = 0.015f;

    /// <summary>So far a button may move, as when its window springs up, and is still where he saw it.</summary>
    private const float Little = 48;

    /// <summary>Around a resting pointer.</summary>
    private static readonly Vector2 _spot = new(48);

    private static readonly Glimpse[] _all = [.. Enumerable.Range(0, Kept).Select(_ => new Glimpse())];
    private static int _newest;

    /// <param name="PressedScale">How far it had given way under the finger.</param>
    private readonly record struct Seen(Graphic Part, Box Area, Vector2 Place, float PressedScale)
    {
        /// <summary>Where that spot of it was which lies at this point now.</summary>
        public Vector2 Find(Vector2 point) =>
            Place + (point - Part.Rect.CanvasArea.Center) * PressedScale / Math.Max(1, PointerInput.PressedScale(Part.Rect));
    }

    /// <summary>All that can be hit, from back to front.</summary>
    private readonly List<Seen> _parts = [];

    /// <summary>Since when it was before his eyes, until the next one.</summary>
    public double From { get; private set; } = double.NegativeInfinity;

    /// <summary>The one that was before his eyes at this time.</summary>
    public static Glimpse? At(double time) => _all.Where(it => it.From <= time).MaxBy(it => it.From);

    public static void ForgetAll()
    {
        foreach (Glimpse glimpse in _all)
        {
            glimpse.From = double.NegativeInfinity;
            glimpse._parts.Clear();
        }
    }

    /// <summary>As a frame begins: now the picture of the last one is before his eyes.</summary>
    public static void Take()
    {
        if (Time.RealNow - _all[_newest].From < SecondsBetween) return;
        _newest = (_newest + 1) % Kept;
        _all[_newest].Fill();
    }

    private void Fill()
    {
        From = Time.RealNow;
        _parts.Clear();
        for (int i = 0; i < Canvas.All.Count; i++)
            if (Canvas.All[i].Shown) Add(Canvas.All[i].Rect, Screen.Area, clipped: false);
    }

    private void Add(RectTransform rect, Box clip, bool clipped)
    {
        if (rect.Curtain is { IsClosed: true } || rect.Group is { Enabled: true, BlocksRaycasts: false }) return;
        // What is on its way out hides what lies behind it only from a pointer that rests there: who goes there knows what he wants.
        if (rect.Group is { Enabled: true, Interactable: false }) clip = clip.Intersect(Box.Around(PointerInput.Position, _spot));
        if (rect.Graphic is { IsActiveAndEnabled: true, RaycastTarget: true } part)
            _parts.Add(new Seen(part, rect.CanvasArea.Intersect(clip), rect.CanvasArea.Center, PointerInput.PressedScale(rect)));
        if (rect.Clip is { Enabled: true }) (clip, clipped) = (rect.CanvasArea.Intersect(clip), true);
        // As in drawing, the far rows of a long list are not looked into.
        bool skips = clipped && rect.Layout != null;
        for (int i = 0; i < rect.ChildCount; i++)
        {
            if (rect.GetChild(i) is not RectTransform { IsShownWithParent: true } child) continue;
            if (skips && !child.CanvasArea.Grow(FrameRenderer.Overhang).Overlaps(clip)) continue;
            Add(child, clip, clipped);
        }
    }

    /// <summary>Whether the button of this part was to be seen at this point then.</summary>
    public bool Shows(GameObject part, Vector2 point)
    {
        int own = _parts.FindIndex(it => it.Part.GameObject == part);
        if (own >= 0 && _parts[own].Find(point) is var spot && Vector2.Distance(spot, point) < Little) point = spot;
        for (int i = _parts.Count - 1; i >= 0; i--)
        {
            if (!_parts[i].Area.Contains(point)) continue;
            GameObject? button = PointerInput.ButtonAround(_parts[i].Part.GameObject);
            // What only catches taps, as beside a window that grows, hides nothing.
            if (button != null || _parts[i].Part is not HitArea) return button == PointerInput.ButtonAround(part);
        }
        return false;
    }
}
