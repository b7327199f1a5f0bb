namespace Kestrune.Data;

/// <summary>What a module waits for. The first condition decides; besides it only a second that names a module counts.</summary>
public sealed class ModuleGate
{
    /// <param name="text">A <see cref="ModuleConfig.Condition"/>.</param>
    public ModuleGate(string text)
    {
        foreach (string condition in (text == "0" ? "0:0" : text).Split('|'))
        {
            string[] pair = condition.Split(':');
            Types.Add((ConditionTypes)MathUtil.ParseInt(pair[0]));
            Values.Add(MathUtil.ParseInt(pair[1]));
        }
    }

    public List<ConditionTypes> Types { get; } = [];
    public List<int> Values { get; } = [];

    /// <summary>The module that has to be open as well.</summary>
    public int? After => Types is [_, ConditionTypes.Module, ..] ? Values[1] : null;

    public bool IsMet(IStanding player) => IsFirstMet(player) && (After is not { } other || player.IsOpen(other));

    private bool IsFirstMet(IStanding player) => Types[0] switch
    {
        ConditionTypes.None => true,
        ConditionTypes.FinishGuide => player.HasFinishedGuide(Values[0]),
        ConditionTypes.ZombieHero => player.Reached(ConditionTypes.ZombieHero) > 0,
        var type => player.Reached(type) >= Values[0],
    };
}
