namespace Kestrune.Engine;

/// <summary>Distances from the four edges, in picture units.</summary>
public readonly record struct Insets(float Left, float Top, float Right, float Bottom)
{
    public bool IsZero => Left == 0 && Top == 0 && Right == 0 && Bottom == 0;
}
