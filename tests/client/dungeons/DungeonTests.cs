/*
 * Plays the dungeons through the real windows, against a server whose state the tests can change.
 * OpenWindow logs a new player in and opens one dungeon's window, Fight enters and waits for
 * enemies, and KillAll clears wave after wave until the battle phase ends. OnServer changes only
 * the server's record, so a test resends the lists or restarts before the client can know of it.
 * The game mode tells dungeon and campaign apart, and most waiting is done on it or on a window
 * that opens.
 */
using System.Numerics;
using Kestrune.Network;
using Kestrune.Tests.Server;

namespace Kestrune.Tests.Client;

/// <summary>The dungeons as a player meets them, from the tab to the way back. The raid has tests of its own.</summary>
public class DungeonTests : GameTest
{
    private const int Boss = DungeonConfigTable.Boss, Gold = DungeonConfigTable.Money;
    private const int Supplies = DungeonConfigTable.Supplies, Zombie = DungeonConfigTable.Zombie;

    /// <summary>
    /// Taken from the table, so a dungeon added there joins the tests that run over this list.
    /// </summary>
    private static readonly IEnumerable<int> Every =
        BarePlayer.Tables.Get<DungeonConfigTable>().Rows.Select(row => row.TypeId).Where(id => id != DungeonConfigTable.Hero);

    /// <summary>
    /// The cast throws while the campaign runs, so ask IsInCampaign first wherever the fight may
    /// have ended.
    /// </summary>
    private static DungeonGameMode Mode => (DungeonGameMode)GameRules.GameMode!;
    private static bool IsInCampaign => GameRules.GameMode is MainGameMode;

    /// <summary>A new player, far too weak to win or to die before the test says so.</summary>
    private void OpenWindow(int dungeon)
    {
        EnterGame();
        // A new player has neither the tab nor the dungeon, so both modules are opened for him.
        OpenModule(ModuleId.DungeonTab, DungeonConfigTable.Ins.Find(dungeon)!.Module);
        Tap("副本");
        Tap(Entrances.DungeonButton(dungeon));
        Assert.Equal(DungeonConfigTable.Ins.Find(dungeon)!.DungeonName, TextOf("DungeonUIView/dungeonName"));
    }

    private static void Fight()
    {
        Tap("btnEnter");
        AwaitEnemies();
    }

    /// <summary>
    /// The campaign has enemies too; without the first condition the wait could end before the
    /// dungeon has begun.
    /// </summary>
    private static void AwaitEnemies() => Until("enemies appear", () => !IsInCampaign && Enemies.Count > 0);

    /// <summary>
    /// The phase ends the loop, not a count of waves, so it suits dungeons with one wave or
    /// several.
    /// </summary>
    private static void KillAll()
    {
        while (Mode.curPhase == DungeonPhase.Battle)
        {
            AwaitEnemies();
            Assert.All(Enemies, CheckStrength);
            Enemies.ForEach(Kill);
        }
    }

    private static void CheckStrength(Combat enemy)
    {
        // Enemies found in neither table are left unchecked.
        WaveEnemyConfig? row = BossEnemyConfigTable.Ins.Find(enemy.configId) ?? (WaveEnemyConfig?)SuppliesEnemyConfigTable.Ins.Find(enemy.configId);
        if (row == null) return;
        // The tables hold these figures as text, so the big numbers are compared as text. Any
        // enemy type but 1 must be a boss.
        Assert.Equal((row.HP, row.Attack, row.EnemyType != 1),
            ($"{enemy.GetBigAttrValue(AttrId.Hp, true)}", $"{enemy.GetBigAttrValue(AttrId.Attack, true)}", enemy.IsBoss));
    }

    private static DungeonStage Stage(int id) => DungeonStage.Find(ConfigTables.Client, id)!;

    /// <summary>
    /// The zombie ends in a score and not in a win, so he has tests of his own below.
    /// </summary>
    public static TheoryData<int> Winnable => [.. Every.Where(id => id != Zombie)];

