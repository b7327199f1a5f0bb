namespace Kestrune.Engine;

/// <summary>A part of a texture that holds one picture or glyph.</summary>
public readonly record struct TextureRegion(int Texture, float U0, float V0, float U1, float V1)
{
    public bool IsEmpty => Texture == 0;

    /// <summary>Between these shares of its width and height, counted from the upper left.</summary>
    public TextureRegion Part(float left, float top, float right, float bottom)
    {
        float width = U1 - U0, height = V1 - V0;
        return new TextureRegion(Texture, U0 + left * width, V0 + top * height, U0 + right * width, V0 + bottom * height);
    }

    /// <summary>What falls on <paramref name="part"/> when the region covers <paramref name="whole"/>.</summary>
    public TextureRegion Cut(Box whole, Box part) => Part(
        (part.X - whole.X) / whole.Width, (whole.Top - part.Top) / whole.Height,
        (part.Right - whole.X) / whole.Width, (whole.Top - part.Y) / whole.Height);
}
