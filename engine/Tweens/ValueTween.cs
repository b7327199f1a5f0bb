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

/// <summary>Swings around the start value and comes to rest there: to and fro for a punch, wildly for a shake.</summary>
internal sealed class SwingTween<T>(T target, float seconds, Vector4 strength, float swings, bool wild, Func<T, Vector4> read, Action<T, Vector4> write)
    : ValueTween<T>(target, seconds, strength, false, read, write, Engine.Ease.Linear) where T : class
{
    private readonly float _phase = wild ? Chance.Looks.Range(0, MathF.Tau) : 0;

    protected override Vector4 ValueAt(float share)
    {
        if (share == 1) return Start;
        float calm = 1 - share, turn = share * swings * MathF.PI;
        if (!wild) return Start + Goal * (MathF.Sin(turn) * calm * calm);
        // Two waves a axis that never meet read as chance, and need no memory.
        float x = MathF.Sin(turn * 1.9f + _phase) + MathF.Sin(turn * 3.1f + _phase * 2), y = MathF.Sin(turn * 2.3f + _phase * 3) + MathF.Sin(turn * 2.9f + _phase);
        return Start + Goal * new Vector4(x, y, x, y) * (calm / 2);
    }
}
