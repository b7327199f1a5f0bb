namespace Kestrune.Data;

/// <summary>How far a player has come, as a <see cref="ModuleGate"/> asks it. Each end answers from what it holds.</summary>
public interface IStanding
{
    /// <summary>The highest value for which a condition of this type is met; none while nothing is known of it.</summary>
    int? Reached(ConditionTypes type);

    bool HasFinishedGuide(int group);

    bool IsOpen(int module);
}
