using System.Numerics;

namespace Kestrune.Engine;

/// <summary>Where a rectangle lies in its parent: a corner, an edge, the middle, or stretched along an edge or all over.</summary>
public readonly record struct RectPlace(Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Pivot, Vector2 Offset, Vector2 Size, Insets Margin)
{
    private const float DefaultSize = 100;

    /// <summary>
    /// Fractions of the parent, with y = 1 at the top. An axis is stretched where Min and Max
    /// differ: "topfill" spans x from 0 to 1 but stays at y = 1.
    /// </summary>
    private static readonly Dictionary<string, (Vector2 Min, Vector2 Max, Vector2 Pivot)> _places = new()
    {
        ["center"] = Point(0.5f, 0.5f),
        ["top"] = Point(0.5f, 1), ["bottom"] = Point(0.5f, 0), ["left"] = Point(0, 0.5f), ["right"] = Point(1, 0.5f),
        ["topleft"] = Point(0, 1), ["topright"] = Point(1, 1), ["bottomleft"] = Point(0, 0), ["bottomright"] = Point(1, 0),
        ["fill"] = (Vector2.Zero, Vector2.One, new(0.5f)),
        ["topfill"] = (new(0, 1), Vector2.One, new(0.5f, 1)), ["bottomfill"] = (Vector2.Zero, new(1, 0), new(0.5f, 0)),
        ["midfill"] = (new(0, 0.5f), new(1, 0.5f), new(0.5f)),
        ["leftfill"] = (Vector2.Zero, new(0, 1), new(0, 0.5f)), ["rightfill"] = (new(1, 0), Vector2.One, new(1, 0.5f)),
    };

    public RectPlace() : this(new(0.5f), new(0.5f), new(0.5f), default, new(DefaultSize), default) { }

    private static (Vector2, Vector2, Vector2) Point(float x, float y) => (new(x, y), new(x, y), new(x, y));

    public static bool TryFind(string name, out RectPlace place)
    {
        // An unknown name leaves all anchors at zero, so the result must be checked before the
        // place is used.
        bool found = _places.TryGetValue(name, out var at);
        place = new RectPlace(at.Min, at.Max, at.Pivot, default, new Vector2(DefaultSize), default);
        return found;
    }

    /// <summary>Offsets are measured from the edge or corner that the place names, whatever the pivot.</summary>
    public void Apply(RectTransform rect)
    {
        bool wide = AnchorMin.X != AnchorMax.X, tall = AnchorMin.Y != AnchorMax.Y;
        rect.AnchorMin = AnchorMin;
        rect.AnchorMax = AnchorMax;
        rect.Pivot = Pivot;
        // On a stretched axis the size is relative to the parent: margins of 10 and 20 give -30,
        // and Size is ignored. Elsewhere Margin is ignored.
        rect.SizeDelta = new Vector2(wide ? -Margin.Left - Margin.Right : Size.X, tall ? -Margin.Top - Margin.Bottom : Size.Y);
        Vector2 edge = new(AnchorMin.X == AnchorMax.X ? AnchorMin.X : 0.5f, AnchorMin.Y == AnchorMax.Y ? AnchorMin.Y : 0.5f);
        // Makes up for the pivot. At "right" with pivot x 0.5 and width 100, (0.5 - 1) * 100 = -50
        // keeps the right edges together. Stretched with margins 10 and 20, the same pivot moves
        // by 5 - 10 = -5.
        rect.AnchoredPosition = Offset + new Vector2(
            wide ? Margin.Left * (1 - Pivot.X) - Margin.Right * Pivot.X : (Pivot.X - edge.X) * Size.X,
            tall ? Margin.Bottom * (1 - Pivot.Y) - Margin.Top * Pivot.Y : (Pivot.Y - edge.Y) * Size.Y);
    }
}
