using System.Collections.Concurrent;
using System.Diagnostics;
using SkiaSharp;

namespace Kestrune.Engine;

/// <summary>All sprites by key, and the way of their pixels from the painters to the device.</summary>
public static class Sprites
{
    private static readonly TimeSpan _uploadTime = TimeSpan.FromMilliseconds(1.5);

    private static readonly Dictionary<string, Sprite?> _byKey = [];
    private static readonly Dictionary<Picture, Sprite> _rims = [];
    private static readonly ConcurrentQueue<(SKBitmap Pixels, int Generation, Action<SKBitmap> Take)> _painted = new();
    private static int _pending;

    public static PictureLibrary Library { get; set; } = new(Path.Combine(ContentFolder.Sources, "pictures"));

    /// <summary>Makes a whole key of one that names no picture; the game knows where its atlases lie.</summary>
    public static Func<string, string>? CompleteKey { get; set; }

    /// <summary>Pictures and letters that are still being drawn; 0 means that a screenshot shows everything.</summary>
    public static int Pending => _pending;

    /// <summary>Counts each time that something was to be drawn and had no pixels yet.</summary>
    internal static int Misses { get; set; }

    /// <summary>The sprite of a key, or none for an empty key and when there is no such picture.</summary>
    public static Sprite? Find(string key)
    {
        if (key.Length == 0) return null;
        if (_byKey.TryGetValue(key, out Sprite? sprite)) return sprite;
        Picture? picture = null;
        try { picture = FindPicture(key); }
        catch (Exception e) { Log.Error($"{key}: {e.Message}"); }
        return _byKey[key] = picture == null ? null : new Sprite(picture);
    }

    /// <summary>What lies behind a picture with a line around it (see <see cref="Rim"/>).</summary>
    internal static Sprite RimOf(Picture picture)
    {
        if (!_rims.TryGetValue(picture, out Sprite? rim)) _rims[picture] = rim = new Sprite(Rim.Of(picture));
        return rim;
    }

    /// <summary>From any thread.</summary>
    internal static Picture? FindPicture(string key) =>
        Library.Find(key) ?? (CompleteKey?.Invoke(key) is { } full && full != key ? Library.Find(full) : null);

    /// <param name="paint">Runs on a painter's thread.</param>
    /// <param name="take">Gets the pixels at the start of a later drawing.</param>
    internal static void Order(string what, Func<SKBitmap> paint, Action<SKBitmap> take)
    {
        int generation = Textures.Generation;
        Interlocked.Increment(ref _pending);
        Painters.Add(() =>
        {
            try { _painted.Enqueue((paint(), generation, take)); }
            catch (Exception e)
            {
                Log.Error($"{what}: {e}");
                Interlocked.Decrement(ref _pending);
            }
        });
    }

    /// <summary>Takes finished pixels to the device, a few each frame so that none of them stutters.</summary>
    public static void Upload()
    {
        long start = Stopwatch.GetTimestamp();
        while (Stopwatch.GetElapsedTime(start) < _uploadTime && _painted.TryDequeue(out var done))
        {
            using SKBitmap pixels = done.Pixels;
            if (done.Generation == Textures.Generation) done.Take(pixels);
            Interlocked.Decrement(ref _pending);
        }
    }

    internal static void Clear()
    {
        _byKey.Clear();
        _rims.Clear();
        while (_painted.TryDequeue(out var done))
        {
            done.Pixels.Dispose();
            Interlocked.Decrement(ref _pending);
        }
    }
}
