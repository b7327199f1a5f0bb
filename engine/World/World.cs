using System.Numerics;

namespace Kestrune.Engine;

/// <summary>Something that shows in the world, as a flat picture at a depth.</summary>
public abstract class WorldRenderer : Component
{
    /// <summary>Higher layers are in front, whatever their depth.</summary>
    public int Layer { get; set; }

    /// <summary>Within a layer, before depth.</summary>
    public int Order { get; set; }

    public Color Color { get; set; } = Color.White;
    public Look Look { get; set; }

    internal long SortKey;

    /// <summary>Whether the world lists it, and whether that entry still counts.</summary>
    internal bool IsListed, IsShown;

    protected internal override void OnEnable() => World.Add(this);
    protected internal override void OnDisable() => World.Remove(this);

    /// <summary>Draws itself; <paramref name="toCanvas"/> puts the object's plane on the canvas.</summary>
    protected internal abstract void Draw(DrawList list, Camera camera, in Matrix3x2 toCanvas);
}

/// <summary>Everything that shows in the world, drawn from back to front through the active camera.</summary>
public static class World
{
    private static readonly List<WorldRenderer> _all = [];
    private static readonly Comparison<WorldRenderer> _byDepth = static (a, b) => a.SortKey.CompareTo(b.SortKey);
    private static int _count, _left;

    internal static void Add(WorldRenderer renderer)
    {
        if (!renderer.IsListed) _all.Add(renderer);
        renderer.IsListed = renderer.IsShown = true;
    }

    /// <summary>Only marks it: in a full fight hundreds leave in one frame, and each would search the whole list.</summary>
    internal static void Remove(WorldRenderer renderer)
    {
        renderer.IsShown = false;
        // Without a window no drawing comes to sweep.
        if (++_left > _all.Count / 2) Sweep();
    }

    private static void Sweep()
    {
        _left = 0;
        _all.RemoveAll(static it => !(it.IsListed = it.IsShown));
    }

    internal static void Draw(DrawList list)
    {
        if (Camera.Main is not { IsActiveAndEnabled: true } camera) return;
        if (_left > 0) Sweep();
        for (int i = 0; i < _all.Count; i++)
        {
            WorldRenderer it = _all[i];
            // Layer, order, then far before near; what is level keeps the order in which it came.
            long depth = 0x7fffff - (long)Math.Clamp(it.Transform.Position.Z * 1000, -0x3fffff, 0x3fffff);
            it.SortKey = (long)(it.Layer + 128) << 52 | (long)(it.Order + 2048) << 40 | (depth & 0xffffff) << 16 | (uint)(_count++ & 0xffff);
        }
        _count = 0;
        _all.Sort(_byDepth);
        List<WorldRenderer>? failed = null;
        for (int i = 0; i < _all.Count; i++)
        {
            WorldRenderer it = _all[i];
            if (!camera.TryProject(it.Transform, out Matrix3x2 toCanvas)) continue;
            try { it.Draw(list, camera, toCanvas); }
            catch (Exception e)
            {
                Log.Error(e);
                (failed ??= []).Add(it);
            }
        }
        // They would fail in every frame from now on. Switching one off takes it out of the list that was just walked.
        failed?.ForEach(it => it.Enabled = false);
    }
}

/// <summary>
/// Looks along z onto flat pictures. Its distance is the zoom: a picture at the distance <see cref="UnitDistance"/>
/// shows one world unit as <see cref="PixelsPerUnit"/> canvas units, nearer ones larger, farther ones smaller.
/// </summary>
public sealed class Camera : Component
{
    public static Camera? Main { get; private set; }

    public float PixelsPerUnit { get; set; } = 100;
    public float UnitDistance { get; set; } = 10;

    /// <summary>Where the centre of its view lies on the canvas.</summary>
    public Vector2 CanvasOffset { get; set; }

    protected internal override void OnEnable() => Main = this;
    protected internal override void OnDisable()
    {
        if (Main == this) Main = null;
    }

    /// <summary>Canvas units for one world unit at this depth; 0 behind the camera.</summary>
    public float ScaleAt(float z)
    {
        float distance = z - Transform.Position.Z;
        return distance < 0.1f ? 0 : PixelsPerUnit * UnitDistance / distance;
    }

    public Vector2 WorldToCanvas(Vector3 point)
    {
        Vector3 eye = Transform.Position;
        return (new Vector2(point.X, point.Y) - new Vector2(eye.X, eye.Y)) * ScaleAt(point.Z) + CanvasOffset;
    }

    internal bool TryProject(Transform it, out Matrix3x2 toCanvas)
    {
        toCanvas = it.WorldMatrix;
        Vector3 eye = Transform.Position;
        float scale = ScaleAt(it.Position.Z);
        if (scale <= 0) return false;
        toCanvas.M31 -= eye.X;
        toCanvas.M32 -= eye.Y;
        toCanvas *= Matrix3x2.CreateScale(scale);
        toCanvas.M31 += CanvasOffset.X;
        toCanvas.M32 += CanvasOffset.Y;
        return true;
    }
}

/// <summary>A picture in the world; 100 picture units are one world unit, and its pivot lies on the object.</summary>
public sealed class SpriteRenderer : WorldRenderer
{
    public const float PictureUnits = 100;

    public Sprite? Sprite { get; set; }

    public string Picture
    {
        get => Sprite?.Key ?? "";
        set => Sprite = value.Length == 0 ? null : Sprites.Find(value);
    }

    public bool Flip { get; set; }

    /// <summary>Width in picture units from the left edge on, 0 for the picture's own. Its slice says which ends keep their shape.</summary>
    public float Width { get; set; }

    protected internal override void Draw(DrawList list, Camera camera, in Matrix3x2 toCanvas)
    {
        if (Sprite == null || Color.A == 0) return;
        float scale = MathF.Sqrt(toCanvas.M11 * toCanvas.M11 + toCanvas.M12 * toCanvas.M12);
        TextureRegion region = Sprite.Region(scale / PictureUnits * Screen.PixelsPerUnit);
        if (region.IsEmpty) return;
        if (Flip) region = region with { U0 = region.U1, U1 = region.U0 };
        var pivot = Sprite.Picture.Pivot;
        var area = new Box(-pivot.X / PictureUnits, (pivot.Y - Sprite.Height) / PictureUnits, Sprite.Width / PictureUnits, Sprite.Height / PictureUnits);
        if (Width > 0) DrawStretched(list, toCanvas, area, region, Sprite.Picture.Slice);
        else list.Quad(toCanvas, area, region, Color, Look);
    }

    private void DrawStretched(DrawList list, in Matrix3x2 toCanvas, Box area, in TextureRegion region, Insets slice)
    {
        // What is narrower than its two ends shrinks them.
        float ends = MathF.Min(1, Width / MathF.Max(1, slice.Left + slice.Right)), du = (region.U1 - region.U0) / Sprite!.Width;
        ReadOnlySpan<float> x = [0, slice.Left * ends, Width - slice.Right * ends, Width];
        ReadOnlySpan<float> u = [region.U0, region.U0 + slice.Left * du, region.U1 - slice.Right * du, region.U1];
        for (int i = 0; i < 3; i++)
            if (x[i + 1] - x[i] > 0.01f)
                list.Quad(toCanvas, area with { X = area.X + x[i] / PictureUnits, Width = (x[i + 1] - x[i]) / PictureUnits }, region with { U0 = u[i], U1 = u[i + 1] }, Color, Look);
    }
}
