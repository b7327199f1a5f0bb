using System.Numerics;

namespace Kestrune.Engine;

/// <summary>Questions to the matrices that put one plane on another.</summary>
internal static class Matrices
{
    /// <summary>How long one unit along x becomes, however it is turned.</summary>
    public static float ScaleAlongX(this Matrix3x2 matrix) => new Vector2(matrix.M11, matrix.M12).Length();
}
