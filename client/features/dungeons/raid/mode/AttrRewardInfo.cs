namespace Kestrune.GamePlay;

/// <summary>An attribute that was gained in a raid.</summary>
/// <param name="AttrType"><see cref="Raid.ForHero"/> or <see cref="Raid.ForNecklace"/>.</param>
/// <param name="AttrKey">An attribute's id, or <see cref="Raid.QualityUp"/>.</param>
/// <param name="AttrVal">Per 10000.</param>
public sealed record AttrRewardInfo(int AttrType, int AttrKey, int AttrVal)
{
    /// <summary>For the views' samples.</summary>
    public static List<AttrRewardInfo> Samples =>
    [
        new(Raid.ForHero, AttrId.AtkPercent, 2000), new(Raid.ForNecklace, AttrId.SkillCdPercent, 150),
        new(Raid.ForHero, AttrId.CritDmgPercent, 4000), new(Raid.ForNecklace, AttrId.HpPercent, 1000),
        new(Raid.ForNecklace, Raid.QualityUp, 1),
    ];

    public static AttrRewardInfo Of(HeroRaidEventConfig row, int step) => new(row.EventType, row.AttrReward, row.AmountAt(step));
}
