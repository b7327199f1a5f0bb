namespace Kestrune.Client;

/// <summary>What skills have planned for later, in battle time.</summary>
public sealed class SkillManager
{
    private readonly List<(Action Action, float Left)> _timed = [];
    private readonly List<Action> _due = [];
    private float _timeScale = 1;

    public static SkillManager Ins { get; } = new();

    public void Initialize()
    {
        ClearAll();
        _timeScale = MainStageMgr.Ins.BattleSpeed;
        EventDispatcher.AddEventListener<float>(EventID.BATTLE_SPEED_CHANGED, SpeedChanged);
    }

    private void SpeedChanged(float speed) => _timeScale = speed;

    /// <summary>Runs the action after this many seconds, at once for 0.</summary>
    public void AddTimingAction(Action action, float delay)
    {
        if (delay <= 0) action();
        else _timed.Add((action, delay));
    }

    public void Simulate()
    {
        int kept = 0;
        for (int i = 0; i < _timed.Count; i++)
        {
            (Action action, float left) = _timed[i];
            left -= Time.FixedDeltaTime * _timeScale;
            if (left > 0) _timed[kept++] = (action, left);
            else _due.Add(action);
        }
        _timed.RemoveRange(kept, _timed.Count - kept);
        // An action may end the fight, and with it those after it.
        for (int i = 0; i < _due.Count; i++) _due[i]();
        _due.Clear();
    }

    public void Visualize() { }

    public void ClearAll()
    {
        _timed.Clear();
        _due.Clear();
    }

    public void Deactive()
    {
        ClearAll();
        EventDispatcher.RemoveEventListener<float>(EventID.BATTLE_SPEED_CHANGED, SpeedChanged);
    }
}
