using System.Text.Json.Nodes;

namespace Kestrune.Server;

/// <summary>What one feature stores of a player: a plain class whose public fields are saved.</summary>
internal interface IPart
{
    /// <summary>The name under which it is stored. No other part has it, and it never changes.</summary>
    static abstract string Key { get; }

    /// <summary>
    /// One step for each time that a field was renamed, dropped or given another type, oldest first. A stored part goes through
    /// those that are newer than it, so steps are only ever appended.
    /// </summary>
    static virtual Action<JsonObject>[] Upgrades => [];
}
