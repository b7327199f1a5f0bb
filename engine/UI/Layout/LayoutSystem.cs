namespace Kestrune.Engine;

/// <summary>Arranges what changed, once a frame, inner rectangles before outer ones.</summary>
public static class LayoutSystem
{
    private const int MostPasses = 8;

    private static readonly HashSet<RectTransform> _dirty = [];
    private static readonly List<(int Depth, RectTransform Rect)> _pass = [];
    private static RectTransform? _arranging;

    public static void MarkDirty(RectTransform rect)
    {
        if (rect != _arranging) _dirty.Add(rect);
    }

    public static void Update()
    {
        // Sizes travel up and down the tree; a handful of passes settles every sane layout, a circular one stays as it is.
        for (int pass = 0; pass < MostPasses && _dirty.Count > 0; pass++)
        {
            foreach (RectTransform rect in _dirty)
                if (rect.Exists()) _pass.Add((Depth(rect), rect));
            _dirty.Clear();
            _pass.Sort(static (a, b) => b.Depth.CompareTo(a.Depth));
            foreach ((_, RectTransform rect) in _pass)
            {
                try
                {
                    rect.Fitter?.Apply();
                    _arranging = rect;
                    rect.Layout?.Arrange();
                }
                catch (Exception e) { Log.Error(e); }
                _arranging = null;
            }
            _pass.Clear();
        }
    }

    /// <summary>For callers that need final sizes at once.</summary>
    public static void RebuildNow(RectTransform rect)
    {
        var inside = new List<RectTransform>();
        rect.GameObject.GetComponentsInChildren(inside, includeInactive: true);
        foreach (RectTransform it in inside)
            if (it.Layout != null || it.Fitter != null) _dirty.Add(it);
        Update();
    }

    internal static void Clear() => _dirty.Clear();

    private static int Depth(Transform rect)
    {
        int depth = 0;
        for (Transform? at = rect.Parent; at != null; at = at.Parent) depth++;
        return depth;
    }
}
