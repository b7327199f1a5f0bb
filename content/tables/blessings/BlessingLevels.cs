/*
 * Builds the level rows of three blessings, ten each, all through Of, which numbers a row as the
 * blessing's id plus its level; blessing ids must therefore lie at least 10 apart.
 */
using Kestrune.Data;
using Kestrune.Pack;

namespace Kestrune.Tables;

/// <summary>A blessing lasts half an hour and grows a level with every third use.</summary>
internal static class BlessingLevels
{
    private const int Levels = 10, UsesALevel = 3, Seconds = 30 * 60;

    [Ladder]
    public static IEnumerable<BlessingLevelConfig> All() =>
    [
        .. Of(BlessingListConfigTable.Strength, AttrId.AtkPercent, start: 4000, gain: 1000),
        .. Of(BlessingListConfigTable.Wealth, AttrId.CoinAddPercent, start: 4000, gain: 1000),
        .. Of(BlessingListConfigTable.Wisdom, AttrId.SkillCdPercent, start: 1000, gain: 100),
    ];

    /// <summary>
    /// Strength runs from 5000 at level 1 to 14000 at level 10, where exp is 0 because no level
    /// follows.
    /// </summary>
    private static IEnumerable<BlessingLevelConfig> Of(int blessing, int attribute, int start, int gain) =>
        Enumerable.Range(1, Levels).Select(level => new BlessingLevelConfig
        {
            TypeId = blessing + level,
            AttributeId = attribute,
            Value = start + gain * level,
            During = Seconds,
            exp = level < Levels ? UsesALevel : 0,
        });
}
