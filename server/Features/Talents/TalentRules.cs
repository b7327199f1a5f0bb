/*
 * Registers, for each talent tree, its list, attribute grant, goal measure, level-up and reset.
 * The constructor gives each tree its own TalentTrainer, which does all checking, paying and
 * storing in the player's Talents part; the handlers here only turn requests into trainer calls
 * and results into replies.
 */
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>Leads the messages of the two talent trees, which differ only in name, to a <see cref="TalentTrainer"/> each.</summary>
internal sealed class TalentRules : Feature
{
    /// <summary>
    /// Both trees measure the same goal, so this argument is what keeps their level sums apart.
    /// </summary>
    private const int CommonGoal = 1, PromotionGoal = 2;

    public TalentRules(Rulebook rules) : base(rules)
    {
        StateCommon(new TalentTrainer(Tables, isCommon: true));
        StatePromotion(new TalentTrainer(Tables, isCommon: false));
    }

    private void StateCommon(TalentTrainer tree)
    {
        Lists(Game.TalentCommonInfo, player => new S2CCommonTalentInfoSet
        {
            TalentInfo = { tree.Learned(player) }, Attrs = tree.Attributes(player),
        });
        Grants(AttrSource.CommonTalents, tree.Attributes);
        Measures(Goal.TalentLevels, CommonGoal, tree.LevelsInAll);
        On<C2SCommonTalentUp>(Game.TalentCommonLevelUp, (player, request) =>
        {
            // Must run before the reply is built: AddAttrs is the whole tree's sum after the
            // raise, not the gain of this level.
            TalentInfo node = tree.LevelUp(player, request.TalentNodeId);
            return new S2CCommonTalentUp
            {
                TalentNodeId = node.TalentNodeId, Level = node.Level, ConfigId = node.ConfigId, AddAttrs = tree.Attributes(player),
            };
        }, refused: _ => new S2CCommonTalentUp());
        On<C2SResetCommonTalents>(Game.TalentResetCommonNode, (player, request) =>
        {
            // The nodes are those still learned plus the target at level 0; nodes that fell with
            // it are simply absent. A node reset from level 3 refunds the costs of levels 0, 1 and
            // 2.
            var (nodes, refund) = tree.Reset(player, request.TalentNodeId);
            return new S2CResetCommonTalents { TalentInfo = { nodes }, Attrs = tree.Attributes(player), ShowItems = { refund } };
        }, refused: _ => new S2CResetCommonTalents());
    }

    /// <summary>
    /// Mirrors StateCommon step by step with the promotion messages, so a change to one tree's
    /// handling usually has to be made in both.
    /// </summary>
    private void StatePromotion(TalentTrainer tree)
    {
        Lists(Game.TalentPromotionInfo, player => new S2CPromotTalentInfoSet
        {
            TalentInfo = { tree.Learned(player) }, Attrs = tree.Attributes(player),
        });
        Grants(AttrSource.PromotionTalents, tree.Attributes);
        Measures(Goal.TalentLevels, PromotionGoal, tree.LevelsInAll);
        On<C2SPromotTalentUp>(Game.TalentPromotionLevelUp, (player, request) =>
        {
            TalentInfo node = tree.LevelUp(player, request.TalentNodeId);
            return new S2CPromotTalentUp
            {
                TalentNodeId = node.TalentNodeId, Level = node.Level, ConfigId = node.ConfigId, AddAttrs = tree.Attributes(player),
            };
        }, refused: _ => new S2CPromotTalentUp());
        On<C2SResetPromotTalents>(Game.TalentResetPromotionNode, (player, request) =>
        {
            var (nodes, refund) = tree.Reset(player, request.TalentNodeId);
            return new S2CResetPromotTalents { TalentInfo = { nodes }, Attrs = tree.Attributes(player), ShowItems = { refund } };
        }, refused: _ => new S2CResetPromotTalents());
    }
}
