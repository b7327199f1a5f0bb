using System.Numerics;

namespace Kestrune.Driver;

/// <summary>Where the pointer can get at a part, or why it can't.</summary>
internal readonly record struct Reach(Vector2 Point, string? Obstacle)
{
    /// <summary>In parts of the size, from the middle. The others are for a backdrop, which has its window there.</summary>
    private static readonly Vector2[] Spots = [new(0, 0), new(0, 0.46f), new(0, -0.46f), new(-0.46f, 0), new(0.46f, 0)];

    public static Reach Of(GameObject part)
    {
        if (part.Transform is not RectTransform rect) return new Reach(default, "is no part of a view");
        Box area = rect.CanvasArea;
        Reach[] tries = [.. Spots.Select(spot => At(area.Center + spot * new Vector2(area.Width, area.Height), part))];
        return tries.FirstOrDefault(reach => reach.Obstacle == null, tries[0]);
    }

    public static bool TakesTaps(GameObject part) => part.Components.Any(it => it is IPointerClick or IPointerDown && it.Enabled);

    /// <summary>Moves the lists around the part until it is in sight, as a player would.</summary>
    public static void ScrollTo(GameObject part)
    {
        for (Transform? above = part.Transform.Parent; above != null; above = above.Parent)
        {
            if (above.GameObject.GetComponent<ScrollView>() is not { } list || part.Transform is not RectTransform rect) continue;
            Vector2 middle = list.Rect.InverseTransformPoint(rect.CanvasArea.Center);
            if (list.Rect.Area.Contains(middle)) continue;
            Vector2 room = Vector2.Max(Vector2.One, list.Content.Size - list.Rect.Size);
            Vector2 axes = new(list.Horizontal ? 1 : 0, list.Vertical ? 1 : 0);
            list.NormalizedPosition += (middle - list.Rect.Area.Center) / room * axes;
        }
    }

    private static Reach At(Vector2 point, GameObject part)
    {
        if (Math.Abs(point.X) > Screen.Width / 2 || Math.Abs(point.Y) > Screen.Height / 2) return new Reach(point, "lies off the screen");
        GameObject? hit = PointerInput.HitTest(point);
        if (Listener(hit) is { } listener && (listener == Listener(part) || Lineage(listener).Contains(part)))
            return new Reach(point, null);
        bool isCovered = hit != null && !Lineage(hit).Contains(part);
        return new Reach(point, isCovered ? $"is not hit: the pointer meets {Sight.Describe(hit!)}" : "takes no taps");
    }

    /// <summary>What hears a tap on this.</summary>
    public static GameObject? Listener(GameObject? from) => Lineage(from).FirstOrDefault(TakesTaps);

    private static IEnumerable<GameObject> Lineage(GameObject? part)
    {
        for (Transform? at = part?.Transform; at != null; at = at.Parent) yield return at.GameObject;
    }
}
