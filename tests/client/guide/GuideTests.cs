/*
 * Drives the guide, which leads a player through steps with a mask, a hole and a finger, and
 * checks when a group begins, waits, goes on or ends. Most tests first make the server forget that
 * a group was finished and restart, so that the client meets it as new; PointAtTheBlessing goes on
 * to the step that waits for a tap. Time matters throughout: 61 seconds without input make the
 * player count as away, and a pointer move brings him back. Results are read from GuideMgr, its
 * overlay and the windows that are open.
 */
using System.Numerics;

namespace Kestrune.Tests.Client;

public class GuideTests : GameTest
{
    /// <summary>
    /// Group ids, not step ids; GetGuideIdByGroup gives the first step of a group.
    /// </summary>
    private const int Blessing = 109, FirstStar = 127;

    private static GuideMgr Guide => GuideMgr.Ins;
    private static GuideController Overlay => Guide.GuideController;

    [Fact]
    public void During_a_step_the_battle_stands_and_only_a_left_tap_in_the_hole_counts()
    {
        int step = PointAtTheBlessing();
        // Kept to show that the battle stands: after three seconds the hero must be at the same
        // spot.
        Vector2 hero = GameRules.player!.heroEntity!.GetCenterPos();
        Vector2 hole = Overlay.AwaitedTap!.Value;

        // Four inputs that must do nothing: Escape, a tap on the covered close button, a tap near
        // the screen's edge, and a right click in the hole itself.
        Hands.Press(Key.Escape);
        Click(Sight.Find("BenedictionUIView/Close").Rect.CanvasArea.Center);
        Click(new Vector2(0, Screen.Height / 2 - 5));
        Click(hole, PointerButton.Right);
        Play(3);
        Assert.True(IsOpen<BenedictionUIView>());
        Assert.Equal((step, hero), (Guide.CurGuideId, GameRules.player.heroEntity.GetCenterPos()));

        Click(hole);
        // In this group the next step has the next id.
        Assert.Equal(step + 1, Guide.CurGuideId);
    }

    [Fact]
    public void A_question_lies_above_the_guide_and_the_step_is_still_there_after_it()
    {
        int step = PointAtTheBlessing();
        // The box has to take its tap although the guide's mask is up, and the guide must then
        // still have its own tap to give.
        UIRoot.ShowTipsBox("提示", "网络错误", OkBoxType.OK, null, null);
        Play(5);
        Tap("确定");
        Assert.Equal(step, Guide.CurGuideId);
        Assert.True(Driver.TapGuide());
    }

    [Fact]
    public void Escape_and_a_tap_beside_close_an_items_card_above_the_guide()
    {
        const int weapon = 10001;
        int step = PointAtTheBlessing();
        var items = UIRoot.GetSingleUI<GlobalItemTipUIView>()!;
        // Both ways of closing are tried on a freshly shown card. Each may close the card alone,
        // so the window below and the step are checked after each.
        foreach (Action dismiss in (Action[])[() => Hands.Press(Key.Escape), () => Click(new Vector2(0, Screen.Height / 2 - 5))])
        {
            items.ShowItemInfo(ItemConfigTable.Ins.Find(weapon)!);
            Play(1);
            Assert.True(Sees("GlobalEquipInfoScript"));
            dismiss();
            Play(1);
            Assert.Equal((false, true, step), (Sees("GlobalEquipInfoScript"), IsOpen<BenedictionUIView>(), Guide.CurGuideId));
        }
    }

    [Fact]
    public void A_step_whose_window_goes_away_is_passed()
    {
        PointAtTheBlessing();
        UIRoot.CloseSingleUI<BenedictionUIView>(true);
        // The step's target is gone and no tap can come, so the group must count as complete by
        // itself instead of blocking the player.
        Until("the group ends by itself", () => Guide.IsCompleteGuide(Blessing) && !Guide.IsGuiding, seconds: 5);
    }

