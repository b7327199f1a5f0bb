namespace Kestrune.Skill.SkillSystem;

/// <summary>The one clock of all delayed and lasting skill work. It runs in battle time and stands still in a pause.</summary>
public sealed class SkillManager
{
    private static SkillManager? _ins;

    private readonly List<SkillSimulateEvent> _timing = [], _lasting = [];
    private float _timeScale;
    private int _clearings;

    public static SkillManager Ins
    {
        get
        {
            if (_ins == null) (_ins = new SkillManager()).Initialize();
            return _ins;
        }
    }

    /// <summary>Called in every step and every frame with the battle speed, for what outlasts a cleared battlefield.</summary>
    public Action<float>? SimulateAction, VisualizeAction;

    /// <summary>How many actions wait or last.</summary>
    public int Scheduled => _timing.Count + _lasting.Count;

    public void Initialize()
    {
        Stop();
        _timeScale = MainStageMgr.Ins.BattleSpeed;
        EventDispatcher.AddEventListener<float>(EventID.BATTLE_SPEED_CHANGED, SetTimeScale);
    }

    public void SetTimeScale(float timeScale) => _timeScale = timeScale;

    /// <summary>Runs the action after this many seconds; for exactly 0 inside this call.</summary>
    public void AddTimingAction(Action action, float delay)
    {
        if (delay == 0) action();
        else _timing.Add(new SkillSimulateEvent(delay, action));
    }

    /// <summary>The same for an action that needs to know its cast, without a closure.</summary>
    public void AddTimingAction(Action<SkillSender> action, SkillSender sender, float delay)
    {
        if (delay == 0) action(sender);
        else _timing.Add(new SkillSimulateEvent(delay, action, sender));
    }

    /// <summary>Calls the action with the battle speed in every step of these seconds but the last.</summary>
    public void AddSimulateAction(Action<float> action, float duration)
    {
        if (duration != 0) _lasting.Add(new SkillSimulateEvent(duration, action));
    }

    public void Simulate()
    {
        SimulateAction?.Invoke(_timeScale);
        Pass(_timing, callsWhenOver: true);
        Pass(_lasting, callsWhenOver: false);
    }

    /// <summary>Reaches what callbacks append on the way, and ends when one of them clears the battlefield.</summary>
    private void Pass(List<SkillSimulateEvent> entries, bool callsWhenOver)
    {
        int clearings = _clearings;
        for (int i = 0; i < entries.Count && clearings == _clearings; i++)
        {
            SkillSimulateEvent entry = entries[i] = entries[i].Simulate(Time.FixedDeltaTime * _timeScale);
            bool isOver = entry.Time <= 0;
            // Before the call: one that throws must not come again in every step.
            if (isOver) entries.RemoveAt(i--);
            if (isOver == callsWhenOver) entry.Invoke(_timeScale);
        }
    }

    public void Visualize() => VisualizeAction?.Invoke(_timeScale);

    public void ClearAll()
    {
        _timing.Clear();
        _lasting.Clear();
        _clearings++;
    }

    public void Deactive()
    {
        Stop();
        _ins = null;
    }

    private void Stop()
    {
        ClearAll();
        SimulateAction = VisualizeAction = null;
        EventDispatcher.RemoveEventListener<float>(EventID.BATTLE_SPEED_CHANGED, SetTimeScale);
    }
}
