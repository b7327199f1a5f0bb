/*
 * Drives the treasure and supply windows as a player would, through taps, holds and texts read
 * from the screen, and compares the outcome with the config tables, the hero's modifiers and the
 * managers. A test enters the game with a new or a sample player, opens a view, acts, and reads
 * the result back. The two longest tests also restart the game, so what was bought, raised and
 * worn has to come back from saved state. Expected prices and bonuses are mostly computed from the
 * tables, while names, tips and catalogue counts are literal and change with the game's data.
 */
using System.Numerics;

namespace Kestrune.Tests.Client.Treasures;

public sealed class KeepsakeViewTests : GameTest
{
    private const int StoneHead = 60003, Food = 1;

    /// <summary>
    /// Reads the live hero, so it throws unless a game has been entered and the hero exists.
    /// </summary>
    private static bool HeroHas(int skill) => GameRules.player!.heroEntity!.modifierComp!.GetModifiersBySkillId(skill).Count > 0;

    [Fact]
    public void A_treasure_is_bought_raised_and_worn_and_works_again_after_a_restart()
    {
        EnterGame();
        HoldFight();
        OpenModule(ModuleId.Treasures);
        // Takes the level already reached: Bronze(0) is the price of buying, Bronze(1) that of
        // going from level 1 to 2.
        BigInteger Bronze(int level) => TreasurePrice.OfNextLevel(ConfigTables.Client, StoneHead, level)!.Value.Bronze;
        // One coin less than three steps cost. Buying and the first upgrade can be paid, the step
        // to level 3 can't.
        Give(ItemId.BronzeStarCoin, Bronze(0) + Bronze(1) + Bronze(2) - 1);
        Open<BaowuMainUIView>();
        Tap("baowuItems[2]/btnAddBaowu");
        string[] buttons = ["btnBuy", "btnUpgrade", "btnUnwear"];
        Assert.Equal($"价格 {AttrUtil.Short(Bronze(0))}", TextOf("priceLayout"));

        Assert.Equal("购买", Offers(buttons));
        Tap("btnBuy");
        Assert.Equal("升级 穿戴", Offers(buttons));
        Tap("btnUpgrade");
        // This tap finds the purse one coin short. The level has to stay at 2, the price at
        // Bronze(2), and no tip may appear.
        Tap("btnUpgrade");
        Assert.Equal(("Lv.2", $"升级材料 {AttrUtil.Short(Bronze(2))}"), (TextOf("BaowuDetailUIView/LevelTxt"), TextOf("priceLayout")));
        Assert.Empty(Driver.Tips);

        Assert.Equal("(升级) 穿戴", Offers(buttons));
        Tap("btnUnwear");
        Restart();
        // Checked before a window is opened, so the effect has to come from the restored state and
        // not from the view.
        Assert.True(HeroHas(StoneHead));
        Open<BaowuMainUIView>();
        string granted = BonusText.Value(AttrId.AtkPercent, StarTreasuresLevelConfigTable.Ins.GetLevelConfig(StoneHead, 2)!.atkPercent);
        Assert.EndsWith($"+{granted}", TextOf("BaowuMainUIView/OwnedEffectTxt"));
        Assert.Contains("攻击力提高", TextOf("BaowuMainUIView/WornEffect[2]"));
        // The worn slot shows level and name, the empty one beside it just its kind.
        Assert.Equal(("Lv.2 石头像", "法器"), (TextOf("baowuItems[2]"), TextOf("baowuItems[1]")));
        Tap("baowuItems[2]/btnBaowuIcon");
        Tap("卸下");
        Assert.False(HeroHas(StoneHead));
        Assert.True(Sees("baowuItems[2]/btnAddBaowu"));
        // The detail window is still open after the treasure is taken off, so it is closed before
        // the book is opened from the main window.
        Tap("BaowuDetailUIView/CloseBtn");
        Tap("btnBaowuBook");
        Assert.True(IsOpen<BaowuBookUIView>());
    }

