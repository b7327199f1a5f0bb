using System.Numerics;

namespace Kestrune.Engine;

public enum Fill { None, Right, Left, Up, Down, Clockwise }

/// <summary>
/// A picture in a rectangle. Pictures with borders of their own are stretched between them. A filled image shows only
/// the first part of itself, as progress bars and cooldowns do; one without a picture is a plain area of its colour.
/// </summary>
public class Image : Graphic, IPreferredSize
{
    private Sprite? _sprite, _greySprite;
    private AssetHandle<Sprite>? _load;

    /// <summary>Key of the picture. An unknown one shows nothing.</summary>
    public string Picture
    {
        get => _sprite?.Key ?? "";
        set
        {
            Sprite = Sprites.Find(value);
            IsBlank = value.Length > 0 && _sprite == null;
        }
    }

    public Sprite? Sprite
    {
        get => _sprite;
        set
        {
            ForgetLoad();
            IsBlank = false;
            if (_sprite == value) return;
            _sprite = value;
            if (Rect.Fitter != null) LayoutSystem.MarkDirty(Rect);
        }
    }

    /// <summary>Takes the picture's place while the look is grey: drained of colour, gold is a lighter grey than blue.</summary>
    public string GreyPicture
    {
        get => _greySprite?.Key ?? "";
        set => _greySprite = Sprites.Find(value);
    }

    /// <summary>Shows nothing at all, not even its colour, until it gets a picture.</summary>
    public bool IsBlank { get; private set; }

    public Fill Fill { get; set; }

    /// <summary>The part that shows, from 0 to 1.</summary>
    public float FillAmount { get; set; } = 1;

    /// <summary>Keeps the picture's proportions inside the rectangle.</summary>
    public bool KeepAspect { get; set; }

    /// <summary>Covers the whole rectangle in the picture's proportions; what is beyond the edge is cut.</summary>
    public bool Cover { get; set; }

    /// <summary>Mirrored left to right.</summary>
    public bool Flip { get; set; }

    public Vector2 PreferredSize(float widthLimit) => _sprite?.Size ?? Rect.Size;

    /// <summary>Shows a picture once it is read. The last wish wins: another load, or a picture set meanwhile, ends this one.</summary>
    public AssetHandle<Sprite> Load(string key, Action? loaded = null)
    {
        ForgetLoad();
        _load = Assets.LoadSprite(key);
        _load.Completed += done =>
        {
            _load = null;
            if (done.Result == null) return;
            if (this.Exists()) Sprite = done.Result;
            loaded?.Invoke();
        };
        return _load;
    }

    /// <summary>Never blinks and never waits for the disk: a picture that has been read shows at once, another once it is.</summary>
    public void Show(string key)
    {
        if (Sprites.Library.HasRead(key))
        {
            Picture = key;
            return;
        }
        Blank();
        if (key.Length > 0) Load(key);
    }

    public void Blank()
    {
        ForgetLoad();
        IsBlank = true;
    }

    private void ForgetLoad()
    {
        _load?.Release();
        _load = null;
    }

    /// <summary>Takes the size in which the picture was drawn.</summary>
    public void SetNativeSize()
    {
        if (_sprite != null) Rect.Size = _sprite.Size;
    }

    protected internal override void Draw(DrawList list, float alpha)
    {
        Color colour = Faded(alpha);
        // Also one that is clear: templates leave it so until its picture is there.
        if (_load != null) Sprites.Misses++;
        if (colour.A == 0 || IsBlank) return;
        (Sprite? sprite, Look look) = ShowsGreyPicture() ? (_greySprite, Look with { Grey = 0 }) : (_sprite, Look);
        var stamp = new Stamp(list, Rect.WorldMatrix, colour, look);
        if (sprite == null) DrawFilled(stamp, Rect.Area, Textures.White);
        else if (sprite.Picture.Slice.IsZero) DrawWhole(Turned(stamp), sprite);
        else DrawSliced(Turned(stamp), sprite);
    }

    /// <summary>Not before it is painted, or a button would blink as it turns grey.</summary>
    private bool ShowsGreyPicture() => Look.Grey > 0 && _greySprite?.Region(Screen.PixelsPerUnit).IsEmpty == false;

    private Stamp Turned(in Stamp stamp) =>
        Flip ? stamp with { Matrix = Matrix3x2.CreateScale(-1, 1, Rect.Area.Center) * stamp.Matrix } : stamp;

    private void DrawWhole(in Stamp stamp, Sprite sprite)
    {
        Box area = Rect.Area;
        Vector2 stretch = Rect.Size / sprite.Size;
        float covering = Math.Max(stretch.X, stretch.Y);
        TextureRegion region = sprite.Region(PixelsAtRest() * covering);
        if (region.IsEmpty) return;
        if (KeepAspect) area = Box.Around(area.Center, sprite.Size * Math.Min(stretch.X, stretch.Y));
        else if (Cover) region = region.Cut(Box.Around(area.Center, sprite.Size * covering), area);
        DrawFilled(stamp, area, region);
    }

    private void DrawSliced(in Stamp stamp, Sprite sprite)
    {
        TextureRegion region = sprite.Region(PixelsAtRest());
        if (!region.IsEmpty && (Fill == Fill.None || FillAmount > 0)) stamp.Sliced(Rect.Area, region, sprite.Picture, Filled(Rect.Area));
    }

    private void DrawFilled(in Stamp stamp, Box area, in TextureRegion region)
    {
        if (Fill == Fill.None) stamp.Whole(area, region);
        else if (Fill == Fill.Clockwise) stamp.Pie(area, region, FillAmount);
        else stamp.Part(area, region, Filled(area));
    }

    /// <summary>The part of an area that a straight fill shows.</summary>
    private Box Filled(Box area)
    {
        float share = Math.Clamp(FillAmount, 0, 1), width = area.Width * share, height = area.Height * share;
        return Fill switch
        {
            Fill.Right => area with { Width = width },
            Fill.Left => area with { X = area.Right - width, Width = width },
            Fill.Up => area with { Height = height },
            Fill.Down => area with { Y = area.Top - height, Height = height },
            _ => area,
        };
    }
}