    [Fact]
    public void A_group_gives_way_to_a_dungeon_and_begins_anew_after_it()
    {
        PointAtTheBlessing();
        // The windows go first, then the dungeon starts; the group is put on waiting rather than
        // finished.
        GuideOperations.CloseAllUi();
        DungeonMgr.Ins.StartFight(DungeonConfigTable.Boss, DungeonConfigTable.Boss + 1);
        Play(3);
        Assert.True(Guide.IsWaiting && !Guide.IsGuiding);

        GameRules.EnterGameMode(GameModeTypes.MainGame, 0, 0);
        // The group starts over from its first step, not from the one where the dungeon cut in.
        Until("it is back", () => Guide.CurGuideId == GuideConfigTable.Ins.GetGuideIdByGroup(Blessing));
    }

    /// <summary>A boss would cover the button.</summary>
    [Fact]
    public void While_he_is_away_from_a_group_his_stage_goes_round_below()
    {
        int step = PointAtTheBlessing();
        int stage = ((MainGameMode)GameRules.GameMode!).StageId;
        BigInteger coins = PlayerMgr.Ins.GetCoinCountBigInt();
        // Four minutes without input, well past the limit for being away. Coins must grow, which
        // proves that the battle went on under the waiting step.
        Play(240);
        Assert.True(PlayerMgr.Ins.GetCoinCountBigInt() > coins);
        PointerInput.Move(default);
        Play(0.1f);
        // Back at the screen he finds the same step and stage, and the battle stands again at
        // speed 0.
        Assert.Equal((step, stage, 0), (Guide.CurGuideId, ((MainGameMode)GameRules.GameMode).StageId, MainStageMgr.Ins.BattleSpeed));
    }

    [Fact]
    public void No_group_closes_the_window_of_who_is_away()
    {
        ForgetTheBlessing();
        Open<MailUIView>();
        // He is now away with a window open, so the module that opens next may not start its group
        // over it.
        Play(61);
        OpenModule(ModuleId.Blessings);
        Play(3);
        Assert.Equal((true, false), (IsOpen<MailUIView>(), Guide.IsGuiding));
        // Being back is not enough while the mail is still open; closing it below is what lets the
        // group begin.
        PointerInput.Move(default);
        Play(3);
        Assert.Equal((true, false), (IsOpen<MailUIView>(), Guide.IsGuiding));
        Hands.Press(Key.Escape);
        Until("it begins", () => Guide.IsGuiding);
    }

    [Fact]
    public void A_logout_in_the_middle_of_a_step_leaves_the_title_free()
    {
        PointAtTheBlessing();
        LoginMgr.Ins.Logout();
        Until("the title shows", IsOpen<LoginUIView>);
        Play(5);
        // Hole, finger and mask would block the login window if one of them outlived the logout.
        Assert.False(Guide.IsGuiding || Sees("Hole") || Sees("Finger") || Sees("toumingMask"));
    }

    [Fact]
    public void A_group_without_steps_holds_no_reward_back()
    {
        EnterGame();
        // Announced before the message that causes it, so that the logged error is expected.
        ExpectError("has no steps");
        Receive(Game.GuideInfoStart, new S2CGuideStart { DoingId = 7 });
        RewardMgr.Ins.ShowReceived([new ShowItem { ItemConfigId = ItemId.Diamond, Count = 1 }]);
        Until("the reward shows", IsOpen<ShopRewardUIView>);
        // The empty group must not stay current, or rewards would go on waiting for its end.
        Assert.Equal(0, Guide.GuideGroup);
    }

