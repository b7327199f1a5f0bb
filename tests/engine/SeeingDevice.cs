namespace Kestrune.Tests.Engine;

/// <summary>Lets pictures be made as for a window, so that a test can look at what would be drawn.</summary>
internal sealed class SeeingDevice : IDrawDevice, IDisposable
{
    private readonly HashSet<int> _textures = [];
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
        _textures.Add(++_last);
        return _last;
    }

    public void UpdateTexture(int texture, int x, int y, int width, int height, ReadOnlySpan<byte> pixels) { }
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
