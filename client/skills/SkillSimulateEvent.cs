namespace Kestrune.Skill.SkillSystem;

/// <summary>One action on the clock of the skills.</summary>
public sealed class SkillSimulateEvent(float time, Action<float> callBack)
{
    /// <summary>Seconds of battle time left.</summary>
    public float Time { get; private set; } = time;

    public void Simulate(float seconds) => Time -= seconds;
    public void Invoke(float timeScale) => callBack(timeScale);
}