    [Fact]
    public void The_finger_follows_the_first_quests_while_the_main_screen_is_free()
    {
        EnterGame();
        HoldFight();
        // Enough for the two attack upgrades below, after which the quest is done and the finger
        // moves to its reward.
        Give(ItemId.Coin, 1000);
        AssertFingerOn("attackItem/costRoot");

        Open<MailUIView>();
        // An open window hides the finger, and closing it brings the finger back for the next
        // checks.
        Assert.False(Sees("Finger"));
        Hands.Press(Key.Escape);
        Tap("attackItem");
        Tap("attackItem");
        AssertFingerOn("rewardBtn");
        Assert.False(Sight.Find("Hand/Image").Rect.CanvasArea.Overlaps(Sight.Find("stageName").Rect.CanvasArea));
        Tap("rewardBtn");
        AssertFingerOn("hpItem");

        // Tests the limit from both sides: with the last but one quest finished the finger still
        // helps, with the last one finished it is gone.
        Driver.FinishMainQuest(WeakGuide.MaxGuideQuestId - 1);
        AssertFingerOn("rewardBtn");
        Driver.FinishMainQuest(WeakGuide.MaxGuideQuestId);
        Assert.False(Sees("Finger"));
    }

    [Fact]
    public void A_button_that_is_scrolled_away_gets_the_hand_that_pulls()
    {
        EnterGame(Sample.Week);
        Open<ShopUIView>("OpenDailyShop");
        Play(1);

        Overlay.UpdateFinger(Sight.Find("diamondItems[5]/buyBtn").Rect);
        // The item lies outside the visible part of the list, so the pulling hand replaces the
        // finger. Just one of the two may show at a time.
        Assert.Equal((true, true, false), (Sees("DragFinger"), Overlay.DragFinger.filp, Sees("Finger")));
        Overlay.UpdateFinger(Sight.Find("dailyGroup/buyBtn").Rect);
        Assert.Equal((false, true), (Sees("DragFinger"), Sees("Finger")));
    }

    [Theory]
    [InlineData(GuideType.Rect, 90, 70)]
    [InlineData(GuideType.Circle, 110, 110)]
    public void The_hole_closes_in_from_twice_its_size(GuideType shape, float width, float height)
    {
        EnterGame();
        RectTransform target = Sight.Find("rewardBtn").Rect;
        // Brings the button to 80 by 60 whatever its size was. The rectangular hole rests at 90 by
        // 70, ten more each way; the round one at 110, ten more than the diagonal of 100.
        target.Size += new Vector2(80 - target.Width, 60 - target.Height);

        Overlay.Guide(target, shape, scale: 2, time: 0.2f, waitTime: 0, caption: null);
        RectTransform hole = Overlay.CurGuide!.Hole;
        // Measured before time runs, so this is the start at scale 2: 180 by 140 for the
        // rectangle.
        Assert.Equal((2 * width, 2 * height), (MathF.Round(hole.Width), MathF.Round(hole.Height)));
        Play(0.3f);
        Assert.Equal((width, height), (MathF.Round(hole.Width), MathF.Round(hole.Height)));
    }

    [Theory]
    [InlineData("2_90018:3", 2, 1, false)]
    [InlineData("2_90018:3", 3, 1, true)]
    [InlineData("7_2", 1, 1, false)]
    [InlineData("7_2", 1, 2, true)]
    [InlineData("7_2", 1, 3, true)]
    [InlineData("5_0", 3, 3, false)]
    public void A_group_can_wait_for_items_or_for_a_quest(string unlock, int ore, int questDone, bool begins)
    {
        // Restarts without opening the module, so the condition set below decides whether the
        // group begins.
        ForgetTheBlessing();
        Driver.FinishMainQuest(questDone);
        // Replaces the group's real condition. "2_90018:3" holds from three ore on, "7_2" from
        // quest 2 on, also when later quests are done, and "5_0" is not met in this case.
        Guide.GuideUnlockDic[Blessing] = new GuideUnlockConfig { TypeId = Blessing, Unlock = unlock }.Parse();

        Give(ItemId.Ore, ore);
        Play(2);
        Assert.Equal(begins, Guide.GuideGroup == Blessing);
    }

