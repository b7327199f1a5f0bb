using Kestrune.Data;
using Kestrune.Pack;
using static Kestrune.Data.AttrId;

namespace Kestrune.Tables;

/// <summary>
/// The cards of the hero raid. A team's own attributes grow from grade to grade, and most cards add to them, so each grade has cards
/// of its own: every one must be worth choosing beside a fifth more attack, and none may count for blows alone, the smaller part of
/// the damage. The growth of a single card stays 0: the card, the fight and a resumed run each multiply it by something else.
/// </summary>
internal static class RaidEvents
{
    public const int Grades = 4;

    private const int IdsOfAGrade = 1000, IdsOfAGroup = 100, GroupsOfAGrade = 10, Percent = 100;
    private const int Common = 1, Rare = 2;

    /// <param name="Id">Its group, and two digits.</param>
    /// <param name="Amounts">In percent (steps for the necklace's grade), by grade; the last one holds for all grades after it.</param>
    /// <param name="Battles">Against one of these.</param>
    private sealed record Card(int Id, int Attribute, int[] Amounts, params int[] Battles);

    private static readonly Card[] _cards =
    [
        // Group 1 strengthens the hero.
        new(101, AtkPercent, [20], 1, 6),
        new(102, HpPercent, [30], 2, 8),
        new(103, CritDmgPercent, [120, 150, 180, 250], 3, 9),
        new(104, CritRate, [10], 4, 7),
        new(105, DodgeRate, [10], 5, 10),
        new(106, SkillDmgPercent, [40, 50, 60, 80], 11),
        new(107, BossDmgPercent, [30], 12),

        // Group 2 adds to the necklace.
        new(201, AtkPercent, [10, 20, 40, 60], 3, 12),
        new(202, HpPercent, [10, 20, 40, 60], 4, 11),
        new(203, CritDmgPercent, [25, 30, 40, 60], 5, 8),
        new(204, PartnerDmgPercent, [10, 15, 20, 30], 1, 10),
        new(205, SkillDmgPercent, [10, 15, 20, 30], 6, 9),
        new(206, CoinAddPercent, [8, 10, 12, 15], 2, 7),

        // Groups 3 and 4 are the same behind a boss.
        new(301, AtkPercent, [50], 101, 102),
        new(302, HpPercent, [80], 107),
        new(303, SkillDmgPercent, [100, 120, 150, 200], 103),
        new(401, AtkPercent, [25, 50, 100, 150], 108),
        new(402, DodgeRate, [2], 104),
        new(403, BossDmgPercent, [10], 109, 111),
        new(404, SkillCdPercent, [2], 110),

        // Group 5 raises the necklace's grade.
        new(501, Raid.QualityUp, [1], 105, 106, 112),
    ];

    [Ladder]
    public static IEnumerable<HeroRaidEventConfig> Rows() =>
        from grade in Enumerable.Range(1, Grades)
        from card in _cards
        select Row(grade, card);

    /// <summary>The id of a group at a grade; that of the first grade is its number.</summary>
    public static int Group(int grade, int number) => GroupsOfAGrade * (grade - 1) + number;

    private static HeroRaidEventConfig Row(int grade, Card card)
    {
        int group = card.Id / IdsOfAGroup, amount = card.Amounts[Math.Min(grade, card.Amounts.Length) - 1];
        return new HeroRaidEventConfig
        {
            TypeId = IdsOfAGrade * (grade - 1) + card.Id,
            GroupId = Group(grade, group),
            EventType = group is 1 or 3 ? Raid.ForHero : Raid.ForNecklace,
            Quality = group < 3 ? Common : Rare,
            AttrReward = card.Attribute,
            AttrRewardValue = card.Attribute == Raid.QualityUp ? amount : amount * Percent,
            Battle = [.. card.Battles],
        };
    }
}
