using System.Numerics;

namespace Kestrune.Tests.Client.Growth;

public class NecklaceTests : GameTest
{
    private const int FangCord = 30001, SilverMoon = 30007;

    private static NecklaceMgr Mgr => NecklaceMgr.Ins;
    private static BigInteger Attack => Hero.GetBigAttrValue(AttrId.Attack, true);

    private void Begin()
    {
        EnterGame();
        HoldFight();
        OpenModule(ModuleId.Necklaces);
        Open<NecklaceUIView>();
    }

    [Fact]
    public void A_necklace_strengthens_the_hero_only_while_it_is_worn()
    {
        Begin();
        var attack = Attack;
        Tap("TakeoffBtn");
        Assert.Equal("未获得该项链", Sight.Tip);

        Give(ItemId.Powder, 30);
        OnServer(player => NecklaceRules.Give(player, SilverMoon, 10));
        Until("it is in the bag", HeroMgr.Ins.HasHeroReddot);
        Tap("EquipBtn");
        Tap("LevelupBtn");
        Assert.Equal((attack * 199 / 100, "+1"), (Attack, TextOf("ShowStrength")));
        Tap("LevelupBtn");
        Assert.Equal("货币不足", Sight.Tip);

        Tap("TakeoffBtn");
        Assert.Equal((attack, 0), (Attack, Mgr.GetEquipSkill()));
    }

    [Fact]
    public void The_automatic_choice_spares_the_best_and_the_bag_keeps_its_order()
    {
        Begin();
        foreach (int item in new[] { FangCord, SilverMoon, FangCord, SilverMoon }) Give(item, 1);
        Tap("DecomposeBatchBtn");
        Tap("AutoSelectBtn");
        Assert.Equal(("2已选择", "10"), (TextOf("SelectTxt"), TextOf("CointTxt")));
        Tap("NecklaceDecomposeUIView/DecomposeBatchBtn");
        Assert.Equal((10, true), (ItemMgr.Ins.GetCount(ItemId.Powder), IsOpen<ShopRewardUIView>()));

        Give(FangCord, 1);
        Assert.Equal([2, 4, 5], Mgr.Items.Keys);
    }
}