    [Theory]
    [MemberData(nameof(Winnable))]
    public void A_win_pays_what_the_window_promised_and_opens_the_next_level_for_good(int dungeon)
    {
        ExpectError(DungeonMgr.SettledLine);
        OpenWindow(dungeon);
        string reward = AttrUtil.Short(Stage(dungeon + 1).Reward);
        // Level 1 is the lowest, so there is no arrow to the left.
        Assert.Equal(("1", reward, false), (TextOf("levelLight"), TextOf("rewardCount"), Sees("btnLeft")));
        const int talent = 100;
        // Adds 100 seconds of battle time, stored in ten-thousandths. It has to be calculated
        // before the fight begins, where the clock is checked against it.
        TalentMgr.Ins.CommonAttrs[AttrId.BattleTime] = talent * PerTenThousand.One;
        Hero.attrComp.CalculateAllAttribute();
        Fight();
        Play(0.1f);
        // Single also proves that just one of the three clocks is shown.
        string clock = new[] { "bossGo_Time", "gold_Time", "suppliestage_Time" }.Single(Sees);
        // Allows up to ten seconds to have passed: a stage of 60 seconds may show anything from
        // 150 to 160.
        Assert.Contains(TextOf(clock), Enumerable.Range(Stage(dungeon + 1).Time + talent - 10, 11).Select(left => MathUtil.SecondToTime(left)));
        KillAll();
        // With the enemies dead, the gold counted during the fight must have reached the full
        // reward.
        if (Mode is MoneyGameMode) Assert.Equal(reward, TextOf("gold_Count"));
        Until("the prize shows", IsOpen<DungeonWinUIView>);
        ItemConfig paid = ItemConfigTable.Ins.Find(DungeonConfigTable.Ins.Find(dungeon)!.ShowIcon)!;
        Assert.Equal((reward, paid.Name), (TextOf("itemScript/countText"), TextOf("rewardName")));
        Tap("BtnConfirm");
        Until("the window is back", IsOpen<DungeonUIView>);
        // The win moves the choice on to level 2 and has used one of two tickets.
        Assert.Equal(("2", "1/2"), (TextOf("levelLight"), TextOf("DungeonUIView/countText")));

        // After a new login the progress can only come from the server.
        Restart();
        Open<DungeonUIView>(dungeon);
        Tap("btnRight");
        // Level 2 is the newest, so the arrow leaves the choice alone and gives a tip instead.
        Assert.Equal(("2", "已在最新关卡"), (TextOf("levelLight"), Sight.Tip));
    }

    [Fact]
    public void A_cleared_level_pays_its_own_reward_again_and_lowers_nothing()
    {
        ExpectError(DungeonMgr.SettledLine);
        OpenWindow(Boss);
        OnServer(player =>
        {
            // The server's record alone is changed; the open window learns of it through the
            // resent list.
            player.Get<Kestrune.Server.Dungeons>().Of(Boss).PassedStage = Boss + 3;
            player.Resend(Game.StageDungeonList);
        });
        // The open window has stayed on level 1, so one step leads to level 2, below the best of
        // 3.
        Tap("btnRight");
        Fight();
        KillAll();
        Until("the prize shows", IsOpen<DungeonWinUIView>);
        Assert.Equal($"{Stage(Boss + 2).Reward}", TextOf("itemScript/countText"));
        Tap("BtnConfirm");
        // A replay neither lowers the 3 passed levels nor moves the choice on from 2.
        Assert.Equal(("2", 3), (TextOf("levelGrey"), DungeonMgr.Ins.GetPassLevelCount(Boss)));
        Tap("btnLeft");
        Assert.Equal("1", TextOf("levelGrey"));
    }

    [Fact]
    public void The_tab_says_what_opens_a_dungeon_and_opens_it_at_once()
    {
        EnterGame();
        OpenModule(ModuleId.DungeonTab, ModuleId.BossDungeon);
        Tap("副本");
        Assert.Equal((false, ModuleLockMgr.Ins.TipOf(ModuleId.GoldDungeon)),
            (Sees("dungeonItems[0]/lockGo"), TextOf("dungeonItems[1]/lockTips")));
        Assert.Matches(@"剩余时间：\d+小时", TextOf("RemainTimeText"));
        // The tab stays open meanwhile, so the lock must vanish without opening it again.
        OpenModule(ModuleId.GoldDungeon);
        Assert.False(Sees("dungeonItems[1]/lockGo"));
    }

    /// <summary>
    /// Crosses each dungeon but the raid with four ways to leave it, so each pair is a test of its
    /// own.
    /// </summary>
    public static TheoryData<int, string> WaysOut => new(
        from dungeon in Every
        from way in new[] { "death", "time", "escape", "escape in the pause" }
        select (dungeon, way));

