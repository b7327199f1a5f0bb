/*
 * Checks rolling, locking and the synergy skill of the hero's traits. Some tests tap through the
 * traits window and count essence, since a roll shows in what it costs. Others send hole lists as
 * server messages and read the answer from TraitsMgr or the hero's modifiers. Locks are kept on
 * the client in PlayerPrefs under the player's id, which is why a restart and a reset of the
 * manager are both tried.
 */
namespace Kestrune.Tests.Client.Growth;

public class TraitTests : GameTest
{
    private static TraitsMgr Mgr => TraitsMgr.Ins;

    [Fact]
    public void A_locked_trait_outlasts_rolls_and_a_restart_and_an_advert_pays_for_the_next()
    {
        EnterGame();
        OpenModule(ModuleId.Traits);
        Give(ItemId.TraitEssence, 10);
        Open<TraitsUIView>();
        // The holes are still empty here, and an empty hole refuses the lock with a tip.
        Tap("TraitsItems[2]");
        Assert.Equal("栏目尚未拥有属性，不能锁定！", Sight.Tip);
        Assert.False(Sees("AdBtn"));

        Tap("TraitsUIView/ChangeBtn");
        TraitHoleOne kept = Mgr.Items[2];
        Tap("TraitsItems[2]");
        // One locked hole raises the price of a roll from 10 to 20.
        Assert.Equal((true, "刷新 20"), (Sees("TraitsItems[2]/select"), TextOf("TraitsUIView/ChangeBtn")));
        Tap("AdBtn");
        WatchAdvert();
        // The first roll spent all 10 essence, so the 30 are the advert's alone; the last roll
        // then costs 20 and leaves 10.
        Until("the essence arrives", () => ItemMgr.Ins.GetCount(ItemId.TraitEssence) == 30);

        Restart();
        Open<TraitsUIView>();
        Tap("TraitsUIView/ChangeBtn");
        // Rolls are random, so a rare trait may have come up in an open hole, and then the roll
        // waits for a yes.
        if (IsOpen<TraitsWarningUIView>()) Tap("TraitsWarningUIView/ChangeBtn");
        Assert.Equal((kept, "10"), (Mgr.Items[2], TextOf("CoinTxt")));
    }

    [Fact]
    public void A_rare_trait_is_only_rolled_away_after_a_yes()
    {
        EnterGame(Sample.Top);
        Open<TraitsUIView>();
        Tap("XiaoGuoBtn");
        Assert.Equal("2级", TextOf("TraitsTypeUIView/Item[4]/level"));
        Assert.All(Sight.All("TraitsTypeUIView/Item[4]/desc"), line => Assert.Equal(Palette.Reached, line.GetComponent<Text>()!.Color));
        Tap("TraitsTypeUIView/CloseBtn");
        Tap("DetailBtn");
        Assert.True(Sees("各级别获得概率"));
        Tap("TraitsIntroUIView/CloseBtn");

        long essence = ItemMgr.Ins.GetCount(ItemId.TraitEssence);
        // Holding the button must not roll past the question: the essence stays the same until it
        // is answered.
        Hands.Hold("TraitsUIView/ChangeBtn", 2);
        Tap("TraitsWarningUIView/CancelBtn");
        Assert.Equal(essence, ItemMgr.Ins.GetCount(ItemId.TraitEssence));

        Tap("TraitsUIView/ChangeBtn");
        Tap("TraitsWarningUIView/ChangeBtn");
        Assert.Equal(essence - 10, ItemMgr.Ins.GetCount(ItemId.TraitEssence));
    }

    [Fact]
    public void Traits_that_he_has_not_seen_yet_are_not_rolled_away()
    {
        EnterGame(Sample.Week);
        HoldFight();
        Open<TraitsUIView>();
        long essence = ItemMgr.Ins.GetCount(ItemId.TraitEssence);
        // With this delay the answer is still on its way after Play(3), when the second tap comes.
        Driver.Line.Delay = 5;
        Tap("TraitsUIView/ChangeBtn");
        Play(3);
        Tap("TraitsItems[0]");
        Tap("TraitsUIView/ChangeBtn");
        Play(8);
        // Two taps but one price: the second came before the first result was seen and must not
        // cost another 10.
        Assert.Equal(essence - 10, ItemMgr.Ins.GetCount(ItemId.TraitEssence));
    }

