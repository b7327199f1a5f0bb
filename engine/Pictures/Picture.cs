using SkiaSharp;

namespace Kestrune.Engine;

/// <summary>One drawn picture: vector data, its natural size, and where it may be stretched or hung up.</summary>
public sealed class Picture(string key, Lazy<SKPicture> drawing, float width, float height)
{
    private const int LongestSide = 4096, MostBytes = 16 * 1024 * 1024;

    public Picture(string key, SKPicture drawing, float width, float height) : this(key, new Lazy<SKPicture>(drawing), width, height) { }

    /// <summary>A picture that is put together from others, once somebody wants to see it.</summary>
    public Picture(string key, Action<SKCanvas> draw, float width, float height)
        : this(key, new Lazy<SKPicture>(() => Record(draw, width, height)), width, height) { }

    public string Key { get; } = key;

    /// <summary>Read when it is first asked for, which is up to a background worker: layouts only need the size.</summary>
    public SKPicture Drawing => drawing.Value;

    /// <summary>Natural size in canvas units.</summary>
    public float Width { get; } = width;
    public float Height { get; } = height;

    /// <summary>Borders that keep their size when the picture is stretched; zero for a picture that scales as a whole.</summary>
    public Insets Slice { get; init; }

    /// <summary>The joint of a figure part, from the top left corner; the middle unless the file names one.</summary>
    public SKPoint Pivot { get; init; } = new(width / 2, height / 2);

    /// <summary>Names of the colours that a key may repaint.</summary>
    public IReadOnlyCollection<string> Colours { get; init; } = [];

    /// <summary>A picture made of pixels, such as one from the network; none when the bytes are no image or an enormous one.</summary>
    public static Picture? FromPixels(string key, byte[] encoded)
    {
        // Small bytes can unfold to gigabytes, so the size is read first.
        using SKCodec? codec = SKCodec.Create(new MemoryStream(encoded));
        if (codec == null || Math.Max(codec.Info.Width, codec.Info.Height) > LongestSide || codec.Info.BytesSize64 > MostBytes) return null;

        using SKImage? image = SKImage.FromEncodedData(encoded);
        if (image == null) return null;
        using var recorder = new SKPictureRecorder();
        recorder.BeginRecording(SKRect.Create(image.Width, image.Height)).DrawImage(image, 0, 0, SKSamplingOptions.Default);
        return new Picture(key, recorder.EndRecording(), image.Width, image.Height);
    }

    private static SKPicture Record(Action<SKCanvas> draw, float width, float height)
    {
        using var recorder = new SKPictureRecorder();
        draw(recorder.BeginRecording(SKRect.Create(width, height)));
        return recorder.EndRecording();
    }

    /// <summary>Draws the picture at <paramref name="scale"/> pixels a unit into premultiplied RGBA pixels.</summary>
    public SKBitmap Rasterise(float scale)
    {
        int w = Math.Max(1, (int)MathF.Ceiling(Width * scale));
        int h = Math.Max(1, (int)MathF.Ceiling(Height * scale));
        var bitmap = new SKBitmap(new SKImageInfo(w, h, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        canvas.Scale(w / Width, h / Height);
        canvas.DrawPicture(Drawing);
        return bitmap;
    }
}
