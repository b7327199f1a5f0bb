using System.Numerics;

namespace Kestrune.Engine;

public enum Fill { None, Right, Left, Up, Down, Clockwise }

/// <summary>
/// A picture in a rectangle. Pictures with borders of their own are stretched between them. A filled image shows only
/// the first part of itself, as progress bars and cooldowns do; one without a picture is a plain area of its colour.
/// </summary>
public class Image : Graphic, IPreferredSize
{
    private Sprite? _sprite;
    private AssetHandle<Sprite>? _load;

    /// <summary>Key of the picture. An unknown one shows nothing.</summary>
    public string Picture
    {
        get => _sprite?.Key ?? "";
        set
        {
            Sprite = value.Length == 0 ? null : Sprites.Find(value);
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
        Matrix3x2 matrix = Rect.WorldMatrix;
        Box area = Rect.Area;
        if (_sprite == null)
        {
            DrawFilled(list, matrix, area, Textures.White, colour);
            return;
        }

        if (Flip) matrix = Matrix3x2.CreateScale(-1, 1, area.Center) * matrix;
        Insets slice = _sprite.Picture.Slice;
        float onScreen = PixelsAtRest();
        if (!slice.IsZero)
        {
            TextureRegion pixels = _sprite.Region(onScreen);
            if (!pixels.IsEmpty) DrawSliced(list, matrix, area, pixels, slice, colour);
            return;
        }

        TextureRegion region = _sprite.Region(onScreen * Math.Max(area.Width / _sprite.Width, area.Height / _sprite.Height));
        if (region.IsEmpty) return;
        if (KeepAspect) area = Fitted(area, Math.Min(area.Width / _sprite.Width, area.Height / _sprite.Height));
        DrawFilled(list, matrix, area, Cover ? Cropped(region, area) : region, colour);
    }

    /// <summary>The middle of the picture, in the proportions of the area.</summary>
    private TextureRegion Cropped(in TextureRegion region, Box area)
    {
        float scale = Math.Max(area.Width / _sprite!.Width, area.Height / _sprite.Height);
        float cutX = (1 - area.Width / (_sprite.Width * scale)) / 2, cutY = (1 - area.Height / (_sprite.Height * scale)) / 2;
        return Part(region, cutX, cutY, 1 - cutX, 1 - cutY);
    }

    private Box Fitted(Box area, float scale)
    {
        float w = _sprite!.Width * scale, h = _sprite.Height * scale;
        return new Box(area.Center.X - w / 2, area.Center.Y - h / 2, w, h);
    }

    private void DrawFilled(DrawList list, in Matrix3x2 matrix, Box area, in TextureRegion region, Color colour)
    {
        float f = Math.Clamp(FillAmount, 0, 1);
        if (Fill != Fill.None && f <= 0) return;
        switch (Fill)
        {
            case Fill.Right:
                list.Quad(matrix, area with { Width = area.Width * f }, Part(region, 0, 0, f, 1), colour, Look);
                break;
            case Fill.Left:
                var rightPart = new Box(area.Right - area.Width * f, area.Y, area.Width * f, area.Height);
                list.Quad(matrix, rightPart, Part(region, 1 - f, 0, 1, 1), colour, Look);
                break;
            case Fill.Up:
                list.Quad(matrix, area with { Height = area.Height * f }, Part(region, 0, 1 - f, 1, 1), colour, Look);
                break;
            case Fill.Down:
                var upperPart = new Box(area.X, area.Top - area.Height * f, area.Width, area.Height * f);
                list.Quad(matrix, upperPart, Part(region, 0, 0, 1, f), colour, Look);
                break;
            case Fill.Clockwise:
                DrawClock(list, matrix, area, region, colour, f);
                break;
            default:
                list.Quad(matrix, area, region, colour, Look);
                break;
        }
    }

    /// <summary>A pie from twelve o'clock, cut into eighths whose outer corners run along the rectangle's edge.</summary>
    private void DrawClock(DrawList list, in Matrix3x2 matrix, Box area, in TextureRegion region, Color colour, float amount)
    {
        const int eighths = 8;
        for (int i = 0; i < eighths && amount * eighths > i; i++)
        {
            float from = i / (float)eighths, to = Math.Min(amount, (i + 1) / (float)eighths);
            Vector2 a = OnEdge(from), b = OnEdge(to), middle = new(0.5f, 0.5f);
            Corner(matrix, area, region, middle, out Vector2 pm, out Vector2 tm);
            Corner(matrix, area, region, a, out Vector2 pa, out Vector2 ta);
            Corner(matrix, area, region, b, out Vector2 pb, out Vector2 tb);
            list.Triangle(pm, tm, pa, ta, pb, tb, region.Texture, colour, Look);
        }
    }

    private static Vector2 OnEdge(float turn)
    {
        (float sin, float cos) = MathF.SinCos(turn * MathF.Tau);
        float reach = 0.5f / Math.Max(Math.Abs(sin), Math.Abs(cos));
        return new Vector2(0.5f + sin * reach, 0.5f + cos * reach);
    }

    private static void Corner(in Matrix3x2 matrix, Box area, in TextureRegion region, Vector2 at, out Vector2 position, out Vector2 uv)
    {
        position = Vector2.Transform(new Vector2(area.X + at.X * area.Width, area.Y + at.Y * area.Height), matrix);
        uv = new Vector2(region.U0 + at.X * (region.U1 - region.U0), region.V1 + at.Y * (region.V0 - region.V1));
    }

    private void DrawSliced(DrawList list, in Matrix3x2 matrix, Box area, in TextureRegion region, Insets slice, Color colour)
    {
        // A rectangle smaller than the borders shrinks them instead of turning them inside out.
        float roomAcross = area.Width / Math.Max(1, slice.Left + slice.Right);
        float roomDown = area.Height / Math.Max(1, slice.Top + slice.Bottom);
        float scale = Math.Min(1, Math.Min(roomAcross, roomDown));
        float f = Fill == Fill.None ? 1 : Math.Clamp(FillAmount, 0, 1);
        if (f <= 0) return;

        Span<float> x = [area.X, area.X + slice.Left * scale, area.Right - slice.Right * scale, area.Right];
        Span<float> y = [area.Top, area.Top - slice.Top * scale, area.Y + slice.Bottom * scale, area.Y];
        Span<float> u = [0, slice.Left / _sprite!.Width, 1 - slice.Right / _sprite.Width, 1];
        Span<float> v = [0, slice.Top / _sprite.Height, 1 - slice.Bottom / _sprite.Height, 1];
        float cutRight = Fill == Fill.Right ? area.X + area.Width * f : area.Right;
        float cutLeft = Fill == Fill.Left ? area.Right - area.Width * f : area.X;
        float cutTop = Fill == Fill.Up ? area.Y + area.Height * f : area.Top;
        float cutBottom = Fill == Fill.Down ? area.Top - area.Height * f : area.Y;

        for (int row = 0; row < 3; row++)
        {
            for (int column = 0; column < 3; column++)
            {
                float x0 = x[column], x1 = x[column + 1], y0 = y[row], y1 = y[row + 1];
                if (x1 - x0 < 0.001f || y0 - y1 < 0.001f) continue;
                float l = Math.Max(x0, cutLeft), r = Math.Min(x1, cutRight), t = Math.Min(y0, cutTop), b = Math.Max(y1, cutBottom);
                if (r <= l || t <= b) continue;
                float du = (u[column + 1] - u[column]) / (x1 - x0), dv = (v[row + 1] - v[row]) / (y0 - y1);
                float uLeft = u[column] + (l - x0) * du, uRight = u[column] + (r - x0) * du;
                float vTop = v[row] + (y0 - t) * dv, vBottom = v[row] + (y0 - b) * dv;
                list.Quad(matrix, new Box(l, b, r - l, t - b), Part(region, uLeft, vTop, uRight, vBottom), colour, Look);
            }
        }
    }

    internal static TextureRegion Part(in TextureRegion region, float u0, float v0, float u1, float v1)
    {
        float w = region.U1 - region.U0, h = region.V1 - region.V0;
        return new TextureRegion(region.Texture, region.U0 + u0 * w, region.V0 + v0 * h, region.U0 + u1 * w, region.V0 + v1 * h);
    }
}
