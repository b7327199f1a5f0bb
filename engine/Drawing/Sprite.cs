using System.Collections.Concurrent;
using System.Numerics;
using SkiaSharp;

namespace Kestrune.Engine;

/// <summary>
/// A picture that can be drawn. Its pixels are made in the background for the size at which it is seen, in steps of
/// two, so that it stays sharp in every window and cheap when small.
/// </summary>
public sealed class Sprite(Picture picture)
{
    private const int Steps = 5;   // quarter, half, natural, double and fourfold size
    private readonly TextureRegion[] _regions = new TextureRegion[Steps];
    private int _requested, _device;

    public string Key => Picture.Key;
    public Picture Picture { get; } = picture;
    public float Width => Picture.Width;
    public float Height => Picture.Height;
    public Vector2 Size => new(Width, Height);

    /// <summary>The best pixels at hand for this many pixels a unit; none until the first are ready.</summary>
    public TextureRegion Region(float pixelsPerUnit)
    {
        if (_device != Textures.DeviceNumber) StartOver();
        int step = pixelsPerUnit <= 0.25f ? 0 : pixelsPerUnit <= 0.5f ? 1 : pixelsPerUnit <= 1.05f ? 2 : pixelsPerUnit <= 2.1f ? 3 : 4;
        if (!_regions[step].IsEmpty) return _regions[step];
        if ((_requested & 1 << step) == 0)
        {
            _requested |= 1 << step;
            Sprites.Rasterise(this, step);
        }
        for (int other = step + 1; other < Steps; other++)
            if (!_regions[other].IsEmpty) return _regions[other];
        for (int other = step - 1; other >= 0; other--)
            if (!_regions[other].IsEmpty) return _regions[other];
        return default;
    }

    /// <summary>Pixels on another device are none here.</summary>
    private void StartOver()
    {
        Array.Clear(_regions);
        _requested = 0;
        _device = Textures.DeviceNumber;
    }

    internal static float ScaleOf(int step) => MathF.Pow(2, step - 2);

    internal void SetRegion(int step, TextureRegion region) => _regions[step] = region;

    /// <summary>Gives back the memory of a large picture. Should it be seen again, it is made again.</summary>
    internal void Forget()
    {
        if (_device != Textures.DeviceNumber) return;
        for (int step = 0; step < Steps; step++)
            if (Textures.TryFree(_regions[step]))
            {
                _regions[step] = default;
                _requested &= ~(1 << step);
            }
    }
}

/// <summary>All sprites by key, and the workers that turn them into pixels.</summary>
public static class Sprites
{
    private static readonly Dictionary<string, Sprite?> _byKey = [];
    private static readonly ConcurrentQueue<(Sprite Sprite, int Step, SKBitmap Pixels)> _ready = new();
    private static int _pending;

    public static PictureLibrary Library { get; set; } = new(Path.Combine(ContentFolder.Sources, "pictures"));

    /// <summary>Makes a whole key of one that names no picture; the game knows where its atlases lie.</summary>
    public static Func<string, string>? CompleteKey { get; set; }

    /// <summary>Pictures that are still being drawn; 0 means that a screenshot shows everything.</summary>
    public static int Pending => _pending;

    /// <summary>The sprite of a key, or none when there is no such picture.</summary>
    public static Sprite? Find(string key)
    {
        if (_byKey.TryGetValue(key, out Sprite? sprite)) return sprite;
        Picture? picture = null;
        try { picture = Library.Find(key) ?? (CompleteKey?.Invoke(key) is { } full && full != key ? Library.Find(full) : null); }
        catch (Exception e) { Log.Error($"{key}: {e.Message}"); }
        return _byKey[key] = picture == null ? null : new Sprite(picture);
    }

    internal static void Rasterise(Sprite sprite, int step)
    {
        if (!Textures.Device.IsVisible) return;
        Interlocked.Increment(ref _pending);
        Task.Run(() =>
        {
            try { _ready.Enqueue((sprite, step, sprite.Picture.Rasterise(Sprite.ScaleOf(step)))); }
            catch (Exception e)
            {
                Log.Error($"{sprite.Key}: {e}");
                Interlocked.Decrement(ref _pending);
            }
        });
    }

    /// <summary>Takes finished pixels to the device, a few each frame so that none of them stutters.</summary>
    public static void Upload(int mostPixels = 2_000_000)
    {
        while (mostPixels > 0 && _ready.TryDequeue(out var done))
        {
            using SKBitmap pixels = done.Pixels;
            done.Sprite.SetRegion(done.Step, Textures.Add(pixels));
            mostPixels -= pixels.Width * pixels.Height;
            Interlocked.Decrement(ref _pending);
        }
    }

    internal static void Clear()
    {
        _byKey.Clear();
        while (_ready.TryDequeue(out var done))
        {
            done.Pixels.Dispose();
            Interlocked.Decrement(ref _pending);
        }
    }
}
