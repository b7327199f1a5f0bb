using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>
/// The whole flight of a number, known at its birth, so that the next one can keep out of its way. A plain one leaps up and
/// drifts on as it fades; a critical one pops, climbs and fades at the top.
/// </summary>
/// <param name="Start">Where a plain one begins.</param>
/// <param name="Drift">How far it moves sideways.</param>
/// <param name="Size">Of its text.</param>
public readonly record struct FlyHPPath(Vector2 Start, float Drift, Vector2 Size, bool IsCrit)
{
    private const float Rise = 0.5f, PopScale = 1.3f, Highest = 0.8f;

    /// <summary>The template holds the text this far above its point.</summary>
    private const float Lift = 0.1f;

    /// <summary>Age from which on a number is too faint to be in anybody's way.</summary>
    public const float Faded = 1.05f;

    /// <summary>Age at which its leap is over.</summary>
    private const float Slow = 0.4f;

    /// <summary>The steps in which ways are compared.</summary>
    private const float Look = 0.1f;

    private const float PosesASecond = 100;

    /// <summary>Worked out once: each new number compares a dozen ways with all that fly.</summary>
    private static readonly (Vector2 Way, float Scale)[] _plainPoses = Pose(isCrit: false), _critPoses = Pose(isCrit: true);

    private (Vector2 Way, float Scale)[] Poses => IsCrit ? _critPoses : _plainPoses;

    /// <summary>All that it covers until it has faded.</summary>
    public Box Reach
    {
        get
        {
            float width = Size.X + 2 * MathF.Abs(Drift), height = Poses[^1].Way.Y + Size.Y;
            return new Box(Start.X - width / 2, Start.Y + Lift - Size.Y / 2, width, height);
        }
    }

    /// <summary>What it covers when it has slowed down and is read.</summary>
    public Box Rest
    {
        get
        {
            Box box = BoxAt(Slow);
            return box with { Y = box.Y + Lift };
        }
    }

    public Vector2 PositionAt(float age)
    {
        if (IsCrit) return Start + Vector2.Lerp(new(-Drift, 0.25f), new(Drift, Rise + 0.1f), Part(Ease.InOutQuad, age, 0.2f, 0.8f));
        Vector2 leap = new Vector2(Drift, Rise) * Part(Ease.OutCirc, age, 0, 0.35f);
        return Start + leap + new Vector2(0, 0.2f) * Part(Ease.InOutQuad, age, 0.35f, 1);
    }

    public float ScaleAt(float age) =>
        IsCrit ? 1 + (PopScale - 1) * (Part(Ease.OutExpo, age, 0, 0.2f) - Part(Ease.OutExpo, age, 0.2f, 0.15f)) : 1;

    public float AlphaAt(float age) => 1 - (IsCrit ? Part(Ease.OutCirc, age, 1, 0.4f) : Part(Ease.InOutQuad, age, 0.35f, 1));

    /// <summary>Whether a number that sets out now would touch one that is already this old.</summary>
    /// <param name="stay">Seconds after which it no longer matters.</param>
    public bool Meets(in FlyHPPath other, float otherAge, float stay)
    {
        float reach = (Size.X + other.Size.X) / 2 * PopScale + MathF.Abs(Drift) + MathF.Abs(other.Drift);
        if (MathF.Abs(Start.X - other.Start.X) > reach || MathF.Abs(Start.Y - other.Start.Y) > Highest + Size.Y) return false;
        for (float age = Look / 2; age < stay && age + otherAge < Faded; age += Look)
            if (BoxAt(age).Overlaps(other.BoxAt(age + otherAge))) return true;
        return false;
    }

    private Box BoxAt(float age)
    {
        (Vector2 way, float scale) = Poses[(int)(age * PosesASecond + 0.5f)];
        Vector2 size = Size * scale, corner = Start + way * new Vector2(Drift, 1) - size / 2;
        return new Box(corner.X, corner.Y, size.X, size.Y);
    }

    private static (Vector2 Way, float Scale)[] Pose(bool isCrit)
    {
        var path = new FlyHPPath(Vector2.Zero, Drift: 1, Vector2.Zero, isCrit);
        return [.. Enumerable.Range(0, (int)(Faded * PosesASecond) + 2)
            .Select(i => (path.PositionAt(i / PosesASecond), path.ScaleAt(i / PosesASecond)))];
    }

    private static float Part(Ease ease, float age, float from, float seconds) =>
        Easing.At(ease, Math.Clamp((age - from) / seconds, 0, 1));
}
