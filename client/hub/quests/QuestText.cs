using System.Globalization;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>What the views of all lists show of a quest. Targets are a row's <c>CompleteValue</c>: numbers joined by ",".</summary>
public static class QuestText
{
    /// <summary>Fills in "[V0]", the first target, and "[P0]", the progress of goal 0. What matches nothing stays.</summary>
    public static string Goal(string description, string targets, QuestDto quest)
    {
        string text = WithTargets(description, targets, 'V');
        foreach (GoalDto goal in quest.GoalDtos) text = text.Replace($"[P{goal.Index}]", $"{goal.Progress}");
        return text;
    }

    /// <summary>The same with every goal at its target.</summary>
    public static string GoalMet(string description, string targets) =>
        WithTargets(WithTargets(description, targets, 'V'), targets, 'P');

    /// <summary>How much of all goals together is done, from 0 to 1.</summary>
    public static float Share(string targets, QuestDto quest)
    {
        double all = targets.Split(',').Sum(target => double.Parse(target, CultureInfo.InvariantCulture));
        return all <= 0 ? 0 : (float)Math.Clamp(quest.GoalDtos.Sum(goal => goal.Progress) / all, 0, 1);
    }

    private static string WithTargets(string text, string targets, char letter)
    {
        foreach ((int i, string target) in targets.Split(',').Index()) text = text.Replace($"[{letter}{i}]", target);
        return text;
    }
}
