using System.Numerics;
using Kestrune.Tests.Engine;

namespace Kestrune.Tests.Whole;

/// <summary>Finds what a tap would hit although something opaque hides it, by looking at the pixels of the whole screen.</summary>
internal sealed class HiddenTaps : IDisposable
{
    private const float Opaque = 0.95f, Visible = 0.2f;

    /// <summary>Flat, so that no narrow strip is missed.</summary>
    private static readonly Vector2 Grid = new(24, 8);

    /// <summary>Sparks and badges may lie over a button, but nothing of this size.</summary>
    private const float Fingertip = 48 * 48;

    /// <summary>They point at something, or fly by.</summary>
    private static readonly string[] Passing = [nameof(GuideUIView), nameof(FlyTipsUIView)];

    private readonly SeeingDevice _device = new();
    private Vertex[] _corners = [];
    private Batch[] _batches = [];

    public void Dispose() => _device.Dispose();

    /// <summary>Names each such part once, and what hides it.</summary>
    public List<string> Find()
    {
        List<CanvasGroup> passing = [.. Sight.Roots().Where(root => Passing.Contains(root.Name)).Select(root => root.GetOrAddComponent<CanvasGroup>())];
        passing.ForEach(group => group.Alpha = 0);
        DrawList frame = WholeFrame();
        (_corners, _batches) = (frame.Vertices[..(frame.QuadCount * 4)], [.. frame.Batches]);
        var areas = from y in Steps(Screen.Height, Grid.Y)
                    from x in Steps(Screen.Width, Grid.X)
                    let at = new Vector2(x, y)
                    let part = Reach.Listener(PointerInput.HitTest(at))
                    where part != null
                    group at by part;
        List<string> found = [];
        foreach (var area in areas.ToList())
        {
            // What adorns a button often lies beside it in their cell.
            Range own = QuadsOf(IsCell(area.Key.Transform.Parent) ? area.Key.Transform.Parent!.GameObject : area.Key);
            (int cover, int points) = area.Select(at => CoverAt(at, own)).OfType<int>().CountBy(quad => quad).DefaultIfEmpty().MaxBy(it => it.Value);
            if (points * Grid.X * Grid.Y >= Fingertip) found.Add($"{Sight.Describe(area.Key)} under {OwnerOf(cover)}");
        }
        passing.ForEach(group => group.Alpha = 1);
        return found;
    }

    private static bool IsCell(Transform? it) =>
        it is RectTransform { CanvasArea: var area } && area.Width * area.Height < Screen.Width * Screen.Height / 8;

    /// <summary>A curtain that opens, or letters that have come, move all that follows.</summary>
    private static DrawList WholeFrame()
    {
        for (int quads = -1; quads != SeeingDevice.Collect().QuadCount; quads = FrameRenderer.List.QuadCount) { }
        return FrameRenderer.List;
    }

    private static IEnumerable<float> Steps(float size, float step)
    {
        for (float at = (step - size) / 2; at < size / 2; at += step) yield return at;
    }

    /// <summary>What is missing without the part. All that belongs to it is drawn in one go.</summary>
    private Range QuadsOf(GameObject part)
    {
        CanvasGroup group = part.GetOrAddComponent<CanvasGroup>();
        (float alpha, group.Alpha) = (group.Alpha, 0);
        DrawList rest = FrameRenderer.Collect();
        group.Alpha = alpha;
        // A late picture or letter may have joined the rest since.
        int first = 0, common = Math.Min(rest.QuadCount, _corners.Length / 4);
        while (first < common && rest.Vertices[first * 4].Equals(_corners[first * 4])) first++;
        return first..(first + _corners.Length / 4 - common);
    }

    private string OwnerOf(int quad) => Sight.Roots().SelectMany(Sight.Below)
        .Where(part => QuadsOf(part) is var own && own.Start.Value <= quad && quad < own.End.Value)
        .Select(Sight.Describe).LastOrDefault("the world");

    /// <summary>Something opaque in front of the part, where that would be seen.</summary>
    private int? CoverAt(Vector2 at, Range own)
    {
        int? cover = null;
        foreach (Batch batch in _batches.Reverse())
        {
            if (batch.Clip?.Contains(at) == false) continue;
            for (int quad = batch.FirstQuad + batch.QuadCount - 1; quad >= Math.Max(batch.FirstQuad, own.Start.Value); quad--)
            {
                float alpha = AlphaAt(at, _corners.AsSpan(quad * 4, 4), batch.Texture);
                if (quad >= own.End.Value && alpha > Opaque) cover ??= quad;
                if (quad < own.End.Value && alpha > Visible) return cover;
            }
        }
        return null;
    }

    private float AlphaAt(Vector2 at, ReadOnlySpan<Vertex> quad, int texture)
    {
        Vector2 corner = quad[0].Position, right = quad[1].Position - corner, down = quad[3].Position - corner, way = at - corner;
        float area = Cross(right, down), x = Cross(way, down) / area, y = Cross(right, way) / area;
        if (!(x is >= 0 and <= 1 && y is >= 0 and <= 1)) return 0;
        Vector2 uv = quad[0].Uv + x * (quad[1].Uv - quad[0].Uv) + y * (quad[3].Uv - quad[0].Uv);
        return quad[0].Color.A / 255f * _device.AlphaAt(texture, uv);

        static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
    }
}
