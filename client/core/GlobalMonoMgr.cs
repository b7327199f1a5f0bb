namespace Kestrune.Client;

/// <summary>Hosts delayed calls and routines that must outlive any view. All of them end when the player leaves the game.</summary>
public sealed class GlobalMonoMgr : MonoSingleton<GlobalMonoMgr>
{
    protected override void Awake() => EventDispatcher.AddEventListener(EventID.ROLE_EXIT_GAME, StopAllRoutines);
    protected override void OnDestroy() => EventDispatcher.RemoveEventListener(EventID.ROLE_EXIT_GAME, StopAllRoutines);

    /// <summary>Calls back after this many seconds of game time; at once when there is nothing to wait for.</summary>
    public void Invoke(Action? action, float delay)
    {
        if (delay <= 0) action?.Invoke();
        else StartRoutine(CallLater(action, delay));
    }

    internal static IEnumerator<Wait> CallLater(Action? action, float delay)
    {
        yield return Wait.Seconds(delay);
        action?.Invoke();
    }
}