    [Fact]
    public void The_hero_who_reaches_his_first_star_keeps_his_window_and_is_not_chosen_again()
    {
        EnterGame();
        OnServer(player =>
        {
            player.Get<Kestrune.Server.Guide>().Finished.Remove(FirstStar);
            // Puts the hero at level 19, one experience point short, so that the single stone is
            // enough for the next level.
            Kestrune.Server.Heroes heroes = player.Get<Kestrune.Server.Heroes>();
            (heroes.Owned[heroes.InUse].Level, heroes.Owned[heroes.InUse].Exp) = (19, player.Tables.Get<HeroLevelConfigTable>().Find(19)!.Exp - 1);
            player.Give(ItemId.ExpStone, 1);
        });
        // The client must log in again to see what was changed on the server.
        Restart();
        OpenModule(ModuleId.HeroRoster);
        HeroDetailUIView window = Open<HeroDetailUIView>();
        Tap("LevelupBtn");
        if (IsOpen<HeroEffectUIView>()) Tap("SureBtn");
        Until("the owl speaks", () => Overlay.DialogObj.ActiveSelf);
        List<string> tapped = [];
        // Hooked in before the guide is followed. It notes the component of each awaited tap once,
        // though the same tap is awaited over many frames.
        Driver.AfterFrame += () =>
        {
            if (Overlay.AwaitedTap != null && Guide.CurConfig?.Component is { } part && tapped.LastOrDefault() != part) tapped.Add(part);
        };
        Driver.FollowGuide();
        // A step that sent him back to choose the hero would appear here as a further entry.
        Assert.Equal(["StarupBtn"], tapped);
        // The same object, so the window was kept open and not closed and opened again.
        Assert.Same(window, UIRoot.GetSingleUI<HeroDetailUIView>());
        Assert.True(HeroMgr.Ins.HasAnyHeroStar());
    }

    /// <summary>It holds the battle until he taps.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_first_defeat_is_explained_once_he_is_there_and_in_no_window(bool isAway)
    {
        EnterGame();
        OnServer(player => player.Get<Kestrune.Server.Guide>().Finished.Remove(GuideUnlockConfigTable.DefeatGuideId));
        Restart();
        HoldFight();
        if (isAway) Play(61);
        else Open<MailUIView>();
        // Sent while he cannot take in an explanation, either away or busy with his mail; it must
        // be kept until the obstacle is gone.
        EventDispatcher.TriggerEvent(EventID.MAIN_BATTLE_LOSE);
        Play(3);
        Assert.Equal((!isAway, false), (IsOpen<MailUIView>(), Guide.IsGuiding));
        // Each case ends its own obstacle: a move brings him back, Escape closes the mail.
        if (isAway) PointerInput.Move(default);
        else Hands.Press(Key.Escape);
        Until("the owl comes", () => Guide.GuideGroup == GuideUnlockConfigTable.DefeatGuideId);
    }

    [Fact]
    public void What_he_opens_himself_is_explained_at_once_though_he_was_away_before()
    {
        ForgetTheBlessing();
        Open<MailUIView>();
        Play(61);
        // He is back before the module opens, so the group may start within a second even though
        // the mail window is open.
        PointerInput.Move(default);
        Play(0.1f);
        OpenModule(ModuleId.Blessings);
        Until("the group begins", () => Guide.IsGuiding, seconds: 1);
    }

    [Fact]
    public void A_defeat_behind_a_group_that_he_had_left_is_not_explained()
    {
        EnterGame();
        // Both groups are made open, so the defeat's group could begin if the event were kept.
        OnServer(player => player.Get<Kestrune.Server.Guide>().Finished.ExceptWith([Blessing, GuideUnlockConfigTable.DefeatGuideId]));
        Restart();
        OpenModule(ModuleId.Blessings);
        Until("the group begins", () => Guide.IsGuiding);
        // The defeat falls while another group is running, and it must not be explained once that
        // one is through.
        EventDispatcher.TriggerEvent(EventID.MAIN_BATTLE_LOSE);
        Driver.FollowGuide();
        Hands.Press(Key.Escape);
        Play(3);
        Assert.False(WeakGuide.OverlapsMain() || Guide.IsGuiding);
    }

