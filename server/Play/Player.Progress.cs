using Kestrune.Data;

namespace Kestrune.Server;

/// <summary>What the player has done, and what that has opened.</summary>
internal sealed partial class Player : IStanding
{
    /// <summary>Counts something that he did, for every quest that asks for it now or later.</summary>
    /// <param name="of">Which summon, dungeon or category, where the <see cref="Goal"/> tells them apart.</param>
    public void Report(Goal goal, long count = 1, int of = 0)
    {
        if (!goal.IsCount()) throw new ArgumentException($"{goal} is a state: its feature measures it");
        Get<Tally>().Add(goal, of, count);
    }

    /// <summary>How far he is towards a goal. A state knows no period, and is 0 while no feature measures it.</summary>
    public long Progress(Goal goal, int of = 0, Period period = Period.Life) => goal.IsCount()
        ? Get<Tally>().Count(goal, of, period)
        : rules.States.Where(state => state.Goal == goal).Sum(state => state.Measure(this, of));

    /// <summary>All that could count towards the goal is at its top.</summary>
    public bool HasExhausted(Goal goal)
    {
        bool hasLimit = false;
        foreach (var limit in rules.Limits)
        {
            if (limit.Goal != goal) continue;
            if (!limit.IsExhausted(this)) return false;
            hasLimit = true;
        }
        return hasLimit;
    }

    /// <summary>Refuses while the module is locked.</summary>
    public void Require(int module) => Refusal.Unless(IsOpen(module), Tip.Locked);

    /// <summary>A gate opens at the end of the act that meets its condition, and never closes again.</summary>
    public bool IsOpen(int module) => Get<OpenModules>().Ids.Contains(module);

    /// <summary>Opens a module whatever its gate waits for, as testers may.</summary>
    public void Open(int module)
    {
        if (Get<OpenModules>().Ids.Add(module))
            Run(rules.Openings.Where(opening => opening.Module == module).Select(opening => opening.Act));
    }

    public void OpenAll()
    {
        foreach (var module in Tables.Get<ModuleConfigTable>().Rows)
            Open(module.TypeId);
    }

    int? IStanding.Reached(ConditionTypes type) => rules.Standings.GetValueOrDefault(type)?.Invoke(this);

    bool IStanding.HasFinishedGuide(int group) => Get<Guide>().Finished.Contains(group);

    /// <summary>Whether any opened.</summary>
    private bool OpenGates()
    {
        bool opened = false;
        foreach (var module in Tables.Get<ModuleConfigTable>().Rows)
            Try(() =>
            {
                if (IsOpen(module.TypeId) || !new ModuleGate(module.Condition).IsMet(this)) return;
                Open(module.TypeId);
                opened = true;
            });
        return opened;
    }
}