    [Theory]
    [MemberData(nameof(WaysOut))]
    public void Every_way_out_leads_back_to_the_campaign_as_it_was(int dungeon, string way)
    {
        bool escapes = way.StartsWith("escape");
        ExpectError(DungeonMgr.SettledLine);
        OpenWindow(dungeon);
        // With a partner in the party, State can also tell whether his behaviour is restored.
        GameRules.EquipPartner(0, 40001);
        string before = State();
        Fight();
        DungeonConfig row = DungeonConfigTable.Ins.Find(dungeon)!;
        Assert.Equal((row.DungeonName, row.Desc, true, false),
            (TextOf("battleName"), TextOf("battleText"), Sees("sideFightNote"), Sees("entranceRoot")));
        Assert.True(Sees(Stage(dungeon + 1).Name));
        Enemies[0].TakeDamage(Hero, 1, false);
        // In the pause the hero is already dead when the escape is tapped, so the defeat and the
        // escape compete to end the fight.
        if (way is "death" or "escape in the pause") Kill(Hero);
        if (escapes) Tap("btnEscape");
        Until("it is over", () =>
        {
            // Keeps a living hero from falling, so that only the clock can end the fight. A dead
            // one is left dead, or the defeat would not stand.
            if (Hero.IsAlive()) Hero.ResetHealth();
            // The order matters: once the campaign is back, reading Mode would throw.
            return IsInCampaign || Mode.curPhase == DungeonPhase.Reward;
        }, 70);
        // An escape shows no result to confirm. The zombie's score has its own button, unlike the
        // defeat in the other dungeons.
        if (!escapes) Tap(dungeon == Zombie ? "BtnConfirm" : "GotoStrong");

        // Waits until the hero walks again, since State compares speeds and behaviour that are not
        // settled before.
        Until("the campaign goes on", () => GameRules.GameMode is MainGameMode { Phase: StagePhase.RoundGoing } && Hero.IsMoving);
        Assert.Equal(before, State());
        Assert.True(IsOpen<DungeonUIView>() && !IsOpen<DungeonBattleUIView>() && !IsOpen<DungeonWinUIView>() && !Sees("sideFightNote"));
        // No level is gained, and one of the two tickets is spent even by an escape.
        Assert.Equal((0, 1), (DungeonMgr.Ins.GetPassLevelCount(dungeon), DungeonMgr.Ins.GetDetail(dungeon).RemainKeys));

        // Gathers what a dungeon may change in the party, the battle speed and the camera.
        // Whatever is not put back shows as a difference between the two strings.
        static string State() => string.Join(' ', Hero.IsAlive(), Hero.aiComp, Hero.GetMoveSpeed(), Hero.attackComp!.CanMoveAttack,
            GameRules.Partners[0].aiComp, GameRules.Partners[0].attackComp!.CanMoveAttack, MainStageMgr.Ins.BattleSpeed,
            GameRules.Camera!.MovingOffset, GameRules.Camera.TargetZOffset);
    }

    [Fact]
    public void An_entry_that_is_answered_late_begins_its_fight_although_the_window_and_its_tab_have_been_left()
    {
        OpenWindow(Boss);
        // The answer takes a second, so it arrives after the window and tab have been left at 0.2
        // seconds.
        Driver.Line.Delay = 1;
        Tap(Sight.Find("btnEnter").Rect);
        Play(0.2f);
        UIRoot.CloseSingleUI<DungeonUIView>(true);
        UIRoot.GetSingleUI<MainUIView>()!.ResetMenu();
        AwaitEnemies();
        Tap("btnEscape");
        Until("the campaign is back", () => IsInCampaign);
    }

    [Fact]
    public void A_ticket_from_elsewhere_is_seen_by_the_open_tab()
    {
        EnterGame(Sample.Week);
        HoldFight();
        Tap("fight");
        string enter = Entrances.DungeonButton(Supplies);
        Assert.False(Sees(enter));
        // Comes while the tab is open, which must show the button without being opened again.
        Give(ItemId.SuppliesTicket, 1);
        Assert.True(Sees(enter));
    }

    [Fact]
    public void A_defeat_is_not_told_in_the_next_fight()
    {
        OpenWindow(Boss);
        Until("the campaign has enemies", () => Enemies.Count > 0);
        // The campaign's defeat is still being handled when the dungeon is entered, so its message
        // could come up late.
        Kill(Hero);
        Tap("btnEnter");
        // 150 steps of 0.02 seconds cover three seconds, and looking after each one catches even a
        // short tip.
        for (int frames = 0; frames < 150; frames++)
        {
            Play(0.02f);
            Assert.NotEqual("您已被敌人打败", Sight.Tip);
        }
        // Proves that the dungeon was really entered; without it a tip might be missing for the
        // wrong reason.
        Assert.False(IsInCampaign);
    }

