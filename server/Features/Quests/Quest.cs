using Kestrune.Data;

namespace Kestrune.Server;

/// <summary>A quest of any list, as the server judges it. Each has one goal.</summary>
/// <param name="Of">What the goal is narrowed to, 0 for any.</param>
internal sealed record Quest(int Id, Goal Goal, int Of, long Target)
{
    /// <summary>Takes the columns that all tables of quests share.</summary>
    public Quest(int id, string completeId, string? condition, string value)
        : this(id, (Goal)int.Parse(completeId), int.Parse(condition ?? "0"), long.Parse(value)) { }

    /// <summary>The time over which it counts. One of the day or the week comes again with the next.</summary>
    public Period Period { get; init; }

    /// <summary>What was done before it was handed out does not count.</summary>
    public bool CountsFromHandOut { get; init; }

    /// <summary>Shows its progress, but goes on running when the goal is met: its day has not come.</summary>
    public bool IsHeldBack { get; init; }
}
