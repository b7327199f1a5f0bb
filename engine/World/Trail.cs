using System.Numerics;

namespace Kestrune.Engine;

/// <summary>A ribbon along the way that an object has taken. It thins out and fades towards its end.</summary>
public sealed class Trail : WorldRenderer
{
    /// <summary>Steps shorter than this, in world units, lengthen the last piece instead of starting a new one.</summary>
    private const float ShortestStep = 0.04f;

    private readonly (Vector2 At, double Time)[] _way = new (Vector2, double)[48];
    private int _count;

    /// <summary>Seconds for which a place is remembered.</summary>
    public float Life { get; set; } = 0.25f;

    /// <summary>World units across, where the object is.</summary>
    public float Width { get; set; } = 0.12f;

    /// <summary>Colour at the far end; the near end has the colour itself.</summary>
    public Color End { get; set; } = Color.Transparent;

    /// <summary>Forgets the way, so that an object that is used again draws no line from where it was.</summary>
    public void Clear() => _count = 0;

    protected internal override void OnEnable()
    {
        Clear();
        base.OnEnable();
    }

    protected internal override void Draw(DrawList list, Camera camera, in Matrix3x2 toCanvas)
    {
        Vector3 place = Transform.Position;
        Remember(new Vector2(place.X, place.Y));
        // Soft edges: the pieces wear the cross-section of a beam.
        if (_count < 2 || Soft is not { } soft || soft.Region(1) is not { IsEmpty: false } region) return;

        region = region with { V0 = (region.V0 + region.V1) / 2, V1 = (region.V0 + region.V1) / 2 };
        Vector2 from = Edge(0, camera, place.Z, out Vector2 a, out Vector2 b);
        for (int i = 1; i < _count; i++)
        {
            Vector2 to = Edge(i, camera, place.Z, out Vector2 c, out Vector2 d);
            if (from != to) list.Quad(a, b, d, c, region, Color.Lerp(Color, End, Age(i)), Look);
            (from, a, b) = (to, c, d);
        }
    }

    private static Sprite? Soft => Sprites.Find("Effect/beam");

    private float Age(int i) => Math.Clamp((float)(Time.Now - _way[i].Time) / Life, 0, 1);

    private Vector2 Edge(int i, Camera camera, float z, out Vector2 left, out Vector2 right)
    {
        Vector2 at = _way[i].At;
        Vector2 along = _way[Math.Max(0, i - 1)].At - _way[Math.Min(_count - 1, i + 1)].At;
        Vector2 across = along == default ? default : Vector2.Normalize(new Vector2(-along.Y, along.X)) * (Width / 2 * (1 - Age(i)));
        left = camera.WorldToCanvas(new Vector3(at + across, z));
        right = camera.WorldToCanvas(new Vector3(at - across, z));
        return at;
    }

    /// <summary>The newest place comes first.</summary>
    private void Remember(Vector2 at)
    {
        while (_count > 0 && Time.Now - _way[_count - 1].Time > Life) _count--;
        if (_count < 2 || Vector2.Distance(_way[1].At, at) >= ShortestStep)
        {
            _count = Math.Min(_count + 1, _way.Length);
            Array.Copy(_way, 0, _way, 1, _count - 1);
        }
        _way[0] = (at, Time.Now);
    }
}
