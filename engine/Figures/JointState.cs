using System.Numerics;

namespace Kestrune.Engine;

/// <summary>What an animation does to a joint at one moment, relative to its place in the rig.</summary>
internal struct JointState
{
    public Vector2 Move;
    public Vector2 Stretch;
    public float Turn;
    public float Alpha;

    /// <summary>Index into <see cref="Rig.Faces"/>; 0 shows the part as it is.</summary>
    public int Face;

    public static readonly JointState Rest = new() { Stretch = Vector2.One, Alpha = 1 };

    public static JointState Blend(in JointState a, in JointState b, float t) => new()
    {
        Move = Vector2.Lerp(a.Move, b.Move, t),
        Stretch = Vector2.Lerp(a.Stretch, b.Stretch, t),
        Turn = a.Turn + (b.Turn - a.Turn) * t,
        Alpha = a.Alpha + (b.Alpha - a.Alpha) * t,
        Face = b.Face,
    };
}
