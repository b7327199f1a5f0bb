namespace Kestrune.Engine;

/// <summary>Collects a whole frame: the world first, then the canvases from back to front.</summary>
public static class FrameRenderer
{
    /// <summary>How far a row of a list may reach beyond its own rectangle.</summary>
    internal const float Overhang = 100;

    private const int FewRows = 4;

    /// <summary>What is being drawn lies behind a closed curtain.</summary>
    private static bool _isCovered;

    private static bool _hurries;

    public static DrawList List { get; } = new();

    /// <summary>Fills the list; nothing is sent to a device yet.</summary>
    /// <param name="isLate">Leaves to the next frame what nobody sees yet: new pixels, and all behind closed curtains.</param>
    public static DrawList Collect(bool isLate = false)
    {
        // Never twice running, or a slow machine would not get to them at all.
        _hurries = isLate && !_hurries;
        Textures.ReclaimAfterResize();
        if (!_hurries) Sprites.Upload();
        GlyphCache.BeginFrame();
        List.Clear();
        Glide.ShowBetweenSteps();
        World.Draw(List);
        for (int i = 0; i < Canvas.All.Count; i++)
            if (Canvas.All[i].Shown) Draw(Canvas.All[i].Rect, List, 1);
        Glide.BackToTruth();
        return List;
    }

    public static void Present() => Textures.Device.Draw(Collect(MainLoop.IsLate));

    private static void Draw(RectTransform rect, DrawList list, float alpha)
    {
        if (rect.Curtain is { } curtain) DrawBehind(curtain, list, alpha);
        else DrawTree(rect, list, alpha);
    }

    private static void DrawBehind(Curtain curtain, DrawList list, float alpha)
    {
        if (_hurries && curtain.IsClosed) return;
        (int quads, int misses) = (list.QuadCount, Sprites.Misses);
        bool wasCovered = _isCovered;
        _isCovered |= curtain.IsClosed;
        // It is drawn all the same: that is what asks for its pictures.
        DrawTree(curtain.Rect, list, alpha);
        _isCovered = wasCovered;
        if (curtain.Shows(hasGaps: Sprites.Misses != misses, isEmpty: list.QuadCount == quads)) return;
        list.TakeBackTo(quads);
        // A window that is not seen yet waits for its parts; in one that is, a part that is not there yet is no gap.
        if (!wasCovered) Sprites.Misses = misses;
    }

    private static void DrawTree(RectTransform rect, DrawList list, float alpha)
    {
        if (rect.Group is { Enabled: true } group)
        {
            alpha *= group.Alpha;
            if (alpha <= 0.002f) return;
        }
        if (rect.Graphic is { IsActiveAndEnabled: true } graphic) DrawGuarded(graphic, list, alpha);

        int count = rect.ChildCount;
        if (count == 0) return;
        bool clips = rect.Clip is { Enabled: true };
        if (clips) list.PushClip(rect.CanvasArea);
        // Long lists are cheap: what a layout placed far outside the clip is not even looked into.
        Box? seen = rect.Layout != null && count > FewRows && list.Clip is { } clip ? clip.Grow(Overhang) : null;
        for (int i = 0; i < count; i++)
        {
            if (rect.GetChild(i) is not RectTransform { IsShownWithParent: true } child) continue;
            if (seen is { } area && !area.Overlaps(child.CanvasArea)) continue;
            Draw(child, list, alpha);
        }
        if (clips) list.PopClip();
    }

    private static void DrawGuarded(Graphic graphic, DrawList list, float alpha)
    {
        try { graphic.Draw(list, alpha); }
        catch (Exception e)
        {
            // It would fail in every frame from now on; the rest of the game goes on without it.
            Log.Error(e);
            graphic.Enabled = false;
        }
    }
}
