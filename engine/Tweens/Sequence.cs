/*
 * Plays tweens and calls at set times along a line that can run forwards and back. The adding
 * methods keep the steps sorted by start; Show turns a share into a time, compares it with the
 * time shown before and moves the steps this affects. Calls run only on the way forward, and
 * Rewind returns to the state before the start.
 */
namespace Kestrune.Engine;

/// <summary>Tweens, pauses and calls along one time line.</summary>
public sealed class Sequence() : Tween(Engine.Ease.Linear)
{
    private readonly record struct Step(float Start, float End, Tween? Tween, Action? Call);

    private readonly List<Step> _steps = [];
    /// <summary>
    /// _last is where the latest step or pause begins, for Join. _at starts below 0 so that a call
    /// at time 0 still lies ahead.
    /// </summary>
    private float _last, _end, _at = -1;

    internal override float Length => _end;

    /// <summary>After everything so far.</summary>
    public Sequence Append(Tween tween) => Insert(_end, tween);

    /// <summary>Together with the step before.</summary>
    public Sequence Join(Tween tween) => Insert(_last, tween);

    /// <summary>At a time of its own.</summary>
    public Sequence Insert(float at, Tween tween)
    {
        if (float.IsInfinity(tween.Duration)) throw new ArgumentException("an endless tween can't be a step: nothing would ever follow it");
        tween.Adopt();
        return Add(new Step(at, at + tween.Duration, tween, null));
    }

    public Sequence Wait(float seconds)
    {
        // A Join after a pause starts with the pause: with an end at 1, Wait(0.5) puts Join at 1
        // and Append at 1.5.
        _last = _end;
        _end += seconds;
        return this;
    }

    public Sequence Call(Action action) => Add(new Step(_end, _end, null, action));

    public Sequence InsertCall(float at, Action action) => Add(new Step(at, at, null, action));

    private Sequence Add(Step step)
    {
        // Equal starts keep the order in which they were added.
        int index = _steps.Count;
        while (index > 0 && _steps[index - 1].Start > step.Start) index--;
        _steps.Insert(index, step);
        _last = step.Start;
        _end = Math.Max(_end, step.End);
        return this;
    }

    /// <summary>Steps of objects that are gone are left out; the sequence ends with the last of its objects.</summary>
    internal override bool IsTargetGone
    {
        get
        {
            // Stays false without tweens, so a sequence of bare calls never counts as gone.
            bool any = false;
            for (int i = 0; i < _steps.Count; i++)
            {
                if (_steps[i].Tween is not { } tween) continue;
                if (!tween.IsOrphaned) return false;
                any = true;
            }
            return any;
        }
    }

    internal override bool Changes(EngineObject target)
    {
        for (int i = 0; i < _steps.Count; i++)
            if (_steps[i].Tween is { } tween && tween.Changes(target)) return true;
        return false;
    }

    internal override void Show(float share)
    {
        float to = Math.Clamp(share, 0, 1) * _end, from = _at;
        _at = to;
        if (to >= from)
        {
            // A step that is jumped over still reaches its end: from 0.5 to 2.5, a tween from 1 to
            // 2 is sought to 1, its full length.
            for (int i = 0; i < _steps.Count && _steps[i].Start <= to; i++)
            {
                Step step = _steps[i];
                if (step.Call != null && step.Start > from) MainLoop.Guard(step.Call);
                if (step.Tween is { IsOrphaned: false } tween && step.End > from) tween.Seek(Math.Min(to, step.End) - step.Start);
            }
            return;
        }
        // Later steps are undone first, so that earlier ones have the last word on a shared value.
        // From 3 to 1, a tween from 2 to 4 restarts and one from 0 to 2 is sought to 1.
        for (int i = _steps.Count - 1; i >= 0; i--)
        {
            Step step = _steps[i];
            if (step.Start >= from || step.End <= to || step.Tween is not { IsOrphaned: false } tween) continue;
            if (to <= step.Start) tween.Restart();
            else tween.Seek(to - step.Start);
        }
    }

    internal override void Rewind()
    {
        for (int i = _steps.Count - 1; i >= 0; i--)
            if (_steps[i].Tween is { IsOrphaned: false } tween) tween.Restart();
        // Showing share 0 would leave 0 here, and calls at time 0 would not run again.
        _at = -1;
    }
}
