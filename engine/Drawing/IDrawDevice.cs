namespace Kestrune.Engine;

/// <summary>What can hold textures and put a frame on a screen.</summary>
public interface IDrawDevice
{
    /// <summary>False where nobody looks: then no picture is ever rasterised.</summary>
    bool IsVisible { get; }

    /// <summary>A texture whose pixels are still to come; ids start at 1.</summary>
    int CreateTexture(int width, int height);

    /// <summary>Replaces a rectangle with premultiplied RGBA pixels, row by row from the top.</summary>
    void UpdateTexture(int texture, int x, int y, int width, int height, ReadOnlySpan<byte> pixels);

    void FreeTexture(int texture);

    void Draw(DrawList frame);
}
