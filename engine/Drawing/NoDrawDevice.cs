namespace Kestrune.Engine;

/// <summary>Draws nowhere, for tests, servers and headless fights.</summary>
public sealed class NoDrawDevice : IDrawDevice
{
    private int _textures;

    /// <summary>True has pictures painted as if somebody watched, which is what a measurement wants.</summary>
    public bool IsVisible { get; init; }

    public int CreateTexture(int width, int height) => ++_textures;
    public void UpdateTexture(int texture, int x, int y, int width, int height, ReadOnlySpan<byte> pixels) { }
    public void FreeTexture(int texture) { }
    public void Draw(DrawList frame) { }
}
