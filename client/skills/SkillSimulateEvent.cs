/*
 * Pairs a countdown with one callback of three possible shapes. Ticking changes nothing in place:
 * Simulate returns a new value, which SkillManager must write back into its list or the time would
 * not advance.
 */
namespace Kestrune.Skill.SkillSystem;

/// <summary>One action on the clock of the skills.</summary>
public readonly struct SkillSimulateEvent
{
    private readonly Delegate _callBack;
    private readonly SkillSender _sender;

    public SkillSimulateEvent(float time, Action callBack) => (Time, _callBack) = (time, callBack);
    public SkillSimulateEvent(float time, Action<float> callBack) => (Time, _callBack) = (time, callBack);
    public SkillSimulateEvent(float time, Action<SkillSender> callBack, SkillSender sender) =>
        (Time, _callBack, _sender) = (time, callBack, sender);

    /// <summary>Seconds of battle time left.</summary>
    public float Time { get; private init; }

    /// <summary>The same, so many seconds later.</summary>
    public SkillSimulateEvent Simulate(float seconds) => this with { Time = Time - seconds };

    /// <summary>
    /// Each constructor stores one delegate type, so at most one cast matches; _sender is filled
    /// only for the SkillSender shape.
    /// </summary>
    public void Invoke(float timeScale)
    {
        (_callBack as Action)?.Invoke();
        (_callBack as Action<float>)?.Invoke(timeScale);
        (_callBack as Action<SkillSender>)?.Invoke(_sender);
    }
}
