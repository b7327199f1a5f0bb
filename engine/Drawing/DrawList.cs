/*
 * Gathers a frame's quads as four vertices each and groups neighbours into batches. Each drawing
 * method gets its slot from Reserve, which extends the last batch or opens another, then fills all
 * four corners. Pushing and popping clips only changes state that the next Reserve reads. Clear
 * starts a frame, and TakeBackTo drops the newest quads again.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Kestrune.Engine;

/// <summary>Quads in a row that share texture and clip, and so one draw call.</summary>
public struct Batch
{
    public int Texture, FirstQuad, QuadCount;
    public Box? Clip;
}

/// <summary>All quads of a frame, in canvas units and in drawing order, cut into runs of one texture and clip.</summary>
public sealed class DrawList
{
    private readonly List<Box> _clips = [];
    private Box? _clip;
    /// <summary>
    /// Set when the current clip may differ from the last batch's; while it is false, Reserve can
    /// skip comparing the boxes.
    /// </summary>
    private bool _hasNewClip;

    /// <summary>
    /// Only the first QuadCount * 4 entries count; those behind are left over from earlier drawing.
    /// </summary>
    public Vertex[] Vertices = new Vertex[4 * 4096];
    public int QuadCount;
    public readonly List<Batch> Batches = [];

    public void Clear()
    {
        QuadCount = 0;
        Batches.Clear();
        _clips.Clear();
        _clip = null;
    }

    /// <summary>Keeps only this many quads, the first ones.</summary>
    internal void TakeBackTo(int quads)
    {
        QuadCount = quads;
        // The batch that is last after the cut may have another clip than the current one, so the
        // next quad must compare.
        _hasNewClip = true;
        while (Batches.Count > 0 && Batches[^1].FirstQuad >= quads) Batches.RemoveAt(Batches.Count - 1);
        // The loop leaves a batch that starts before the cut, so it keeps at least one quad:
        // starting at 10 and cut to 12, it keeps 2.
        if (Batches.Count > 0) Batches[^1] = Batches[^1] with { QuadCount = quads - Batches[^1].FirstQuad };
    }

    internal Box? Clip => _clip;

    public void PushClip(Box area)
    {
        // Each entry is already cut by all outer ones, so PopClip need only read the new top.
        Box clip = _clip is { } outer ? outer.Intersect(area) : area;
        _clips.Add(clip);
        _clip = clip;
        _hasNewClip = true;
    }

    public void PopClip()
    {
        _clips.RemoveAt(_clips.Count - 1);
        _clip = _clips.Count == 0 ? null : _clips[^1];
        _hasNewClip = true;
    }

    /// <summary>Draws a region over an upright rectangle of the plane that <paramref name="matrix"/> puts on the canvas.</summary>
    public void Quad(in Matrix3x2 matrix, in Box area, in TextureRegion region, Color colour, Look look = default)
    {
        Vertex[] all = Reserve(region.Texture, out int at);
        float x0 = area.X, y0 = area.Y, x1 = x0 + area.Width, y1 = y0 + area.Height;
        // Each corner is the sum of a part from x, which includes the translation, and a part from
        // y. Four sums then replace four full transforms.
        float ax = x0 * matrix.M11 + matrix.M31, bx = x1 * matrix.M11 + matrix.M31;
        float ay = x0 * matrix.M12 + matrix.M32, by = x1 * matrix.M12 + matrix.M32;
        float cx = y0 * matrix.M21, dx = y1 * matrix.M21, cy = y0 * matrix.M22, dy = y1 * matrix.M22;
        Set(ref all[at], ax + dx, ay + dy, region.U0, region.V0, colour, look);
        Set(ref all[at + 1], bx + dx, by + dy, region.U1, region.V0, colour, look);
        Set(ref all[at + 2], bx + cx, by + cy, region.U1, region.V1, colour, look);
        Set(ref all[at + 3], ax + cx, ay + cy, region.U0, region.V1, colour, look);
    }

    /// <summary>Draws a region over any four corners: upper left, upper right, lower right, lower left.</summary>
    public void Quad(Vector2 a, Vector2 b, Vector2 c, Vector2 d, in TextureRegion region, Color colour, Look look = default)
    {
        Vertex[] all = Reserve(region.Texture, out int at);
        Set(ref all[at], a.X, a.Y, region.U0, region.V0, colour, look);
        Set(ref all[at + 1], b.X, b.Y, region.U1, region.V0, colour, look);
        Set(ref all[at + 2], c.X, c.Y, region.U1, region.V1, colour, look);
        Set(ref all[at + 3], d.X, d.Y, region.U0, region.V1, colour, look);
    }

    public void Triangle(Vector2 a, Vector2 uvA, Vector2 b, Vector2 uvB, Vector2 c, Vector2 uvC,
        int texture, Color colour, Look look = default)
    {
        Vertex[] all = Reserve(texture, out int at);
        Set(ref all[at], a.X, a.Y, uvA.X, uvA.Y, colour, look);
        Set(ref all[at + 1], b.X, b.Y, uvB.X, uvB.Y, colour, look);
        Set(ref all[at + 2], c.X, c.Y, uvC.X, uvC.Y, colour, look);
        // The repeated corner leaves one half of the quad without area, so only the triangle
        // shows.
        all[at + 3] = all[at + 2];
    }

    private Vertex[] Reserve(int texture, out int at)
    {
        Span<Batch> batches = CollectionsMarshal.AsSpan(Batches);
        // The span lets the count change inside the list, where the indexer would give a copy. A
        // clip pushed and popped with nothing drawn between does not split the batch.
        if (batches.Length > 0 && batches[^1].Texture == texture && (!_hasNewClip || batches[^1].Clip == _clip)) batches[^1].QuadCount++;
        else Batches.Add(new Batch { Texture = texture, FirstQuad = QuadCount, QuadCount = 1, Clip = _clip });
        _hasNewClip = false;
        at = QuadCount++ * 4;
        // Growing replaces the array, so callers must write to the one returned here.
        if (at + 4 > Vertices.Length) Array.Resize(ref Vertices, Vertices.Length * 2);
        return Vertices;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static void Set(ref Vertex v, float x, float y, float u, float w, Color colour, Look look)
    {
        v.Position = new Vector2(x, y);
        v.Uv = new Vector2(u, w);
        v.Color = colour;
        v.Look = look;
    }
}