    [Fact]
    public void A_logout_in_the_middle_of_a_chase_leaves_nothing_behind()
    {
        OpenWindow(Gold);
        Fight();
        Enemies[0].TakeDamage(Hero, Enemies[0].GetHealth() / 2, false);
        // The gold follows the damage done: half of the enemy's health is half of the reward.
        Assert.Equal(AttrUtil.Short(Stage(Gold + 1).Reward / 2), TextOf("gold_Count"));
        EventDispatcher.TriggerEvent(EventID.ROLE_EXIT_GAME);
        StageManager.Ins.EnterStage<LoginStage>();
        // Gives anything left over from the fight a second in which to open its windows.
        Play(1);
        Assert.False(IsOpen<DungeonBattleUIView>() || IsOpen<BattleLevelFadeUIView>());
        // The choices of the other dungeons are forgotten with the logout; only the zombie's entry
        // remains.
        Assert.Equal([Zombie], DungeonMgr.Ins.SelectLevelCache.Keys);
    }

    [Theory]
    [InlineData(true, "2/3")]
    [InlineData(false, "1/3")]
    public void A_wave_is_won_only_when_the_shot_at_the_hero_has_spared_him(bool survives, string wave)
    {
        OpenWindow(Boss);
        Fight();
        // Takes either one point or exactly all of his health, so the shot itself decides between
        // the two cases.
        ShootAtHero(survives ? 1 : Hero.GetHealth());
        // Marks him as possibly doomed while the shot is in the air, which makes the win wait for
        // it.
        Hero.ForeDead = true;
        Enemies.ForEach(Kill);
        Play(0.1f);
        // The enemies are dead, but the shot has not landed, so the wave must not advance yet.
        Assert.Equal("1/3", TextOf("bossGo_Round"));
        Play(1.5f);
        // By now the shot has landed: he lives and wave 2 begins, or he falls and the cleared wave
        // does not save him.
        Assert.Equal((wave, survives ? DungeonPhase.Battle : DungeonPhase.Lose), (TextOf("bossGo_Round"), Mode.curPhase));
    }

    [Fact]
    public void Who_beats_the_last_enemy_in_the_last_second_is_not_told_that_he_escaped()
    {
        ExpectError(DungeonMgr.SettledLine);
        OpenWindow(Boss);
        Fight();
        // Waits for the new enemies before the text is read again, so a wave is not counted twice.
        for (; TextOf("bossGo_Round") != "3/3"; AwaitEnemies()) Enemies.ForEach(Kill);
        // Healing in each step lets the hero live until the clock shows its last second.
        for (; TextOf("bossGo_Time") != "0:00"; Play(0.1f)) Hero.ResetHealth();
        // As in the test above, the shot holds the win back, here until the time has run out.
        ShootAtHero(1);
        Hero.ForeDead = true;
        Enemies.ForEach(Kill);
        Until("the prize shows", IsOpen<DungeonWinUIView>);
    }

