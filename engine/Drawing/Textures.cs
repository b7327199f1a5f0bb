using SkiaSharp;

namespace Kestrune.Engine;

/// <summary>
/// Packs small pictures and glyphs into shared pages, where they stay, so that most of a frame needs few draw calls. The others
/// are <see cref="LargePictures"/>.
/// </summary>
public static class Textures
{
    internal const int PageSize = 2048;

    private const int LargestSmall = 132 * 132, Margin = 1;

    /// <summary>Enough for every view of the game in a window of the usual size.</summary>
    private const int ReservedPages = 9;

    /// <summary>More shared pages than these hold mostly the letters of sizes that the window has no more.</summary>
    private const int UsualSharedPages = 4;

    /// <summary>The shares of the last page at which another one is borrowed, and if there is none, made.</summary>
    private const float HalfFull = 0.5f, NearlyFull = 0.75f;

    private static readonly List<Page> _pages = [];
    private static readonly Queue<int> _reserve = new();
    private static float _letterScale;
    private static byte[] _scratch = [];
    private static TextureRegion _white;

    public static IDrawDevice Device { get; private set; } = new NoDrawDevice();

    /// <summary>Each of them is 16 MB, and a stutter if it was made in play.</summary>
    public static int PagesMade { get; private set; }

    /// <summary>How many pages the letters and small pictures fill.</summary>
    public static float PagesFilled => _pages.Sum(page => page.Taken);

    /// <summary>Counts the fresh starts, so that who kept a region can tell that it is no longer there.</summary>
    internal static int Generation { get; private set; }

    /// <summary>Starts over on another device; everything drawn before is forgotten.</summary>
    public static void Use(IDrawDevice device)
    {
        Device = device;
        _reserve.Clear();
        PagesMade = 0;
        LargePictures.Clear();
        Sprites.Clear();
        ForgetSharedPages();
    }

    /// <summary>
    /// Each size of the window has letters of its own, and nothing leaves a shared page. So when the size has changed and
    /// many pages are full, all is painted anew into the pages that there are.
    /// </summary>
    internal static void ReclaimAfterResize()
    {
        if (_letterScale == Screen.TextPixelsPerUnit) return;
        _letterScale = Screen.TextPixelsPerUnit;
        if (_pages.Count <= UsualSharedPages) return;
        foreach (Page page in _pages) _reserve.Enqueue(page.Texture);
        LargePictures.EvictAll();
        ForgetSharedPages();
    }

    private static void ForgetSharedPages()
    {
        Generation++;
        _pages.Clear();
        _white = default;
        GlyphCache.Clear();
    }

    /// <summary>Makes the pages one a frame, before the game begins: later each would be a stutter.</summary>
    /// <param name="hasTime">Until then only those are made that are needed.</param>
    public static void Reserve(Func<bool>? hasTime = null) => MainLoop.StartRoutine(MakeReserve(hasTime));

    /// <summary>
    /// Once a frame: when the last page fills up, the large pictures lend one. If they need all of theirs, the next is made in a
    /// frame that has time, and not in the one that needs it.
    /// </summary>
    public static void PrepareInSpareTime()
    {
        if (_reserve.Count > 0 || _pages is not [.., { Taken: > HalfFull } last]) return;
        if (LargePictures.Lend() is { } lent) _pages.Add(new Page(lent));
        else if (last.Taken > NearlyFull && MainLoop.HasTime) _reserve.Enqueue(MakePage());
    }

    /// <summary>A plain white spot, for filled rectangles and lines.</summary>
    public static TextureRegion White
    {
        get
        {
            if (!_white.IsEmpty) return _white;
            Span<byte> pixels = stackalloc byte[4 * 4 * 4];
            pixels.Fill(255);
            TextureRegion spot = Add(4, 4, pixels);
            float u = (spot.U0 + spot.U1) / 2, v = (spot.V0 + spot.V1) / 2;
            return _white = new TextureRegion(spot.Texture, u, v, u, v);
        }
    }

    public static TextureRegion Add(SKBitmap bitmap) => Add(bitmap.Width, bitmap.Height, bitmap.GetPixelSpan());

    /// <summary>Main thread only.</summary>
    public static TextureRegion Add(int width, int height, ReadOnlySpan<byte> pixels)
    {
        foreach (Page page in _pages)
            if (page.TryPlace(width, height, out int x, out int y)) return page.Fill(x, y, width, height, pixels);

        var fresh = new Page(TakePage());
        _pages.Add(fresh);
        fresh.TryPlace(width, height, out int fx, out int fy);
        return fresh.Fill(fx, fy, width, height, pixels);
    }

    internal static bool IsSmall(SKBitmap picture) =>
        picture.Width * picture.Height <= LargestSmall && Math.Max(picture.Width, picture.Height) <= PageSize / 4;

    /// <summary>Pages that were made and never taken, or that the start has yet to make.</summary>
    internal static bool HasPagesLeft => _reserve.Count > 0 || PagesMade < ReservedPages;

    internal static int TakePage() => _reserve.TryDequeue(out int page) ? page : MakePage();

    private static IEnumerator<Wait> MakeReserve(Func<bool>? hasTime)
    {
        while (hasTime?.Invoke() == false) yield return Wait.Frame;
        while (PagesMade < ReservedPages)
        {
            _reserve.Enqueue(MakePage());
            yield return Wait.Frame;
        }
    }

    private static int MakePage()
    {
        PagesMade++;
        return Device.CreateTexture(PageSize, PageSize);
    }

    internal static TextureRegion RegionOf(int page, int x, int y, int width, int height)
    {
        const float unit = 1f / PageSize;
        return new TextureRegion(page, x * unit, y * unit, (x + width) * unit, (y + height) * unit);
    }

    private sealed class Page(int texture)
    {
        private readonly Skyline _skyline = new(PageSize);

        public int Texture => texture;
        public float Taken => _skyline.Taken;

        /// <param name="x">Of the picture itself, within its clear margin.</param>
        public bool TryPlace(int width, int height, out int x, out int y)
        {
            bool fits = _skyline.TryPlace(width + 2 * Margin, height + 2 * Margin, out x, out y);
            (x, y) = (x + Margin, y + Margin);
            return fits;
        }

        public TextureRegion Fill(int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
        {
            // With its clear margin: a new page holds whatever lay in that memory.
            int row = width * 4, framedRow = row + 2 * Margin * 4;
            int bytes = framedRow * (height + 2 * Margin);
            if (_scratch.Length < bytes) _scratch = new byte[2 * bytes];
            Span<byte> framed = _scratch.AsSpan(0, bytes);
            framed.Clear();
            for (int i = 0; i < height; i++) pixels.Slice(i * row, row).CopyTo(framed[((i + Margin) * framedRow + Margin * 4)..]);
            Device.UpdateTexture(texture, x - Margin, y - Margin, width + 2 * Margin, height + 2 * Margin, framed);
            return RegionOf(texture, x, y, width, height);
        }
    }
}
