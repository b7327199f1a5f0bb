using System.Numerics;

namespace Kestrune.Engine;

/// <summary>Changes up to four numbers of one object. The start is read when it begins, after any delay.</summary>
internal class ValueTween<T>(T? target, float seconds, Vector4 goal, bool relative, Func<T, Vector4> read, Action<T, Vector4> write, Ease ease)
    : Tween(ease) where T : class
{
    private bool _hasBegun;

    protected Vector4 Start { get; private set; }
    protected Vector4 Goal { get; private set; } = goal;

    internal override float Length => seconds;

    internal override bool IsTargetGone => target is EngineObject { IsGone: true };

    internal override bool Changes(EngineObject it) =>
        ReferenceEquals(target, it) || target is Component component && component.GameObject == it;

    internal override void Show(float share)
    {
        if (!_hasBegun)
        {
            _hasBegun = true;
            Start = read(target!);
            if (relative) Goal += Start;
        }
        write(target!, ValueAt(share));
    }

    internal override void Rewind()
    {
        if (_hasBegun) write(target!, Start);
    }

    protected virtual Vector4 ValueAt(float share) => share == 1 ? Goal : Start + (Goal - Start) * share;
}

/// <summary>Leaves the start value, passes the given turning points around it, and comes to rest where it began.</summary>
internal sealed class SwingTween<T>(T target, float seconds, Vector2[] turns, Func<T, Vector4> read, Action<T, Vector4> write)
    : ValueTween<T>(target, seconds, default, false, read, write, Engine.Ease.Linear) where T : class
{
    protected override Vector4 ValueAt(float share)
    {
        // An ease that overshoots has no further turns to go to.
        float place = Math.Clamp(share, 0, 1) * (turns.Length + 1);
        int next = (int)place;
        return Start + new Vector4(Vector2.Lerp(Turn(next - 1), Turn(next), place - next), 0, 0);
    }

    private Vector2 Turn(int index) => index >= 0 && index < turns.Length ? turns[index] : Vector2.Zero;
}
