/*
 * Crosses four kinds, seven grades and twenty levels into 560 rows of set bonuses, from 200 up to
 * 28000 (200 * 7 * 20).
 */
using Kestrune.Data;
using Kestrune.Pack;

namespace Kestrune.Tables;

/// <summary>A set gives 2% for each grade and level: armour health, all others attack.</summary>
internal static class CollectionLevels
{
    private const int Grades = 7, Levels = 20;
    private const int Weapons = 100, Armour = 200, Companions = 400, Skills = 700;

    [Ladder]
    public static IEnumerable<CollectionLevelConfig> All() =>
        from kind in new[] { Weapons, Armour, Companions, Skills }
        from grade in Enumerable.Range(1, Grades)
        from level in Enumerable.Range(1, Levels)
        select new CollectionLevelConfig
        {
            // The bases of the kinds lie at least 100 apart, so kind + grade stays unique: grade 3
            // armour is 203.
            TypeId = LevelKey.Of(kind + grade, level),
            AttributeId = kind == Armour ? AttrId.HpPercent : AttrId.AtkPercent,
            Value = 200 * grade * level,
        };
}
