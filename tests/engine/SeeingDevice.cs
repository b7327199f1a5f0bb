using System.Numerics;

namespace Kestrune.Tests.Engine;

/// <summary>Lets pictures be made as for a window, so that a test can look at what would be drawn.</summary>
internal sealed class SeeingDevice : IDrawDevice, IDisposable
{
    private readonly Dictionary<int, (int Width, byte[] Alpha)> _textures = [];
    private int _last;

    public SeeingDevice()
    {
        Textures.Use(this);
        Screen.Resize(720, 1280);
    }

    public bool IsVisible => true;
    public int TextureCount => _textures.Count;

    public int CreateTexture(int width, int height)
    {
        _textures.Add(++_last, (width, new byte[width * height]));
        return _last;
    }

    public void UpdateTexture(int texture, int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        (int row, byte[] alpha) = _textures[texture];
        for (int i = 0; i < width * height; i++) alpha[(y + i / width) * row + x + i % width] = pixels[i * 4 + 3];
    }

    /// <summary>How much a texture covers at this point of it, from 0 to 1.</summary>
    public float AlphaAt(int texture, Vector2 uv)
    {
        (int width, byte[] alpha) = _textures[texture];
        int height = alpha.Length / width;
        int x = Math.Clamp((int)(uv.X * width), 0, width - 1), y = Math.Clamp((int)(uv.Y * height), 0, height - 1);
        return alpha[y * width + x] / 255f;
    }

    public void FreeTexture(int texture) => Assert.True(_textures.Remove(texture));
    public void Draw(DrawList frame) { }

    /// <summary>A frame in which no picture is missing any more.</summary>
    public static DrawList Collect()
    {
        FrameRenderer.Collect();
        SpinWait.SpinUntil(() => Sprites.Pending == 0 || UploadOne(), TimeSpan.FromMinutes(2));
        return FrameRenderer.Collect();
    }

    private static bool UploadOne()
    {
        Sprites.Upload();
        return Sprites.Pending == 0;
    }

    public void Dispose() => Textures.Use(new NoDrawDevice());
}
