/*
 * Plays the necklace window through its buttons and checks the result in NecklaceMgr, the hero's
 * attack and the texts on screen. Necklaces and powder are given on the server side or through
 * Give, and the tests then tap, as a player would, to wear, raise and decompose them. Begin
 * prepares an empty bag, while the second test starts from a sample account that already owns
 * necklaces.
 */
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
        // The Attack property is read afresh on each use, so this local keeps the value without a
        // necklace for both later comparisons.
        var attack = Attack;
        string[] buttons = ["EquipBtn", "TakeoffBtn", "DecomposeBatchBtn"];
        // With an empty bag EquipBtn is missing from the text and the other two stand in brackets,
        // yet a tap on TakeoffBtn still answers with a tip.
        Assert.Equal(("(卸下) (批量分解)", true), (Offers(buttons), Sees("还没有项链")));
        Tap("TakeoffBtn");
        Assert.Equal("未获得该项链", Sight.Tip);

        // Thirty powder pays for the first level-up below but not for a second, which must end in
        // the tip about missing currency.
        Give(ItemId.Powder, 30);
        OnServer(player => NecklaceRules.Give(player, SilverMoon, 10));
        Until("it is in the bag", HeroMgr.Ins.HasHeroReddot);
        Assert.Equal(("银月链", "LV.10", "装备 批量分解", false), (TextOf("ShowName"), TextOf("ShowLevel"), Offers(buttons), Sees("还没有项链")));
        Assert.StartsWith("分解", Offers("DecomposeBtn"));
        Tap("EquipBtn");
        Assert.Equal("卸下 (批量分解)", Offers(buttons));
        Assert.StartsWith("(分解", Offers("DecomposeBtn"));
        Tap("LevelupBtn");
        // Worn and raised once, the necklace adds 99 percent: 1000 attack would become 1990.
        Assert.Equal((attack * 199 / 100, "+1"), (Attack, TextOf("ShowStrength")));
        Tap("LevelupBtn");
        Assert.Equal("货币不足", Sight.Tip);

        Tap("TakeoffBtn");
        Assert.Equal((attack, 0), (Attack, Mgr.GetEquipSkill()));
    }

    [Fact]
    public void The_chosen_necklace_is_raised_as_announced_taken_apart_or_worn()
    {
        EnterGame(Sample.Week);
        HoldFight();
        Give(ItemId.Powder, 10_000);
        Open<NecklaceUIView>();
        Assert.Equal(5, Sight.All("PropertyItem").Count());
        Tap("GouBtn");
        Assert.Equal(4, Sight.All("PropertyItem").Count());

        (string attack, string health) = (TextOf("Property1/AttrNext"), TextOf("Property2/AttrNext"));
        // The announced next values were read before this tap, because the level-up replaces them;
        // they must now appear as the current ones.
        Tap("LevelupBtn");
        Assert.Equal((attack, health), (TextOf("Property1/AttrNow"), TextOf("Property2/AttrNow")));
        Assert.Equal(BonusText.Value(AttrId.HpPercent, Mgr.GetAttr(AttrId.HpPercent)), health);

        Tap("BagItem[2]");
        // The key is noted while the necklace still exists. Bag position and key order agree, so
        // index 2 means the same item in both.
        int chosen = Mgr.Items.Keys.ElementAt(2);
        Assert.False(Sees("LevelupMaxBtn"));
        for (int step = 0; step < 3; step++) Tap("LevelupBtn");
        (string yield, long powder) = (TextOf("YieldTxt"), ItemMgr.Ins.GetCount(ItemId.Powder));
        // The powder count was taken after the three level-ups, which spend powder, so the
        // difference is the yield alone.
        Tap("DecomposeBtn");
        Assert.Equal((false, yield), (Mgr.ExistNecklace(chosen), $"+{ItemMgr.Ins.GetCount(ItemId.Powder) - powder}"));
        UIRoot.CloseSingleUI<ShopRewardUIView>(true);

        Tap("BagItem[1]");
        Tap("EquipBtn");
        Assert.Equal(Mgr.Items.Keys.ElementAt(1), Mgr.Dress);
    }

    [Fact]
    public void The_automatic_choice_spares_the_best_and_the_bag_keeps_its_order()
    {
        Begin();
        // The four necklaces get keys 1 to 4 in this order, so the weaker cords hold 1 and 3.
        foreach (int item in new[] { FangCord, SilverMoon, FangCord, SilverMoon }) Give(item, 1);
        Tap("DecomposeBatchBtn");
        Tap("AutoSelectBtn");
        // This item was not chosen automatically, so the first tap raises the count from 2 to 3
        // and the second brings it back.
        Tap("NecklaceDecomposeUIView/BagItem[1]");
        Assert.Equal("3已选择", TextOf("SelectTxt"));
        Tap("NecklaceDecomposeUIView/BagItem[1]");
        Assert.Equal(("2已选择", "10"), (TextOf("SelectTxt"), TextOf("CointTxt")));
        Tap("NecklaceDecomposeUIView/DecomposeBatchBtn");
        Assert.Equal((10, true), (ItemMgr.Ins.GetCount(ItemId.Powder), IsOpen<ShopRewardUIView>()));

        Give(FangCord, 1);
        // Keys 1 and 3 were decomposed and the new cord got 5, not a freed number.
        Assert.Equal([2, 4, 5], Mgr.Items.Keys);
        UIRoot.CloseSingleUI<ShopRewardUIView>(true);
        // Key 5 is now the one cord left. Once worn it is spared like the two better necklaces, so
        // the automatic choice finds nothing.
        Mgr.ReqNecklacePuton(5);
        Hands.Settle();
        Tap("DecomposeBatchBtn");
        Tap("AutoSelectBtn");
        Assert.Equal("0已选择", TextOf("SelectTxt"));
    }
}