    [Theory]
    [InlineData(0, 0.5f)]
    [InlineData(1, 1.25f)]
    public void A_held_button_rolls_as_soon_as_the_last_roll_is_seen(float delay, float pause)
    {
        EnterGame();
        OpenModule(ModuleId.Traits);
        Give(ItemId.TraitEssence, 10_000);
        Open<TraitsUIView>();
        HoldFight();
        Driver.Line.Delay = delay;
        int rolls = 0;
        EventDispatcher.AddEventListener(EventID.TRAITS_CHANGE, () => rolls++);
        // Pressed without a release, so the button stays held for as long as the rolls take.
        PointerInput.Press(Reach.Of(Sight.Find("TraitsUIView/ChangeBtn")).Point);
        Until("the first", () => rolls == 1);
        double first = Time.UnscaledNow;
        Until("some more", () => rolls == 5);
        // From the first to the fifth roll there are four gaps. With a delay of 1 they must
        // average between 1 and 1.25 seconds, so a roll neither overtakes the last answer nor
        // dawdles after it.
        Assert.InRange((Time.UnscaledNow - first) / 4, delay, pause);
    }

    [Theory]
    [InlineData(5, false, false)]
    [InlineData(6, false, true)]
    [InlineData(6, true, false)]
    public void Only_a_rare_trait_in_an_open_hole_is_asked_about(int grade, bool isLocked, bool asks)
    {
        EnterGame();
        var hole = new TraitHoleOne { TraitId = TraitsConfigTable.GetKey(AttrId.AtkPercent, grade) };
        Receive(Game.TraitHolesList, new S2CTraitHoleInfo { TraitHoles = { hole } });
        // The hole list has to arrive first, because a hole without a trait cannot be locked.
        if (isLocked) Mgr.ToggleLock(0);
        Assert.Equal(asks, Mgr.HasUnlockSLevel());
    }

    [Fact]
    public void The_hero_has_the_skill_of_the_present_synergy_and_no_other()
    {
        EnterGame();
        (int[] Types, (int, int)[] Skills)[] rolls =
        [
            ([1, 1, 1, 2, 3], [(72001, 1)]),
            ([1, 1, 1, 1, 1], [(72001, 2)]),
            ([4, 1, 4, 1, 4], [(72004, 1)]),
            ([4, 1, 4, 1, 5], []),
        ];
        // The rolls follow each other on one hero, so each must also remove the skill of the one
        // before. Three of a type give level 1, five give level 2, and two pairs give nothing.
        foreach (var (types, skills) in rolls)
        {
            Receive(Game.TraitRefresh,
                new S2CRefreshTraits { TraitHoles = { types.Select(type => new TraitHoleOne { Type = type }) } });
            Assert.Equal(skills,
                GameRules.player!.heroEntity!.modifierComp!.Modifiers.Select(buff => (buff.Creator.Id, buff.Creator.Level)));
        }
    }

    [Fact]
    public void Unreadable_locks_are_open_and_none_outlasts_the_login()
    {
        EnterGame();
        // Must be written before the hole list arrives, since the locks are read then.
        PlayerPrefs.SetString($"traits-{PlayerMgr.Ins.AccountInfo!.PlayerId}", "1,x,,1,0,1");
        Receive(Game.TraitHolesList, new S2CTraitHoleInfo());
        // Of six entries just the five holes count: "1" locks the first and fourth, while "x", the
        // empty entry and "0" leave theirs open.
        Assert.Equal([true, false, false, true, false], Mgr.LockStates);
        Mgr.ResetData();
        Assert.DoesNotContain(true, Mgr.LockStates);
    }
}
