namespace Kestrune.Engine;

/// <summary>A part of a texture that holds one picture or glyph.</summary>
public readonly record struct TextureRegion(int Texture, float U0, float V0, float U1, float V1)
{
    public bool IsEmpty => Texture == 0;
}
