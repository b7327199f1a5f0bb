/*
 * Covers the common talents and the promotion talents, from levelling and resetting in the window
 * to the rules that pick open nodes and the node a reset takes back. The window tests go through
 * Begin, which opens the module and gives points and diamonds, and through Reset, which confirms
 * the warning and clears the reward window. The last test skips the window and feeds TalentMgr a
 * server message directly.
 */
using System.Numerics;

namespace Kestrune.Tests.Client.Growth;

public class TalentTests : GameTest
{
    private const int DroneBuff = 7100101;

    private static BigInteger Attack => Hero.GetBigAttrValue(AttrId.Attack, true);
    private static TalentProgress Common => TalentMgr.Ins.Common;

    private void Begin(int points)
    {
        EnterGame();
        HoldFight();
        OpenModule(ModuleId.Talents);
        // Points are the caller's choice because tests count them exactly; the diamonds pay for
        // resets.
        Give(ItemId.TalentPoint, points);
        Give(ItemId.Diamond, 2000);
        Open<TalentUIView>();
    }

    private static void Reset()
    {
        Tap("ResetBtn");
        Tap("WarningUIView/ChangeBtn");
        // The points return with a reward window, which must be closed before the next tap can
        // reach the talent window.
        Until("the points come back", IsOpen<ShopRewardUIView>);
        UIRoot.CloseSingleUI<ShopRewardUIView>(true);
    }

    [Fact]
    public void A_held_button_climbs_to_a_skill_and_resets_take_everything_back()
    {
        Begin(points: 13);
        var attack = Attack;
        // Thirteen points cover ten levels of node 1 and the skill node that follows; at level 10
        // the button disappears.
        Hands.Hold("LevelUpBtn", 3);
        Assert.Equal((10, false), (Common.GetNodeLevel(1), Sees("LevelUpBtn")));
        Assert.True(Attack > attack);
        TalentNode[] nodes = [.. Sight.All("TalentUIView/Item").Select(node => node.GetComponent<TalentNode>()!)];
        // The first node is finished and shows leaves in colour, while the last is still out of
        // reach, bare and grey.
        Assert.Equal((true, false), (nodes[0].leaves.ActiveSelf, nodes[0].icon.IsGrey()));
        Assert.Equal((false, true), (nodes[^1].leaves.ActiveSelf, nodes[^1].icon.IsGrey()));

        Tap("TalentUIView/Item[2]");
        Assert.Equal(("无人机助战，每秒造成12%伤害", "下一级 无人机助战，每秒造成12%伤害"), (TextOf("Origin"), TextOf("Next")));
        Tap("LevelUpBtn");
        Assert.True(Hero.modifierComp!.ContainsModifier(DroneBuff));
        Assert.False(TalentMgr.Ins.HasTalentReddot() || Sees("ready"));

        // After a restart the buff can only come from the stored talents, since the client begins
        // anew. The fight must be held and the window opened again.
        Restart();
        Assert.True(Hero.modifierComp!.ContainsModifier(DroneBuff));
        HoldFight();
        Open<TalentUIView>();
        // One reset takes back one node: first the skill with its buff, then node 1 with its
        // attack. Only after both are all 13 points back.
        Reset();
        Assert.False(Hero.modifierComp!.ContainsModifier(DroneBuff));
        Reset();
        Assert.Equal((attack, 13), (Attack, ItemMgr.Ins.GetCount(ItemId.TalentPoint)));
        Tap("TalentUIView/Item[0]");
        Assert.Equal("当前 攻击加成+0%", TextOf("Origin"));
    }

    [Fact]
    public void The_promotion_waits_for_its_gate_without_a_dot()
    {
        Begin(points: 0);
        Tap("HelpBtn");
        Assert.Contains("天赋", TextOf("TalentIntroUIView/Item[0]"));
        Tap("TalentIntroUIView/CloseBtn");
        Give(ItemId.PromotionPoint, 5);
        Tap("PromotBtn");
        // Points are in hand but the module is closed, so the tap gives the condition as a tip and
        // no dot shows.
        Assert.Equal(("完成主线任务95后开启", "0", false), (Sight.Tip, TextOf("CoinTxt"), Sees("PromotDot")));

        OpenModule(ModuleId.Promotion);
        Assert.Equal((false, true), (Sees("CommonDot"), Sees("PromotDot")));
        Tap("PromotBtn");
        Tap("LevelUpBtn");
        // One level costs one point, 5 to 4, and adds 300 to the attack percentage.
        Assert.Equal((300, "4"), (TalentMgr.Ins.PromotAttrs[AttrId.AtkPercent], TextOf("CoinTxt")));

        // The server counts promotion levels under kind 2 and must leave kind 1 at zero.
        Assert.Equal((0, 1), Driver.Read(player => (player.Progress(Goal.TalentLevels, 1), player.Progress(Goal.TalentLevels, 2))));

        (string price, long diamonds) = (TextOf("ResetBtn"), PlayerMgr.Ins.DiamonCount);
        Reset();
        Assert.Equal((0, "5"), (TalentMgr.Ins.PromotAttrs[AttrId.AtkPercent], TextOf("CoinTxt")));
        // The price was read from the button before the reset and must equal the diamonds that
        // really went.
        Assert.Equal($"重置 {diamonds - PlayerMgr.Ins.DiamonCount}", price);
    }

    /// <param name="mastered">Nodes 1 to this one; node 20 is a reset node.</param>
    [Theory]
    [InlineData(0, new[] { 1 }, 0)]
    [InlineData(2, new[] { 4, 3 }, 2)]  // 5 waits for 3
    [InlineData(19, new[] { 20 }, 18)]
    [InlineData(20, new[] { 21, 22, 23 }, 0)]
    [InlineData(21, new[] { 22, 23 }, 21)]
    [InlineData(42, new int[0], 0)]
    public void Frontier_and_reset_target_follow_from_the_list(int mastered, int[] frontier, int target)
    {
        EnterGame();
        // With mastered at 0 the range is empty, so the message carries no nodes and the frontier
        // is node 1 alone.
        var nodes = Enumerable.Range(1, mastered).Select(node => new TalentInfo { TalentNodeId = node, Level = 10 });
        Receive(Game.TalentCommonInfo, new S2CCommonTalentInfoSet { TalentInfo = { nodes } });
        // Order counts here: with nodes 1 and 2 mastered, 4 must come before 3.
        Assert.Equal(frontier, Common.Frontier);
        // Zero means that nothing can be taken back, as just after node 20; with 21 mastered as
        // well, the target is 21 itself.
        Assert.Equal(target, Common.GetResetNode());
    }
}
