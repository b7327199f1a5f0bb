using System.Numerics;

namespace Kestrune.Engine;

/// <summary>A picture laid along a line again and again, and running along it, as lightning does between two points.</summary>
public sealed class Line : WorldRenderer
{
    private readonly List<Vector2> _points = [];

    public Sprite? Sprite { get; set; }

    /// <summary>Lies along the line from its left to its right edge, and must fit to itself there.</summary>
    public string Picture
    {
        get => Sprite?.Key ?? "";
        set => Sprite = Sprites.Find(value);
    }

    /// <summary>World units across.</summary>
    public float Width { get; set; } = 0.3f;

    /// <summary>Lengths of the picture by which it runs on in a second.</summary>
    public float Speed { get; set; }

    public float Opacity { get; set; } = 1;

    /// <summary>The line's points, in the object's own plane.</summary>
    public void SetPoints(params ReadOnlySpan<Vector2> points)
    {
        _points.Clear();
        _points.AddRange(points);
    }

    protected internal override void Draw(DrawList list, Camera camera, in Matrix3x2 toCanvas)
    {
        if (Sprite == null || _points.Count < 2 || Opacity <= 0) return;
        float unit = Width / Sprite.Height, length = Sprite.Width * unit;
        TextureRegion region = Sprite.Region(toCanvas.M11 * unit * Screen.PixelsPerUnit);
        if (region.IsEmpty) return;

        Color colour = Color.WithAlpha(Color.A / 255f * Opacity);
        float passed = (float)(Time.Now * Speed % 1) * length;
        for (int i = 1; i < _points.Count; i++)
        {
            Vector2 from = _points[i - 1], way = _points[i] - from;
            float whole = way.Length();
            if (whole < 1e-4f) continue;
            (float sin, float cos) = (way.Y / whole, way.X / whole);
            Matrix3x2 along = new Matrix3x2(cos, sin, -sin, cos, from.X, from.Y) * toCanvas;
            Strip.Draw(list, along, 0, whole, new Box(passed, -Width / 2, length, Width), region, colour, Look);
            // The picture goes on round the corner where it was cut.
            passed -= whole;
        }
    }
}