    [Fact]
    public void A_supply_is_drawn_revealed_worn_and_raised_while_the_button_is_held()
    {
        EnterGame();
        HoldFight();
        OpenModule(ModuleId.Supplies);
        Open<HeroMenuUIView>("supplies");
        Assert.Equal(("食物", true, false), Shelf());
        Tap("SuppliesUIView/Item[0]");
        Assert.Equal("未拥有该类型物资", Sight.Tip);
        Tap("FoundBtn");
        Assert.Equal("货币不足", Sight.Tip);

        SuppliesOwnedConfigTable levels = SuppliesOwnedConfigTable.Ins;
        // Exactly one draw. The cans for the upgrades follow after it is paid, so neither step can
        // borrow from the other.
        Give(ItemId.Can, SuppliesMgr.Ins.DrawCost);
        Tap("FoundBtn");
        // Levels 1, 2 and 3 are paid for, which leads from level 1 to level 4 and leaves nothing
        // over.
        Give(ItemId.Can, Enumerable.Range(1, 3).Sum(level => levels.GetLevelCost(Food, level)!.Value));
        Tap("SureBtn");
        Until("the supply is out", () => Sees("goonNode"));
        // The first tap on this button starts the reveal, and the second one, once goonNode is
        // visible, leaves it.
        Tap("SureBtn");
        Assert.Equal("1/21", TextOf("FoundTxt"));
        Assert.Equal(("食物", false, true), Shelf());

        Tap("SuppliesUIView/Item[0]");
        Tap("DressBtn");
        // The hold has to last long enough for three repeats. The cans then run out, so the level
        // stops at 4 and no tip may complain.
        Hands.Hold("StrengthBtn", 1.5f);
        Assert.Equal("LV.4", TextOf("SuppliesDetailUIView/LevelTxt"));
        // Progress is read from the player's own record, which shows that the repeats counted as
        // three level-ups and not as one.
        Assert.Equal(3, Driver.Read(player => player.Progress(Goal.ItemLevelUps, ItemConfigTable.Category_Supplies)));
        Assert.Empty(Driver.Tips);

        Restart();
        Assert.True(HeroHas(Assert.Single(SuppliesMgr.Ins.GetEquipSkills()).ItemConfigId));
        Open<HeroMenuUIView>("supplies");
        Assert.True(Shelf() is { IsLocked: false, IsFree: false } worn && worn.Text.StartsWith("LV.4 "));
        Assert.Equal(levels.GetConfigByTypeAndLevel(Food, 4)!.hpPercent, SuppliesMgr.Ins.Attrs[AttrId.HpPercent]);

        // Reads the first shelf slot: its text, whether the lock is visible and whether the add
        // sign is. It goes from locked to free to worn, where both signs are gone.
        static (string Text, bool IsLocked, bool IsFree) Shelf() =>
            (TextOf("SuppliesUIView/Item[0]"), Sees("SuppliesUIView/Item[0]/lock"), Sees("SuppliesUIView/Item[0]/add"));
    }

    [Fact]
    public void A_supply_costs_what_the_buttons_show_and_the_chosen_one_is_worn()
    {
        EnterGame(Sample.Week);
        HoldFight();
        Open<HeroMenuUIView>("supplies");
        AssertPrice("FoundBtn");
        // The reward window opened by the draw is closed first, so that the shelf can be tapped.
        UIRoot.CloseSingleUI<SuppliesRewardTipsUIView>(true);

        Give(ItemId.Can, 1000);
        Tap("SuppliesUIView/Item[0]");
        Tap("BagItems[1]");
        AssertPrice("StrengthBtn");
        Tap("DressBtn");
        // BagItems[1] was chosen, so the second id of the food type must be the worn one.
        Assert.Equal(SuppliesDetailConfigTable.Ins.GetIdsByType(Food)![1], SuppliesMgr.Ins.GetWorn(Food));

        // Price and purse are read before the tap, since the tap changes both. If 50 cans become
        // 40, the text must end in " 10"; the leading space keeps "110" from passing.
        static void AssertPrice(string button)
        {
            (string price, long cans) = (TextOf(button), ItemMgr.Ins.GetCount(ItemId.Can));
            Tap(button);
            Assert.EndsWith($" {cans - ItemMgr.Ins.GetCount(ItemId.Can)}", price);
        }
    }

    [Fact]
    public void The_quickest_tap_on_the_purse_explains_the_cans_until_the_next_press()
    {
        EnterGame(Sample.Week);
        Open<HeroMenuUIView>("supplies");
        Vector2 purse = Sight.Find("SuppliesUIView/PurseCount").Rect.CanvasArea.Center;

        // Press and release come without a frame between them, so a view that looked at the
        // pointer once per frame would miss the tap.
        PointerInput.Press(purse);
        PointerInput.Release(purse);
        Play(0.5f);
        Assert.Equal("罐头", TextOf("itemName"));

        // One press has to do two things: put the explanation away and still reach the button
        // under it.
        Tap("TujianBtn");
        Assert.Equal((false, true), (Sees("itemName"), IsOpen<SuppliesIntroUIView>()));
    }

    [Fact]
    public void At_the_highest_level_nothing_more_is_offered_and_the_arrows_go_round()
    {
        EnterGame(Sample.Top);
        Open<BaowuDetailUIView>(1, 0);
        Tap("LeftBtn");
        Assert.Equal(("丰饶之角", false), (TextOf("ShowName"), Sees("btnUpgrade")));
        Tap("BaowuDetailUIView/CloseBtn");

        var supplies = Open<SuppliesDetailUIView>(1);
        // The button can still be tapped at the top level, but it answers with a tip.
        Tap("StrengthMaxBtn");
        Assert.Equal("已达到最高级", Sight.Tip);
        Tap("RightBtn");
        Assert.Equal(("硬面包", 0), (TextOf("ShowName"), supplies.GetGuideTransform("Maxlevelwuzi")!.SiblingIndex));
    }

    /// <summary>
    /// The counts belong to the sample player of a week, so they change when the sample or the
    /// tables do.
    /// </summary>
    [Theory]
    [InlineData(typeof(BaowuBookUIView), "器皿", "裂纹陶罐", "3/7")]
    [InlineData(typeof(SuppliesIntroUIView), "食物", "硬面包", "7/7")]
    public void A_catalogue_counts_what_is_owned_opens_unfolded_and_folds_by_its_titles(Type view, string title, string entry, string count)
    {
        EnterGame(Sample.Week);
        Hands.Open(view);
        Assert.Equal((true, count), (Sees(entry), TextOf("CountTxt")));
        Tap(title);
        Assert.Equal((false, true), (Sees(entry), Sees("downArrow")));
        Tap(title);
        Assert.True(Sees(entry));
    }
}
