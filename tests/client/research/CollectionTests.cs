/*
 * Checks the collection window and CollectionMgr: members given to the player complete a set,
 * raising the set adds to the attribute totals, and red dots lead the way to it. The window tests
 * run the whole path from item to screen, while the push test hands the manager a message directly
 * and looks at what it merges. The last test covers how ExactBonus writes a value.
 */
namespace Kestrune.Tests.Client.Research;

public class CollectionTests : GameTest
{
    [Fact]
    public void The_last_member_lights_the_dot_and_the_level_lasts()
    {
        EnterGame();
        HoldFight();
        OpenModule(ModuleId.Collection);
        Give(70001, 1);
        Give(70002, 1);
        // Two of the three members are not enough; the dot waits for the last.
        Assert.False(Sees("BookBtnRedPoint"));
        Give(70003, 1);
        Assert.True(Sees("BookBtnRedPoint"));

        Tap("OpenBook");
        Assert.Equal(("攻击加成+0% (+2%)", true, false),
            (TextOf("Set701/_attributeText"), Sees("Set701/_readyBg"), Sees("Set701/_grayMask")));
        // Checked before the tap, so that finding the sound afterwards proves the upgrade played
        // it.
        Assert.DoesNotContain("level_up", Sound.Played);
        Tap("Set701/_upgradeBtn");
        Assert.Equal(("魔法入门Lv.1", "Lv1/2", "+2%"), (TextOf("Set701/_titleText"), TextOf("Set701/_levelText"), TextOf("AttackSum")));
        // At level 1 of 2 the set is not finished, but its members are used for this level: it
        // turns grey and is no longer ready.
        Assert.Equal((false, true), (Sees("Set701/_readyBg"), Sees("Set701/_grayMask")));
        Assert.False(Sees("_upgradeBtn") || Sees("RedPoints") || Sees("BookBtnRedPoint"));
        Assert.Contains("level_up", Sound.Played);

        Restart();
        // 200 is the +2% in hundredths of a percent, still there after the restart.
        Assert.Equal(200, CollectionMgr.Ins.Attrs[AttrId.AtkPercent]);
    }

    [Fact]
    public void Each_tab_shows_and_raises_the_sets_of_its_own_kind()
    {
        EnterGame();
        HoldFight();
        OpenModule(ModuleId.Collection);
        Open<CollectionUIView>();
        // The position in the array is the tab and the number is a set on it, so the order
        // matters. Each round raises its set before the next begins, which is why exactly one dot
        // is lit each time.
        foreach ((int tab, int id) in new[] { 201, 701, 401 }.Index())
        {
            CollectionListConfig set = CollectionListConfigTable.Ins.GetConfigItemById(id)!;
            foreach (int member in set.Members()) Give(member, 1);
            Assert.Equal((1, true), (Sight.All("RedPoints").Count(), Sees($"TabBtns[{tab}]/RedPoints")));

            Tap($"TabBtns[{tab}]");
            Assert.Single(Sight.All("TabContents"));
            // The neighbour with the next id got no members and stays masked, so the mask follows
            // the set and not the tab.
            Assert.Equal((false, true), (Sees($"Set{id}/_GrayMask"), Sees($"Set{id + 1}/_GrayMask")));
            Tap("_upgradeBtn");
            Assert.Equal(($"{set.Name}Lv.1", false), (TextOf($"Set{id}/_titleText"), Sees("RedPoints")));
        }
        Assert.Equal(new[] { AttrId.AtkPercent, AttrId.HpPercent }.Select(id => "+" + ExactBonus.Value(id, CollectionMgr.Ins.Attrs[id])),
            new[] { "AttackSum", "HealthSum" }.Select(TextOf));
    }

    [Fact]
    public void The_list_holds_still_while_the_guide_points_into_it()
    {
        const string Path = "GuideUpgradeItem/_grayBtn";
        EnterGame(Sample.Top);
        var view = Open<CollectionUIView>();
        // Asking for the guide's target also stops the list from scrolling, until
        // ResetGuideTransform is called with the same path.
        GameObject button = view.GetGuideTransform(Path)!.GameObject;
        Assert.Equal("已满级", Sight.TextOf(button));

        Assert.False(DragMoves());
        view.ResetGuideTransform(Path);
        Assert.True(DragMoves());

        // Measures the button before and after a drag of 200; it moves only if the list does.
        bool DragMoves()
        {
            var before = button.Rect.CanvasArea.Center;
            Hands.Drag("Set201", new(0, 200));
            return button.Rect.CanvasArea.Center != before;
        }
    }

    [Fact]
    public void A_push_skips_a_type_that_is_unknown_and_keeps_what_it_does_not_name()
    {
        const int Set = 701, Skills = (int)CollectionMgr.CollectionType.Skill, Unknown = 4;
        EnterGame(Sample.Week);
        CollectionMgr mgr = CollectionMgr.Ins;
        // Read before the push, which does not mention this attribute.
        long attack = mgr.Attrs[AttrId.AtkPercent];
        CollectionTypeDataDto Group(int type, int level) =>
            new() { Type = type, CollectionDtos = { new CollectionDto { Id = Set, Lv = level, Type = type } } };

        // The unknown type comes first on purpose: skipping it must not end the loop, or the skill
        // group after it would not reach level 20.
        Receive(Game.CollectionInfo,
            new S2CCollectionInfo { TypeDatas = { Group(Unknown, 7), Group(Skills, 20) }, Attrs = new AttrSet { HpPercent = 0 } });

        Assert.Equal(20, mgr.GetCollectionInfo(CollectionMgr.CollectionType.Skill, Set)!.Lv);
        Assert.Null(mgr.GetCollectionInfo((CollectionMgr.CollectionType)Unknown, Set));
        Assert.NotNull(mgr.GetCollectionInfo(CollectionMgr.CollectionType.Equip, 201));
        // What counts is whether an attribute was sent, not its value: attack was not sent and is
        // kept, while the health bonus was sent as 0 and becomes 0.
        Assert.Equal((attack, 0), (mgr.Attrs[AttrId.AtkPercent], mgr.Attrs[AttrId.HpPercent]));
    }

    /// <summary>
    /// Percentages are divided by 100 and AtkSpeed by 10000, while HoeMaxAdd is a plain number.
    /// Large values are not shortened: 280000 is written as 2800%.
    /// </summary>
    [Theory]
    [InlineData(AttrId.AtkPercent, 250, "2.5%")]
    [InlineData(AttrId.AtkPercent, 280000, "2800%")]
    [InlineData(AttrId.AtkSpeed, 2000, "0.2")]
    [InlineData(AttrId.HoeMaxAdd, 250, "250")]
    public void A_bonus_is_written_in_full(int attrId, int value, string text) => Assert.Equal(text, ExactBonus.Value(attrId, value));
}
