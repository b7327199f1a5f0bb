using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Kestrune.Engine;

/// <summary>A colour with straight alpha, a byte a channel.</summary>
public readonly record struct Color(byte R, byte G, byte B, byte A = 255)
{
    public static readonly Color White = new(255, 255, 255);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Transparent = new(255, 255, 255, 0);

    public Color WithAlpha(float alpha) => new(R, G, B, (byte)(Math.Clamp(alpha, 0, 1) * 255 + 0.5f));

    public static Color Lerp(Color a, Color b, float t)
    {
        t = Math.Clamp(t, 0, 1);
        return new Color(Mix(a.R, b.R, t), Mix(a.G, b.G, t), Mix(a.B, b.B, t), Mix(a.A, b.A, t));
    }

    private static byte Mix(byte a, byte b, float t) => (byte)(a + (b - a) * t + 0.5f);

    /// <summary>Reads #rgb, #rrggbb, #rrggbbaa and the common names.</summary>
    public static bool TryParse(string text, out Color colour)
    {
        string hex = text.Trim().ToLowerInvariant() switch
        {
            "white" => "#ffffff", "black" => "#000000", "red" => "#ff0000", "green" => "#008000", "blue" => "#0000ff",
            "yellow" => "#ffeb04", "orange" => "#ffa500", "purple" => "#800080", "cyan" => "#00ffff", "lime" => "#00ff00",
            "grey" or "gray" => "#808080", "clear" => "#ffffff00",
            var other => other,
        };
        colour = White;
        if (hex.Length is not (4 or 7 or 9) || hex[0] != '#') return false;
        if (hex.Length == 4) hex = $"#{hex[1]}{hex[1]}{hex[2]}{hex[2]}{hex[3]}{hex[3]}";
        if (!uint.TryParse(hex.AsSpan(1), System.Globalization.NumberStyles.HexNumber, null, out uint value)) return false;
        if (hex.Length == 7) value = value << 8 | 0xff;
        colour = new Color((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
        return true;
    }

    public static Color Parse(string text) =>
        TryParse(text, out Color colour) ? colour : throw new FormatException($"'{text}' is not a colour");
}

/// <summary>
/// How a quad's pixels are changed on their way to the screen. It travels with the corners, so that grey buttons,
/// flashing monsters and glowing sparks share one draw call with everything else.
/// </summary>
public readonly record struct Look(byte Grey = 0, byte Flash = 0, byte Glow = 0)
{
    public static readonly Look Plain = default;
    public static readonly Look Greyed = new(Grey: 255);

    /// <summary>Adds its light to what is behind instead of covering it.</summary>
    public static readonly Look Additive = new(Glow: 255);
}

[StructLayout(LayoutKind.Sequential)]
public struct Vertex
{
    public Vector2 Position;
    public Vector2 Uv;
    public Color Color;
    public Look Look;
    public byte Unused;
}

/// <summary>A part of a texture that holds one picture or glyph.</summary>
public readonly record struct TextureRegion(int Texture, float U0, float V0, float U1, float V1)
{
    public bool IsEmpty => Texture == 0;
}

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
    private bool _hasNewClip;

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
        _hasNewClip = true;
        while (Batches.Count > 0 && Batches[^1].FirstQuad >= quads) Batches.RemoveAt(Batches.Count - 1);
        if (Batches.Count > 0) Batches[^1] = Batches[^1] with { QuadCount = quads - Batches[^1].FirstQuad };
    }

    internal Box? Clip => _clip;

    public void PushClip(Box area)
    {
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

    public void Triangle(Vector2 a, Vector2 uvA, Vector2 b, Vector2 uvB, Vector2 c, Vector2 uvC, int texture, Color colour, Look look = default)
    {
        Vertex[] all = Reserve(texture, out int at);
        Set(ref all[at], a.X, a.Y, uvA.X, uvA.Y, colour, look);
        Set(ref all[at + 1], b.X, b.Y, uvB.X, uvB.Y, colour, look);
        Set(ref all[at + 2], c.X, c.Y, uvC.X, uvC.Y, colour, look);
        all[at + 3] = all[at + 2];
    }

    private Vertex[] Reserve(int texture, out int at)
    {
        Span<Batch> batches = CollectionsMarshal.AsSpan(Batches);
        if (batches.Length > 0 && batches[^1].Texture == texture && (!_hasNewClip || batches[^1].Clip == _clip)) batches[^1].QuadCount++;
        else Batches.Add(new Batch { Texture = texture, FirstQuad = QuadCount, QuadCount = 1, Clip = _clip });
        _hasNewClip = false;
        at = QuadCount++ * 4;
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
