/*
 * Blends from a start read at the first Show to the goal and hands each result to the write
 * delegate, while Tween supplies the eased share.
 */
using System.Numerics;

namespace Kestrune.Engine;

/// <summary>Changes up to four numbers of one object. The start is read when it begins, after any delay.</summary>
internal class ValueTween<T>(
    T? target, float seconds, Vector4 goal, bool relative, Func<T, Vector4> read, Action<T, Vector4> write, Ease ease)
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
            // Stays set through Rewind, so a replay keeps the first start and a relative goal is
            // added only once.
            _hasBegun = true;
            Start = read(target!);
            if (relative) Goal += Start;
        }
        write(target!, ValueAt(share));
    }

    internal override void Rewind()
    {
        // Before the first Show, Start is still zero and would displace the target.
        if (_hasBegun) write(target!, Start);
    }

    /// <summary>
    /// Returns the exact goal at 1, free of rounding; shares are not clamped, so from 0 to 10 a
    /// share of 1.1 gives 11.
    /// </summary>
    protected virtual Vector4 ValueAt(float share) => share == 1 ? Goal : Start + (Goal - Start) * share;
}
