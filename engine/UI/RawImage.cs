using System.Numerics;

namespace Kestrune.Engine;

/// <summary>Shows any window onto a picture that repeats without end: a pattern, a drifting ground, one frame of a flip-book.</summary>
public sealed class RawImage : Graphic
{
    private Sprite? _sprite;

    public string Picture
    {
        get => _sprite?.Key ?? "";
        set => _sprite = Sprites.Find(value);
    }

    /// <summary>The window's lower left corner, in pictures.</summary>
    public Vector2 UvPosition { get; set; }

    /// <summary>How many pictures the window spans; 0 for as many as fit in the size in which the picture was drawn.</summary>
    public Vector2 UvSize { get; set; }

    protected internal override void Draw(DrawList list, float alpha)
    {
        Box area = Rect.Area;
        if (_sprite == null || area.Width <= 0 || area.Height <= 0) return;
        Vector2 tile = UvSize.X > 0 && UvSize.Y > 0 ? Rect.Size / UvSize : _sprite.Size, stretch = tile / _sprite.Size;
        TextureRegion region = _sprite.Region(PixelsAtRest() * Math.Max(stretch.X, stretch.Y));
        if (region.IsEmpty) return;

        // Pictures share pages, so the device can't repeat one: each tile is a quad, cut at the edges.
        var stamp = new Stamp(list, Rect.WorldMatrix, Faded(alpha), Look);
        Vector2 first = new Vector2(area.X, area.Y) - (UvPosition - Vector2.Round(UvPosition, MidpointRounding.ToNegativeInfinity)) * tile;
        for (float y = first.Y; y < area.Top; y += tile.Y)
            for (float x = first.X; x < area.Right; x += tile.X) stamp.Part(new Box(x, y, tile.X, tile.Y), region, area);
    }
}
