/*
 * Spends a number of levels on each of the two talent trees, fills the trait holes, hands out
 * necklaces and tops up the materials. The steps touch separate parts of the player, and each
 * scales its figures by the sample.
 */
namespace Kestrune.Driver;

/// <summary>Talents up to a node that is half learned, traits that make a synergy, and a bag of necklaces with the best one worn.</summary>
internal sealed class GrowthShare : SampleShare
{
    private const int FirstNecklace = 30001;

    private static readonly (int Item, int Week)[] Materials =
        [(ItemId.TalentPoint, 46), (ItemId.PromotionPoint, 2), (ItemId.TraitEssence, 130), (ItemId.Powder, 170)];

    protected override void Add(Player player, Sample sample)
    {
        Climb(player, isCommon: true, sample.Pick(week: 104, top: 420));
        Climb(player, isCommon: false, sample.Pick(week: 26, top: 150));
        AddTraits(player, sample);
        AddNecklaces(player, sample);
        foreach ((int item, int week) in Materials) player.Give(item, sample.Pick(week, top: 987_654));
    }

    /// <summary>The nodes are numbered in an order in which they can be learned.</summary>
    private static void Climb(Player player, bool isCommon, int levels)
    {
        // Fills nodes from 1 upwards until the levels are spent. With maxima of 10, 25 levels give
        // 10, 10 and 5. The node is raised only after its own maximum was subtracted, so body and
        // subtraction look at the same node.
        TalentTree tree = TalentTree.Of(player.Tables, isCommon);
        for (int node = 1; levels > 0; levels -= tree.GetNodeMaxLevel(node++))
            player.Get<Talents>().Of(isCommon)[node] = Math.Min(levels, tree.GetNodeMaxLevel(node));
    }

    private static void AddTraits(Player player, Sample sample)
    {
        (int AttrId, int Grade, int Type)[] holes =
        [
            (AttrId.AtkPercent, 4, 1), (AttrId.HpPercent, 5, 2), (AttrId.SkillDmgPercent, 3, 1),
            (AttrId.CoinAddPercent, 1, 4), (AttrId.AtkPercent, 2, 1),
        ];
        // After a week three of the five holes share type 1; at the top all have type 5 and grade
        // 7.
        player.Get<Traits>().Holes = [.. holes.Select(hole => new Traits.Hole
        {
            TraitId = TraitsConfigTable.GetKey(hole.AttrId, sample.Pick(hole.Grade, top: 7)), Type = sample.Pick(hole.Type, top: 5),
        })];
    }

    private static void AddNecklaces(Player player, Sample sample)
    {
        int count = sample.Pick(week: 10, top: 21);
        // Leaves one of the count for the best piece: after a week 30001 to 30009 at levels 2 to
        // 10, then 30010 at level 12.
        for (int i = 0; i < count - 1; i++)
            NecklaceRules.Give(player, FirstNecklace + i, level: 2 + i, (AttrId.CritDmgPercent, 500));

        var best = NecklaceRules.Give(player, FirstNecklace + count - 1, sample.Pick(week: 12, top: 51),
            (AttrId.BossDmgPercent, 800), (AttrId.AtkPercent, 1500), (AttrId.BossDmgPercent, 400), (AttrId.SkillDmgPercent, 1000));
        best.Strength = sample.Pick(week: 5, top: 20);
        player.Get<Necklaces>().Worn = best.Id;
    }
}
