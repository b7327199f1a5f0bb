using System.Numerics;

namespace Kestrune.Engine;

/// <summary>
/// Backgrounds, scenery and whatever else is too large to keep for ever. They share a few pages, which are divided into cells;
/// when those are full, what nobody has seen for longest leaves, and is drawn again should it be wanted.
/// </summary>
internal static class LargePictures
{
    /// <summary>More are taken only while all on these is in use. One of them may go to the letters, see <see cref="Lend"/>.</summary>
    private const int UsualPages = 4, FewestPages = 3;

    /// <summary>
    /// What is higher than half a page has one to itself. A window's small parts are painted before its backdrop; strewn over
    /// every page, they would leave it no room, and a page that is made in play is a stutter.
    /// </summary>
    private const int UsualBackdropPages = 1;

    /// <summary>
    /// What was drawn this few frames ago is in use. What belongs to a window that has just closed is not: it would stand in the way
    /// of the next one's background, which then took a page of its own.
    /// </summary>
    private const int FramesInUse = 3;

    /// <summary>A row of a page's cells is the bits of one number.</summary>
    private const int Cells = 64, CellSize = Textures.PageSize / Cells;

    private static readonly List<Page> _pages = [], _backdropPages = [];
    private static readonly List<Tenant> _tenants = [];

    /// <param name="Page">None for what is larger than a page, and has a texture of its own.</param>
    private sealed record Tenant(Sprite Sprite, int Step, int Texture, Page? Page, Room Room)
    {
        public long Unseen => Time.FrameCount - Sprite.LastSeen(Step);
    }

    /// <summary>In cells.</summary>
    private readonly record struct Room(int X, int Y, int Width, int Height)
    {
        public ulong Bits => ulong.MaxValue >> (Cells - Width) << X;
    }

    public static void Clear()
    {
        _pages.Clear();
        _backdropPages.Clear();
        _tenants.Clear();
    }

    public static void EvictAll() => _tenants.ToList().ForEach(Evict);

    public static TextureRegion Add(Sprite sprite, int step, int width, int height, ReadOnlySpan<byte> pixels)
    {
        (int columns, int rows) = (CellsFor(width), CellsFor(height));
        if (columns > Cells || rows > Cells) return AddAlone(sprite, step, width, height, pixels);

        (Page page, Room room) = MakeRoom(columns, rows);
        page.Flip(room);
        _tenants.Add(new Tenant(sprite, step, page.Texture, page, room));
        (int x, int y) = (room.X * CellSize + 1, room.Y * CellSize + 1);
        Textures.Device.UpdateTexture(page.Texture, x, y, width, height, pixels);
        RepeatEdges(page.Texture, x, y, width, height, pixels);
        return Textures.RegionOf(page.Texture, x, y, width, height);
    }

    private static int CellsFor(int pixels) => (pixels + 2 + CellSize - 1) / CellSize;

    private static TextureRegion AddAlone(Sprite sprite, int step, int width, int height, ReadOnlySpan<byte> pixels)
    {
        _tenants.FindAll(it => it.Page == null && it.Unseen >= FramesInUse).ForEach(Evict);
        int texture = Textures.Device.CreateTexture(width, height);
        Textures.Device.UpdateTexture(texture, 0, 0, width, height, pixels);
        _tenants.Add(new Tenant(sprite, step, texture, null, default));
        return new TextureRegion(texture, 0, 0, 1, 1);
    }

    private static (Page, Room) MakeRoom(int columns, int rows)
    {
        bool isBackdrop = rows > Cells / 2;
        (List<Page> own, List<Page> others) = isBackdrop ? (_backdropPages, _pages) : (_pages, _backdropPages);
        if (FindRoom(own, columns, rows) is { } free) return free;

        bool mayGrow = own.Count < (isBackdrop ? UsualBackdropPages : UsualPages) && Textures.HasPagesLeft;
        if (!mayGrow && (ClearRoom(own, columns, rows) ?? FindRoom(others, columns, rows) ?? ClearRoom(others, columns, rows)) is { } cleared)
            return cleared;

        own.Add(new Page(Textures.TakePage()));
        return (own[^1], new Room(0, 0, columns, rows));
    }

    private static (Page, Room)? FindRoom(List<Page> pages, int columns, int rows)
    {
        foreach (Page page in pages)
            if (page.Find(columns, rows) is { } room) return (page, room);
        return null;
    }

    /// <summary>Sends away what nobody has seen for longest, until there is room.</summary>
    private static (Page, Room)? ClearRoom(List<Page> pages, int columns, int rows)
    {
        foreach (Tenant old in _tenants.Where(it => it.Unseen >= FramesInUse).OrderByDescending(it => it.Unseen).ToList())
        {
            if (old.Page != null && !pages.Contains(old.Page)) continue;
            Evict(old);
            if (old.Page?.Find(columns, rows) is { } room) return (old.Page, room);
        }
        return null;
    }

    /// <summary>Gives a page on which nothing is in use to the letters and small pictures, which need it for good.</summary>
    public static int? Lend()
    {
        for (int i = _pages.Count - 1; i >= 0 && _pages.Count > FewestPages; i--)
            if (!IsInUse(_pages[i])) return Release(_pages[i]);
        return null;
    }

    private static bool IsInUse(Page page)
    {
        foreach (Tenant tenant in _tenants)
            if (tenant.Page == page && tenant.Unseen < FramesInUse) return true;
        return false;
    }

    private static int Release(Page page)
    {
        _tenants.FindAll(it => it.Page == page).ForEach(Evict);
        _pages.Remove(page);
        return page.Texture;
    }

    private static void Evict(Tenant tenant)
    {
        _tenants.Remove(tenant);
        tenant.Sprite.Forget(tenant.Step);
        if (tenant.Page != null) tenant.Page.Flip(tenant.Room);
        else Textures.Device.FreeTexture(tenant.Texture);
    }

    /// <summary>The outermost pixels once more around the picture, or scenery would show a seam wherever it repeats.</summary>
    private static void RepeatEdges(int texture, int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        Textures.Device.UpdateTexture(texture, x, y - 1, width, 1, pixels[..(width * 4)]);
        Textures.Device.UpdateTexture(texture, x, y + height, width, 1, pixels[^(width * 4)..]);
        Span<byte> column = stackalloc byte[(height + 2) * 4];
        foreach ((int from, int to) in (ReadOnlySpan<(int, int)>)[(0, x - 1), (width - 1, x + width)])
        {
            for (int row = 0; row < height + 2; row++)
                pixels.Slice((Math.Clamp(row - 1, 0, height - 1) * width + from) * 4, 4).CopyTo(column[(row * 4)..]);
            Textures.Device.UpdateTexture(texture, to, y - 1, 1, height + 2, column);
        }
    }

    private sealed class Page(int texture)
    {
        private readonly ulong[] _taken = new ulong[Cells];

        public int Texture => texture;

        /// <summary>The first free room of this size, from the top left.</summary>
        public Room? Find(int columns, int rows)
        {
            for (int y = 0; y + rows <= Cells; y++)
            {
                ulong starts = ulong.MaxValue;
                for (int row = y; row < y + rows; row++) starts &= ~_taken[row];
                // A cell stays a start while the next one is, too.
                for (int i = 1; i < columns; i++) starts &= starts >> 1;
                if (starts != 0) return new Room(BitOperations.TrailingZeroCount(starts), y, columns, rows);
            }
            return null;
        }

        /// <summary>Takes a free room, or frees a taken one.</summary>
        public void Flip(Room room)
        {
            for (int row = room.Y; row < room.Y + room.Height; row++) _taken[row] ^= room.Bits;
        }
    }
}
