using System.Numerics;

namespace Kestrune.Engine;

/// <summary>One picture of a posed figure.</summary>
/// <param name="Matrix">From picture units (from the top left corner, y down) to the world (from the feet, y up).</param>
public readonly record struct PosedPart(Picture Picture, Matrix3x2 Matrix, float Alpha);

/// <summary>Plays the animations of one figure. Costs next to nothing until a pose is asked for.</summary>
public sealed class FigurePlayer
{
    /// <summary>Seconds in which one animation melts into the next.</summary>
    public const float BlendTime = 0.1f;

    private readonly JointState[] _joints;
    private readonly JointState[] _before;
    private readonly Matrix3x2[] _places;
    private readonly PosedPart[] _pose;
    private FigureAnimation? _animation;
    private float _sincePlay;
    private bool _posed;
    private bool _blends;

    public FigurePlayer(Figure figure)
    {
        Figure = figure;
        int count = figure.Rig.Joints.Count;
        (_joints, _before, _places, _pose) = (new JointState[count], new JointState[count], new Matrix3x2[count], new PosedPart[count]);
        Play("idle", loop: true);
    }

    public Figure Figure { get; }

    /// <summary>The animation played last; it stays so after its end.</summary>
    public string Animation { get; private set; } = "";

    /// <summary>Seconds into the animation, at its own speed.</summary>
    public float Time { get; private set; }

    public float Speed { get; set; }

    /// <summary>It stands close to others, so its parts have the sizes of <see cref="Joint.InCrowd"/>.</summary>
    public bool IsInCrowd { get; set; }

    public bool Loop { get; private set; }
    public bool HasEnded { get; private set; }

    /// <summary>Raised once when an animation that does not loop is over. A listener may play the next one.</summary>
    public event Action<FigurePlayer>? Ended;

    /// <summary>Starts an animation from its beginning. A name the rig lacks changes nothing and answers false.</summary>
    public bool Play(string name, bool loop = false, float speed = 1)
    {
        if (!Figure.Animations.TryGetValue(name, out FigureAnimation? animation)) return false;

        if (_posed) _joints.CopyTo(_before, 0);
        (_blends, _sincePlay) = (_posed, 0);
        (Animation, _animation, Time, Speed, Loop, HasEnded) = (name, animation, 0, speed, loop, false);
        return true;
    }

    /// <summary>As <see cref="Play"/>, but nothing of the pose before is seen: for a figure that begins a new life.</summary>
    public bool Restart(string name, bool loop = false, float speed = 1)
    {
        if (!Play(name, loop, speed)) return false;
        _blends = _posed = false;
        return true;
    }

    public void Advance(float seconds)
    {
        if (_animation == null || HasEnded) return;

        // The blend follows the playing speed, so that a frozen fight does not slide into another pose.
        _sincePlay += seconds * MathF.Min(1, MathF.Abs(Speed));
        Time += seconds * Speed;
        if (Time < _animation.Length) return;

        if (Loop)
        {
            Time %= _animation.Length;
            return;
        }

        (Time, HasEnded) = (_animation.Length, true);
        Ended?.Invoke(this);
    }

    /// <summary>The figure's pictures as they stand now, in drawing order. Valid until the next call.</summary>
    public ReadOnlySpan<PosedPart> Pose()
    {
        if (_animation == null) return [];

        _animation.Sample(Time, _joints);
        if (_blends && _sincePlay < BlendTime && !HasEnded)
            for (int i = 0; i < _joints.Length; i++)
                _joints[i] = JointState.Blend(_before[i], _joints[i], _sincePlay / BlendTime);
        _posed = true;
        Figure.Place(_joints, _places);

        int count = 0;
        Picture?[][] pictures = Figure.Pictures;
        foreach (int i in Figure.Rig.DrawOrder)
        {
            float alpha = _joints[i].Alpha * _joints[0].Alpha;
            float size = IsInCrowd ? Figure.Rig.Joints[i].InCrowd : 1;
            if (alpha <= 0 || size <= 0 || pictures[i][_joints[i].Face] is not { } picture) continue;
            _pose[count++] = new PosedPart(picture, Figure.PictureMatrix(picture, i) * Matrix3x2.CreateScale(size) * _places[i], alpha);
        }

        return _pose.AsSpan(0, count);
    }
}
