using System.Numerics;
using SkiaSharp;

namespace Kestrune.Engine;

/// <summary>
/// A picture that can be drawn. Its pixels are made in the background for the size at which it is seen, in steps of
/// two, so that it stays sharp in every window and cheap when small.
/// </summary>
public sealed class Sprite(Picture picture)
{
    private const int Steps = 5, Natural = 2;   // quarter, half, natural, double and fourfold size
    private readonly TextureRegion[] _regions = new TextureRegion[Steps];
    private readonly long[] _lastSeen = new long[Steps];
    private int _requested, _generation;

    public string Key => Picture.Key;
    public Picture Picture { get; } = picture;
    public float Width => Picture.Width;
    public float Height => Picture.Height;
    public Vector2 Size => new(Width, Height);

    /// <summary>The best pixels at hand for this many pixels a unit; none until the first are ready.</summary>
    public TextureRegion Region(float pixelsPerUnit)
    {
        if (_generation != Textures.Generation) StartOver();
        int step = StepFor(pixelsPerUnit);
        while (step > Natural && IsWasteful(step)) step--;
        if (!_regions[step].IsEmpty) return Seen(step);
        if (!Textures.Device.IsVisible) return default;
        if ((_requested & 1 << step) == 0) Request(step);
        for (int other = step + 1; other < Steps; other++)
            if (!_regions[other].IsEmpty) return Seen(other);
        for (int other = step - 1; other >= 0; other--)
            if (!_regions[other].IsEmpty) return Seen(other);
        Sprites.Misses++;
        return default;
    }

    /// <summary>The frame in which these pixels were last asked for.</summary>
    internal long LastSeen(int step) => _lastSeen[step];

    /// <summary>These pixels have left the device. Should they be wanted again, they are made again.</summary>
    internal void Forget(int step)
    {
        _regions[step] = default;
        _requested &= ~(1 << step);
    }

    private static int StepFor(float pixelsPerUnit) =>
        pixelsPerUnit <= 0.25f ? 0 : pixelsPerUnit <= 0.5f ? 1 : pixelsPerUnit <= 1.05f ? 2 : pixelsPerUnit <= 2.1f ? 3 : 4;

    private static float ScaleOf(int step) => (1 << step) / (float)(1 << Natural);

    /// <summary>What is blown up to more pixels than the window has is a glow or a fan of rays, and nobody looks for its edges.</summary>
    private bool IsWasteful(int step) => step > StepFor(Screen.PixelsPerUnit)
        && Width * Height * ScaleOf(step) * ScaleOf(step) > Screen.Viewport.Width * Screen.Viewport.Height;

    private TextureRegion Seen(int step)
    {
        _lastSeen[step] = Time.FrameCount;
        return _regions[step];
    }

    private void Request(int step)
    {
        _requested |= 1 << step;
        Sprites.Order(Key, () => Picture.Rasterise(ScaleOf(step)), pixels => Take(step, pixels));
    }

    private void Take(int step, SKBitmap pixels)
    {
        _lastSeen[step] = Time.FrameCount;
        _regions[step] = Textures.IsSmall(pixels)
            ? Textures.Add(pixels)
            : LargePictures.Add(this, step, pixels.Width, pixels.Height, pixels.GetPixelSpan());
    }

    /// <summary>The textures have started over without its pixels.</summary>
    private void StartOver()
    {
        Array.Clear(_regions);
        _requested = 0;
        _generation = Textures.Generation;
    }
}