    [Fact]
    public void The_zombie_rises_in_a_second_shape_and_a_late_answer_still_fills_his_result()
    {
        ExpectError(DungeonMgr.SettledLine);
        OpenWindow(Zombie);
        Fight();
        var king = (ZombieEntity)Enemies[0];
        Assert.Equal(AttackTypes.Melee_Attack, king.attackType);
        Kill(king);
        // The first death raises the reward level and fills his health instead of ending the
        // fight.
        Assert.Equal(("2", 1f), (TextOf("zombieStage_RewardLevel"), king.GetHealthPercent()));
        // The second shape takes its strength from the second row.
        Assert.Equal(ZombieBossConfigTable.Ins.Rows[1].atk, $"{king.GetBigAttrValue(AttrId.Attack, true)}");
        Play(1.3f);
        // The old figure still plays its death before the new shape appears.
        Assert.Equal(EntityActionType.Death, king.GetModelGo()!.GetComponentInChildren<FigureRenderer>()!.Player!.Animation);
        Play(2);
        // At 3.3 seconds he already counts as a ranged attacker, but must not attack before the
        // change is complete.
        Assert.True(king is { IsTransforming: true, attackType: AttackTypes.Ranged_Attack, attackComp.isAttacking: false });
        Until("he shoots", () => ProjectileManager.GetAllProjectileCount(UnitTypes.Enemy) > 0, 1.5f);

        // Holds back what the client sends, so the result has to open without the server's answer.
        var send = NetUtil.Sender;
        List<ByteBuf> held = [];
        NetUtil.Sender = held.Add;
        Kill(Hero);
        Until("the result shows", IsOpen<ZombieRewardUIView>);
        CommonRewardList rewards = Part<CommonRewardList>(UIRoot.GetSingleUI<ZombieRewardUIView>()!, "rewardList");
        Assert.Empty(rewards.Cells);
        // Must come before the held requests are passed on, so that later ones are sent normally
        // again.
        NetUtil.Sender = send;
        held.ForEach(request => send!(request));
        // The rewards must fill the window that is already open.
        Until("the rewards come", () => rewards.Cells.Count == 3);
        // Read now, because the confirmation closes the window that shows it; it must then appear
        // as the best record.
        string score = TextOf("RecordText");
        Tap("BtnConfirm");
        Assert.Equal(("2", $"最高记录：{score}"), (TextOf("rewardLevel"), TextOf("recordText")));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_campaign_goes_on_under_a_score_that_nobody_confirms(bool isRefused)
    {
        // Allowed and not expected, since both cases run through here and need not both log the
        // line.
        AllowError(DungeonMgr.SettledLine);
        OpenWindow(Zombie);
        Fight();
        // Without an open dungeon the server refuses the result, and the client must still get
        // back.
        if (isRefused) OnServer(player => player.Get<Kestrune.Server.Dungeons>().Open = null);
        Kill(Hero);
        Until("the result shows", IsOpen<ZombieRewardUIView>);
        Play(50);
        // The movement starts the wait anew: a hundred seconds after the result the dungeon still
        // stands, and it ends only within 15 seconds more.
        PointerInput.Move(default);
        Play(50);
        Assert.False(IsInCampaign);
        Until("the party fights on", () => GameRules.GameMode is MainGameMode { Phase: StagePhase.RoundGoing }, 15);

        // A new slot would close what is open, and present itself.
        OpenModule(ModuleId.HeroTab, ModuleId.Skills, ModuleId.FirstSkillSlot + 2);
        Tap("BtnConfirm");
        // The campaign already goes on beneath the result, so confirming must not start its stage
        // again.
        Assert.True(IsOpen<DungeonUIView>() && GameRules.GameMode is MainGameMode { Phase: not StagePhase.WaitFirst });
        // The new slot has waited behind the open windows and may show itself only after they are
        // left.
        Hands.Press(Key.Escape);
        Tap("副本");
        Until("the slot's lock bursts", () => Sees("SkillUIView/Dresses[2]/Unlock"));
    }

    [Fact]
    public void Without_tickets_an_advert_lets_in_until_those_are_used_up_too()
    {
        ExpectError(DungeonMgr.SettledLine);
        OpenWindow(Boss);
        OnServer(player =>
        {
            // Uses up both tickets, so an advert is the only way in.
            player.Pay(ItemId.BossTicket, 2);
            // One view is already spent, which leaves a single entry by advert.
            player.Get<Kestrune.Server.Adverts>().ById[15] = new() { Watched = 1, Spent = 1 };
            player.Resend(Game.StageDungeonList, Game.AdModuleInfo);
        });
        // The buttons stay in colour as long as an advert can still pay for the entry.
        Assert.False(IsGrey("btnEnter") || IsGrey("btnEnterBlue"));
        Tap("btnEnter");
        Tap("WatchAd");
        Play(8.5f);
        Tap("DesktopAdUIView/Close");
        AwaitEnemies();
        // The escape does not give the view back, so the next attempt is refused.
        Tap("btnEscape");
        Tap("btnEnter");
        Assert.Equal(("0/2", "副本入场次数不足"), (TextOf("DungeonUIView/countText"), Sight.Tip));
        Assert.True(IsGrey("btnEnter") && IsGrey("btnEnterBlue"));

        Tap("btnClose");
        Tap("btnEnterBlue");
        Tap("btnClose");
        // The new day restores the tickets, and the open tab must show that by itself.
        PassDays(1);
        Until("the tickets are back", () => Sees("dungeonItems[0]/btnEnterGreen"));
    }

    /// <summary>As a member who has been there before.</summary>
    private void JoinClub(int dungeon, Action<Kestrune.Server.Dungeons.Progress> setBest) => OnServer(player =>
    {
        player.Profile.IsMember = true;
        player.Get<Kestrune.Server.Membership>().RewardDay = player.Clock.Today;
        // The caller sets the one record it needs, a passed stage or a best score; the list is
        // then resent because this changes the server alone.
        setBest(player.Get<Kestrune.Server.Dungeons>().Of(dungeon));
        player.Resend(Game.StageDungeonList);
    });

    [Fact]
    public void A_member_sweeps_as_often_as_he_chooses()
    {
        OpenWindow(Boss);
        // One cleared level gives him something to sweep.
        JoinClub(Boss, best => best.PassedStage = Boss + 1);
        // Makes three tickets out of the two he starts with.
        Give(ItemId.BossTicket, 1);
        Tap("btnSaodan");
        // The choice begins at the most he can pay for, and no advert is offered while tickets
        // remain.
        Assert.Equal(("3/3", "x3", false), (TextOf("countRoot/countText"), TextOf("keyCount"), Sees("adRoot")));
        (string Button, string Count)[] taps = [("btnMin", "1/3"), ("btnMax", "3/3"), ("Less", "2/3"), ("More", "3/3"), ("Less", "2/3")];
        // Each tap starts from the count the last one left: 1, 3, 2, 3 and 2. The last value is
        // what the sweep then uses.
        foreach ((string button, string count) in taps)
        {
            Tap(button);
            Assert.Equal(count, TextOf("countRoot/countText"));
        }
        Tap("btnSweep");
        // Two sweeps pay the reward of level 1 twice and leave one ticket of three.
        Assert.Equal($"{Stage(Boss + 1).Reward * 2}", TextOf("itemScript/countText"));
        Assert.Equal(("1/2", true), (TextOf("dungeonItems[0]/countText"), Sees("dungeonItems[0]/btnEnterGreen")));
    }

    [Fact]
    public void A_member_is_paid_for_his_best_score_without_another_fight()
    {
        OpenWindow(Zombie);
        // Without a score there is nothing to repeat yet.
        Assert.True(IsGrey("btnSaodan"));
        JoinClub(Zombie, best => (best.BestLevel, best.BestDamage) = (3, "999"));
        Tap("btnSaodan");
        Tap("btnSweep");
        // The recorded best is paid as it stands, and the campaign is never left.
        Assert.Equal(("999", true), (TextOf("RecordText"), IsInCampaign));
        Assert.NotEmpty(Part<CommonRewardList>(UIRoot.GetSingleUI<ZombieRewardUIView>()!, "rewardList").Cells);
        Tap("BtnConfirm");
        Assert.Equal(("3", true), (TextOf("rewardLevel"), Sees("adGo")));
    }

    [Fact]
    public void Who_joins_the_club_may_sweep_as_soon_as_there_is_something_to_repeat()
    {
        OpenWindow(Boss);
        Tap("btnSaodan");
        // The same button gives a different answer at each stage: first the lock of the club, then
        // the offer to join, and at last the missing level.
        Assert.Equal(ModuleLockMgr.Ins.TipOf(ModuleId.Club), Sight.Tip);
        OpenModule(ModuleId.Club);
        Tap("btnSaodan");
        Tap("BuyVip");
        Tap("Pay");
        // The gift and the club window cover the button, so both are closed before it is tapped
        // again.
        Until("his first gift comes", IsOpen<ShopRewardUIView>);
        UIRoot.CloseSingleUI<ShopRewardUIView>(true);
        UIRoot.CloseSingleUI<ClubVipUIView>(true);
        Tap("btnSaodan");
        Assert.Equal("当前没有可扫荡的关卡，请先进行挑战", Sight.Tip);
    }

    /// <summary>
    /// Tells only how a button looks; a grey one can still be tapped and answers with a tip.
    /// </summary>
    private static bool IsGrey(string button) => Sight.Find(button).GetComponent<Image>()!.IsGrey();

    [Fact]
    public void A_level_without_rows_is_given_up_and_the_campaign_goes_on()
    {
        // The error must name the missing stage, whose id is the dungeon id plus level 99.
        ExpectError("310099");
        EnterGame();
        // Called directly, since the window offers no level beyond the table.
        DungeonMgr.Ins.StartFight(Boss, Boss + 99);
        Play(1);
        Assert.True(IsInCampaign);
    }
}
