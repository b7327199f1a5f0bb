/*
 * Checks the bubbles and panels that explain an item, and the list that a link in a description
 * opens. The private helpers raise the events that taps would raise, with the coin display as the
 * anchor, and let half a second pass so that the panel stands before it is read. What a panel
 * shows depends on what is owned, worn and unlocked, so the tests change that step by step between
 * two calls.
 */
namespace Kestrune.Tests.Client.Hub;

public class ItemPanelTests : GameTest
{
    private const int WeakSword = 10001, WornSword = 10002, StrongSword = 10003, Armour = 20001, Companion = 40001, Skill = 70001, Kai = 100001;

    private static void Explain(int itemId)
    {
        EventDispatcher.TriggerEvent(EventID.COMMONUI_CLICK_ITEM, Sight.Find("playerCoin").Transform, itemId);
        Hands.Play(0.5f);
    }

    [Fact]
    public void A_bubble_does_not_outlast_the_wheel_or_Escape()
    {
        EnterGame();
        // Either input has to close the bubble, so it is opened afresh for each.
        foreach (Action moveOn in (Action[])[() => PointerInput.Scroll(default, -1), () => Keyboard.Press(Key.Escape)])
        {
            Explain(ItemId.Diamond);
            Assert.True(Sees("GlobalItemTipScript"));
            moveOn();
            Play(0.1f);
            Assert.False(Sees("GlobalItemTipScript"));
        }
    }

    [Fact]
    public void A_weapon_is_compared_with_the_one_that_is_worn()
    {
        EnterGame();
        Explain(StrongSword);
        // While weapons are locked the panel shows the lock and compares nothing.
        Assert.Equal(("Lv.1", true, false), (TextOf("itemLevel"), Sees("lockObj"), Sees("equipingEffectTxt")));

        OpenModule(ModuleId.Weapons);
        Give(WornSword, 2);
        EquipMgr.Ins.ReqEquipPuton(WornSword);
        // Putting on is a request to the server, so the comparison has to wait for the answer.
        Until("it is worn", () => EquipMgr.Ins.DressWeapon == WornSword);
        // The worn weapon is not compared with itself; the stronger and the weaker one below get
        // an arrow up and down.
        Explain(WornSword);
        Assert.Equal((false, false), (Sees("lockObj"), Sees("equipingEffectTxt")));
        Explain(StrongSword);
        Assert.StartsWith("▲", TextOf("equipingEffectTxt"));
        Explain(WeakSword);
        Assert.StartsWith("▼-", TextOf("equipingEffectTxt"));

        Explain(Armour);
        Assert.StartsWith(AttrUtil.AttrName(AttrId.HpPercent), TextOf("equipDressEffectTxt"));
        Assert.False(Sees("equipingEffectTxt"));
        Tap("flagButtons");
        Assert.False(Sees("GlobalEquipInfoScript"));
    }

    [Fact]
    public void A_bundle_lists_what_is_in_it_and_a_hero_what_his_levels_bring()
    {
        EnterGame();
        ItemConfig bundle = ItemConfigTable.Ins.Rows.First(item => item.ItemCategory == ItemConfigTable.Category_Bundle);
        Explain(bundle.TypeId);
        // The bundle's description holds its contents as pairs separated by "|", and the counts
        // must appear in that order.
        Assert.Equal(PairText.Parse(bundle.Desc, '|').Select(part => $"x{part.Count}"),
            Sight.All("GlobalItemTipScript/count").Select(Sight.TextOf));

        Explain(Kai);
        Tap("ClickAttr[1]");
        // Both indexes start at 0, so the second effect tapped is compared with the second in the
        // table.
        Assert.Equal($"Lv.{HeroOwnedConfigTable.Ins.EffectsOf(Kai).ElementAt(1).UnlockLevel}", TextOf("attrUnlockLevelTxt"));
    }

    [Fact]
    public void Every_collectible_has_its_section_and_room_for_its_words()
    {
        EnterGame(Sample.Top);
        HoldFight();
        foreach (ItemConfig item in ItemConfigTable.Ins.Rows.Where(Global_ItemInfoScript.Explains))
        {
            EventDispatcher.TriggerEvent(EventID.COMMONUI_CLICK_ITEM, Sight.Find("playerCoin").Transform, item.TypeId);
            // Long enough for the panel to be rebuilt, and short because this runs for every item
            // that can be explained.
            Hands.Play(0.04f);
            // Exactly one of the three sections may show, so the one of the item before must have
            // been hidden.
            Assert.Single(new[] { "equipContentObj", "partnerContentObj", "skillContentObj" }, Sees);
            Assert.Empty(Sight.CutOffTexts(Sight.Find("GlobalEquipInfoScript")));
            // A "<" would be a tag shown as plain text.
            Assert.DoesNotContain("<", TextOf("GlobalEquipInfoScript"));
        }
    }

    [Fact]
    public void A_link_lists_what_it_names_and_each_entry_explains_itself()
    {
        EnterGame();
        Give(Companion, 1);
        int kind = CompanionTypeTable.Ins.GetTypeIds(CompanionCombineConfigTable.Ins.GetConfigItemById(Companion)!.CompanpionType)[0];
        int members = CompanionCombineConfigTable.Ins.GetIdsByType(kind)!.Count;
        Follow(type: 1, kind);
        // One companion was given, so the others of its kind are locked, and only the owned one
        // has a level to show.
        Assert.Equal((members, members - 1), (Sight.All("BagItem").Count(), Sight.All("BagItem/lock").Count()));
        Assert.Equal(1, Sight.All("BagItem/level").Count(level => Sight.TextOf(level).Length > 0));
        Assert.Equal(Color.White, Sight.Find("BagItem/icon").GetComponent<Image>()!.Color);

        Follow(type: 0, Skill);
        Assert.Equal(ItemConfigTable.Ins.GetConfigItemById(Skill)!.Name, TextOf("ItemViewUIView/Title"));
        // A skill's list has one entry more than the kind has members.
        Assert.Equal(members + 1, Sight.All("BagItem").Count());
        Tap("BagItem");
        Assert.True(Sees("partnerContentObj"));
        Assert.NotEqual("0", TextOf("partnerAtkTxt"));
    }

    /// <summary>
    /// Stands in for a tap on a link in a text: type 1 names a kind of companion, type 0 a skill.
    /// </summary>
    private static void Follow(int type, int id)
    {
        EventDispatcher.TriggerEvent(EventID.DESC_ONCLICK, (RectTransform)Sight.Find("playerCoin").Transform, type, id);
        Hands.Play(0.5f);
    }
}
