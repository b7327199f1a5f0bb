/*
 * Prices each strengthening step of a necklace by grade and level, with the powder gained by
 * taking it apart. All lookups by grade and level build the row's id with GetKey, and a missing
 * row counts as 0.
 */
using MessagePack;

namespace Kestrune.Data;

/// <summary>Price of strengthening a necklace, and what taking it apart yields.</summary>
[MessagePackObject(true)]
public sealed class NecklacePowderConfig : IConfig
{
    public int TypeId;       // 30000 + grade * 100 + level
    [RefersTo<GradeConfig>] public int grade;
    public int level;        // strengthening, 0 for none
    public int EnhanceCost;  // necklace powder to the next level
    public int Dismantle;    // necklace powder it yields

    public int GetKey() => TypeId;
}

public sealed class NecklacePowderConfigTable : BaseConfigTable<NecklacePowderConfigTable, NecklacePowderConfig>
{
    /// <summary>
    /// Grade 5 at level 3 gives 30503. The level has two digits: 100 would run into the next
    /// grade's ids.
    /// </summary>
    public static int GetKey(int quality, int strengthLevel) => 30000 + quality * 100 + strengthLevel;

    public NecklacePowderConfig? GetConfig(int quality, int strengthLevel) => Find(GetKey(quality, strengthLevel));
    public int GetStrengthCost(int quality, int strengthLevel) => GetConfig(quality, strengthLevel)?.EnhanceCost ?? 0;
    public int GetDecomposeReward(int quality, int strengthLevel) => GetConfig(quality, strengthLevel)?.Dismantle ?? 0;
    public bool IsMaxLevel(int quality, int strengthLevel) => GetConfig(quality, strengthLevel + 1) == null;
    /// <summary>
    /// Level 0 has a row too, so five rows mean top level 4. This needs levels without gaps, which
    /// FindFault checks.
    /// </summary>
    public int GetTopLevel(int quality) => Rows.Count(row => row.grade == quality) - 1;

    protected override string? FindFault(List<NecklacePowderConfig> rows) =>
        rows.Find(row => row.level > 0 && !rows.Exists(before => before.TypeId == row.TypeId - 1)) is { } loose
            ? $"no level leads to {loose.TypeId}"
            : null;
}
