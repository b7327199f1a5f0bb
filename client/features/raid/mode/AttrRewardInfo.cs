namespace Kestrune.GamePlay;

/// <summary>An attribute that was gained in a raid.</summary>
/// <param name="AttrType"><see cref="Raid.ForHero"/> or <see cref="Raid.ForNecklace"/>.</param>
/// <param name="AttrKey">An attribute's id, or <see cref="Raid.QualityUp"/>.</param>
/// <param name="AttrVal">Per 10000.</param>
public sealed record AttrRewardInfo(int AttrType, int AttrKey, int AttrVal)
{
    public static AttrRewardInfo Of(HeroRaidEventConfig row, int step) => new(row.EventType, row.AttrReward, row.AmountAt(step));
}
