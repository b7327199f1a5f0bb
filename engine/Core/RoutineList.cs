namespace Kestrune.Engine;

/// <summary>The routines that are running.</summary>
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