    [Fact]
    public void A_step_can_leave_the_player_free_until_a_feature_says_so()
    {
        ForgetTheBlessing();
        GuideConfig first = GuideConfigTable.Ins.Find(GuideConfigTable.Ins.GetGuideIdByGroup(Blessing))!;
        // GetType is here a number in the config row that sets the kind of step, not the method
        // that each object has.
        int kind = first.GetType;
        first.GetType = (int)GuideStepKind.Signal;
        try
        {
            OpenModule(ModuleId.Blessings);
            Play(20);
            Assert.Equal((first.TypeId, false), (Guide.CurGuideId, Sees("toumingMask")));

            EventDispatcher.TriggerEvent(EventID.GUIDE_CONTINUENEXT);
            Until("it goes on", () => Guide.CurGuideId == first.NextId, seconds: 1);
        }
        finally
        {
            // The row belongs to the shared table, so the old kind must come back even after a
            // failed assertion, or later tests would meet the changed step.
            first.GetType = kind;
        }
    }

    [Theory]
    [InlineData("4_BaowuMainUIView", nameof(BaowuMainUIView))]
    [InlineData("4_HeroDetailUIView", nameof(HeroDetailUIView))]
    [InlineData("4_StarMMainUIView", nameof(StarMMainUIView))]
    [InlineData("4_StarInfoUIView", nameof(StarInfoUIView))]
    public void An_operation_opens_its_window_unless_that_is_there(string flag, string view)
    {
        EnterGame(Sample.Week);
        // The operation answers with the seconds it needs, and one more is added so that the
        // window is surely there.
        Play(GuideOperations.GuideOperation(flag) + 1);
        Transform? window = UIRoot.GetSingleUI(view)?.transform;
        Assert.NotNull(window);

        // Called again with the window open, it answers half a second and leaves the same window
        // in place.
        Assert.Equal(0.5f, GuideOperations.GuideOperation(flag));
        Assert.Same(window, UIRoot.GetSingleUI(view)?.transform);
    }

    private void ForgetTheBlessing()
    {
        // Entering creates the player whose record is then changed; the restart makes the client
        // load the changed record.
        EnterGame();
        OnServer(player => player.Get<Kestrune.Server.Guide>().Finished.Remove(Blessing));
        Restart();
    }

    /// <summary>Answers with the step, which waits for a tap in an open window.</summary>
    private int PointAtTheBlessing()
    {
        ForgetTheBlessing();
        // Opens the module to start the group, then taps along until the window is open. The
        // assertion inside the loop fails the test when the guide has no tap to give, instead of
        // looping forever.
        OpenModule(ModuleId.Blessings);
        while (!IsOpen<BenedictionUIView>()) Assert.True(Driver.TapGuide());
        // The window opens before the hole is ready, and AwaitedTap stays null until then.
        Until("the hole shows", () => Overlay.AwaitedTap != null);
        return Guide.CurGuideId;
    }

    /// <summary>
    /// Compares the finger's centre with the part's area, so the finger may stick out over the
    /// edge.
    /// </summary>
    private static void AssertFingerOn(string part) =>
        Assert.True(Sight.Find(part).Rect.CanvasArea.Contains(Sight.Find("Finger").Rect.CanvasArea.Center), part);

    /// <summary>
    /// Presses at a bare point, whatever lies there, so tests can also hit the mask or choose the
    /// right button.
    /// </summary>
    private void Click(Vector2 at, PointerButton button = PointerButton.Left)
    {
        PointerInput.Press(at, button);
        PointerInput.Release(at, button);
        Driver.Settle();
    }
}
