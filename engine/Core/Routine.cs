/*
 * Steps an iterator through the waits it yields. Resume runs the body to its next yield and notes
 * the wait; Advance, called by the main loop before and after drawing, resumes it once that wait
 * is over. A body that finishes or throws ends in Stop, for good.
 */
namespace Kestrune.Engine;

/// <summary>A body that runs in pieces, one after each thing it waits for.</summary>
public sealed class Routine
{
    private readonly IEnumerator<Wait> _body;
    private readonly Component? _owner;
    private Wait _wait;
    private double _until;

    internal Routine(IEnumerator<Wait> body, Component? owner)
    {
        _body = body;
        _owner = owner;
    }

    public bool IsRunning { get; private set; } = true;

    public void Stop()
    {
        if (!IsRunning) return;
        IsRunning = false;
        // Runs the finally blocks around the yield where the body is paused.
        _body.Dispose();
    }

    internal void Advance(bool frameEnd)
    {
        if (!IsRunning) return;
        // An inactive owner ends the routine rather than pausing it; reactivating won't bring it
        // back.
        if (_owner != null && (_owner.IsGone || !_owner.GameObject.ActiveInHierarchy))
        {
            Stop();
            return;
        }
        bool waitsForFrameEnd = _wait.What == Wait.Kind.FrameEnd;
        // Each wait is checked in one of the two passes only.
        if (waitsForFrameEnd != frameEnd) return;
        try
        {
            if (!IsOver()) return;
        }
        catch (Exception e)
        {
            Log.Error(e);
            Stop();
            return;
        }
        Resume();
    }

    internal void Resume()
    {
        try
        {
            if (_body.MoveNext())
            {
                _wait = _body.Current;
                // Only timed waits read this: 0.2 s yielded at 1.0 ends at 1.2.
                _until = _wait.What == Wait.Kind.Real ? Time.UnscaledNow + _wait.Time : Time.Now + _wait.Time;
                return;
            }
        }
        catch (Exception e)
        {
            Log.Error(e);
        }
        Stop();
    }

    // Half a microsecond of tolerance: ten frames of 0.02 s are 0.2 s, whatever their sum says.
    private bool IsOver() => _wait.What switch
    {
        Wait.Kind.Scaled => Time.Now >= _until - 5e-7,
        Wait.Kind.Real => Time.UnscaledNow >= _until - 5e-7,
        Wait.Kind.Until => ((Func<bool>)_wait.Target!)(),
        Wait.Kind.Routine => !((Routine)_wait.Target!).IsRunning,
        _ => true,
    };
}
