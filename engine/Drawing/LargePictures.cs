using System.Numerics;

namespace Kestrune.Engine;

/// <summary>
/// Backgrounds, scenery and whatever else is too large to keep for ever. They share a few pages, which are divided into cells;
/// when those are full, what nobody has seen for longest leaves, and is drawn again should it be wanted.
/// </summary>
internal static class LargePictures
{
    /// <summary>More are taken only while all on these is in use.</summary>
    private const int UsualPages = 5;

    /// <summary>
    /// What was drawn this few frames ago is in use. What belongs to a window that has just closed is not: it would stand in the way
    /// of the next one's background, which then took a page of its own.
    /// </summary>
    private const int FramesInUse = 3;

    /// <summary>A row of a page's cells is the bits of one number.</summary>
    private const int Cells = 64, CellSize = Textures.PageSize / Cells;

    private static readonly List<Page> _pages = [];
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
        foreach (Page page in _pages)
            if (page.Find(columns, rows) is { } room) return (page, room);

        foreach (Tenant old in _pages.Count < UsualPages ? [] : LongestUnseenFirst())
        {
            Evict(old);
            if (old.Page?.Find(columns, rows) is { } room) return (old.Page, room);
        }

        _pages.Add(new Page(Textures.TakePage()));
        return (_pages[^1], new Room(0, 0, columns, rows));
    }

    private static List<Tenant> LongestUnseenFirst() =>
        [.. _tenants.Where(it => it.Unseen >= FramesInUse).OrderByDescending(it => it.Unseen)];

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
