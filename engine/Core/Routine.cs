namespace Kestrune.Engine;

/// <summary>What a routine waits for when it yields.</summary>
public readonly struct Wait
{
    internal enum Kind : byte { Frame, FrameEnd, Scaled, Real, Until, Routine }

    internal Kind What { get; private init; }
    internal float Time { get; private init; }
    internal object? Target { get; private init; }

    /// <summary>The next frame.</summary>
    public static Wait Frame => default;

    /// <summary>After this frame's layout and drawing.</summary>
    public static Wait FrameEnd => new() { What = Kind.FrameEnd };

    public static Wait Seconds(float seconds) => new() { What = Kind.Scaled, Time = seconds };

    /// <summary>Seconds that ignore the time scale.</summary>
    public static Wait RealSeconds(float seconds) => new() { What = Kind.Real, Time = seconds };

    public static Wait Until(Func<bool> condition) => new() { What = Kind.Until, Target = condition };

    public static Wait For(Routine routine) => new() { What = Kind.Routine, Target = routine };
}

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
        _body.Dispose();
    }

    internal void Advance(bool frameEnd)
    {
        if (!IsRunning) return;
        if (_owner != null && (_owner.IsGone || !_owner.GameObject.ActiveInHierarchy))
        {
            Stop();
            return;
        }
        if (_wait.What == Wait.Kind.FrameEnd != frameEnd) return;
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

internal sealed class RoutineList
{
    private readonly List<Routine> _running = [];

    /// <summary>Runs the first piece at once; the rest is driven by the main loop.</summary>
    public Routine Start(IEnumerator<Wait> body, Component? owner)
    {
        var routine = new Routine(body, owner);
        _running.RemoveAll(r => !r.IsRunning);
        _running.Add(routine);
        routine.Resume();
        if (routine.IsRunning) MainLoop.AddRoutine(routine);
        return routine;
    }

    public void StopAll()
    {
        foreach (Routine routine in _running.ToArray()) routine.Stop();
        _running.Clear();
    }
}
