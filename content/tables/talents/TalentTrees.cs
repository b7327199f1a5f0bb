/*
 * Lays out two talent trees as tables with a row for every node at every level. Common and
 * Promotion number the nodes from 1 by their place in the lists of fathers, then look up what each
 * node gives. Named gifts come from the dictionaries, the rest from Strength; in the common tree a
 * skill from GrowthSkills goes before both. Node numbers thus tie together fathers, gifts, skills,
 * reset stops and prices, and inserting a node means renumbering them all.
 */
using Kestrune.Data;
using Kestrune.Pack;
using static Kestrune.Data.AttrId;

namespace Kestrune.Tables;

/// <summary>
/// The two trees, from the root upwards. Node n costs n points a level. Nodes 1, 4, 7 ... raise the attack, 2, 5, 8 ... the health,
/// both by more the higher they stand; every third one has a gift of its own.
/// </summary>
internal static class TalentTrees
{
    /// <summary>
    /// Must not exceed the 10 levels that GrowthSkills gives the talent skills: LevelRow works out
    /// a row for any level, but LevelRows only puts the first ten in the table, so a talent could
    /// name a skill row that is not there.
    /// </summary>
    private const int Levels = 10;

    /// <param name="Icon">Of the attribute, by its name.</param>
    /// <param name="Step">What a level adds, per 10000.</param>
    private sealed record Gift(int AttrId, string Icon, int Step);

    /// <summary>The fathers of each node, a layer a line.</summary>
    private static readonly string[] _common =
    [
        "0",
        "1", "1",
        "2", "2_3", "3",
        "4_5", "5_6",
        "7_8",
        "9", "9",
        "10", "10_11", "11",
        "12", "13", "14",
        "15_16", "16_17",
        "18_19",
        "20", "20", "20",
        "21_22", "22_23",
        "24", "24_25", "25",
        "26_27_28",
        "29",
        "30", "30",
        "31", "31_32", "32",
        "33_34", "34_35",
        "36_37",
        "38", "38", "38",
        "39_40_41",
    ];

    /// <summary>
    /// Fifteen nodes, numbered from 1, while the array counts from 0: node 4 reads entry 3, "2",
    /// and node 5 reads "2_3", its two fathers. Node 1 has "0", as no node bears that number.
    /// </summary>
    private static readonly string[] _promotion =
    [
        "0",
        "1", "1",
        "2", "2_3", "3",
        "4_5", "5_6",
        "7_8",
        "9", "9", "9",
        "10_11", "11_12",
        "13_14",
    ];

    /// <summary>Where the branches have just met in the trunk, a reset stops.</summary>
    private static readonly int[] _commonStops = [20, 29, 38], _promotionStops = [9];

    /// <summary>
    /// Node to skill id. Each id must stand exactly once in GrowthSkills, or Single throws while
    /// the rows are built.
    /// </summary>
    private static readonly Dictionary<int, int> _skills = new() { [3] = 71001, [9] = 71002, [18] = 71003, [30] = 71004 };

    /// <summary>
    /// Together with the skill nodes these cover every multiple of 3 up to 42. One left out would
    /// quietly become a health node through Strength.
    /// </summary>
    private static readonly Dictionary<int, Gift> _commonGifts = new()
    {
        [6] = new(CoinAddPercent, "coinAddPercent", 100),
        [12] = new(AtkSpPercent, "atkSpeed", 100),
        [15] = new(BattleTime, "battleTime", 5000),
        [21] = new(IdleRewardPercent, "idleRewardPercent", 200),
        [24] = new(BaseDmgPercent, "baseDmgPercent", 500),
        [27] = new(PartnerAtkSpPercent, "partnerAtkSpPercent", 200),
        [33] = new(CoinAddPercent, "coinAddPercent", 300),
        [36] = new(PartnerAtkSpPercent, "partnerAtkSpPercent", 300),
        [39] = new(IdleRewardPercent, "idleRewardPercent", 500),
        [42] = new(BaseDmgPercent, "baseDmgPercent", 1000),
    };

    private static readonly Dictionary<int, Gift> _promotionGifts = new()
    {
        [3] = new(SkillDmgPercent, "skillDmgPercent", 300),
        [6] = new(HeroExpPercent, "heroExp", 200),
        [9] = new(AtkSpPercent, "atkSpeed", 100),
        [12] = new(CoinAddPercent, "coinAddPercent", 200),
        [15] = new(BaseDmgPercent, "baseDmgPercent", 1000),
    };

    /// <summary>
    /// Exactly one of skill and gift is set for a node, so the columns of the other fall to 0 and
    /// the icon can rely on the skill when there is no gift. Node 3 at level 10 carries strength
    /// 0.12 + 9 * 0.02 = 0.3, stored as 3000.
    /// </summary>
    [Ladder]
    public static IEnumerable<CommonTalentConfig> Common() =>
        from node in Enumerable.Range(1, _common.Length)
        from level in Enumerable.Range(1, Levels)
        let skill = _skills.TryGetValue(node, out int id) ? GrowthSkills.LevelRow(id, level) : null
        let gift = skill == null ? _commonGifts.GetValueOrDefault(node) ?? Strength(node, 200) : null
        select new CommonTalentConfig
        {
            TypeId = LevelKey.Of(node, level), NodeId = node, FatherId = _common[node - 1], Level = level, MaxLevel = Levels,
            AttributeId = gift?.AttrId ?? 0, Value = gift?.Step * level ?? 0,
            SkillId = skill?.TypeId ?? 0, SkillPara0 = skill?.param0 ?? 0, SkillPara1 = skill?.param1 ?? 0,
            ResetNode = _commonStops.Contains(node) ? 1 : 0, LevelCost = node,
            Icon = gift == null ? $"UIAssets/Atlas/Talent[skill_{skill.skill}]" : IconOf(gift),
        };

    [Ladder]
    public static IEnumerable<PromotionTalentConfig> Promotion() =>
        from node in Enumerable.Range(1, _promotion.Length)
        from level in Enumerable.Range(1, Levels)
        let gift = _promotionGifts.GetValueOrDefault(node) ?? Strength(node, 300)
        select new PromotionTalentConfig
        {
            // The value is the total at this level, not what the level adds: node 3 has 300 at
            // level 1 and 3000 at level 10.
            TypeId = LevelKey.Of(node, level), NodeID = node, FatherID = _promotion[node - 1], Level = level, MaxLevel = Levels,
            AttributeId = gift.AttrId, Value = gift.Step * level,
            ResetNode = _promotionStops.Contains(node) ? 1 : 0, LevelCost = node, Icon = IconOf(gift),
        };

    /// <summary>
    /// The step grows with the node: common node 4 adds 200 * 4 = 800 a level and so reaches 8000,
    /// or 80 %, at level 10.
    /// </summary>
    private static Gift Strength(int node, int step) =>
        node % 3 == 1 ? new(AtkPercent, "attack", step * node) : new(HpPercent, "hp", step * node);

    /// <summary>
    /// The name is written by hand in each gift and not taken from the attribute id, so it must
    /// match a sprite of the atlas.
    /// </summary>
    private static string IconOf(Gift gift) => $"UIAssets/Atlas/Attr[attr_{gift.Icon}]";
}
