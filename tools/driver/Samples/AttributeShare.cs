/*
 * Sets eight attribute levels on the sample player by string key; the top levels come from the
 * first row of the config table, the week's from the list below.
 */
namespace Kestrune.Driver;

/// <summary>The attributes that coins buy.</summary>
internal sealed class AttributeShare : SampleShare
{
    protected override void Add(Player player, Sample sample)
    {
        AttributeLevelConfig limits = player.Tables.Get<AttributeLevelConfigTable>().Rows[0];
        (string Key, int Week, int Top)[] ladders =
        [
            ("attack", 383, limits.atkMaxLevel),
            ("hp", 380, limits.hpMaxLevel),
            ("restoreHp", 360, limits.restoreHPMaxLevel),
            ("atkSpeed", 101, limits.atkSpeedMaxLevel),
            ("critRate", 141, limits.critRateMaxLevel),
            ("critDmgPercent", 222, limits.critDamageMaxLevel),
            ("doubleHitRate", 180, limits.doubleHitRateMaxLevel),
            ("tripleHitRate", 1, limits.tripleHitRateMaxLevel),
        ];
        // The week's figure is capped by the table's maximum: were atkMaxLevel 300, attack would
        // get 300, not 383.
        foreach ((string key, int week, int top) in ladders)
            player.Get<AttributeLevels>().Levels[key] = sample.Pick(Math.Min(week, top), top);
    }
}
