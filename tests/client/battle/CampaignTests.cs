/*
 * Plays the campaign with a hero who neither harms nor dies by himself, so that the test decides
 * by Kill who falls and when. Enter first delivers the progress as a message from the server, then
 * starts the mode, and from there on records the reports of kills and results that the client
 * sends. The tests step the clock with Until, which also tells how long a phase took, and compare
 * phase, place and recorded messages. Many of them strike at awkward moments: a shot in the air, a
 * fade under way, a stage that is being left.
 */
using Google.Protobuf;
using Kestrune.Network;

namespace Kestrune.Tests.Client.Battle;

/// <summary>The way through the campaign: phases and their times, what is lost and won, and what the server hears of it.</summary>
public class CampaignTests : BattleTest
{
    private const int First = MainStageMgr.firstStageId;

    /// <summary>Neither strikes nor dies by himself, so that a test decides who falls.</summary>
    private static readonly AttrSet _harmless = new() { Attack = 1, Hp = 1_000_000_000 };

    /// <summary>
    /// Filled by the sender that Enter installs, in the order of sending, with only two kinds of
    /// message: kills and results.
    /// </summary>
    private readonly List<(Game Code, IMessage Message)> _sent = [];

    /// <summary>
    /// Read anew at each use, and the cast fails once another kind of mode runs; a test that leaves
    /// the campaign has to keep the mode beforehand.
    /// </summary>
    private static MainGameMode Mode => (MainGameMode)GameRules.GameMode!;
    private static (int Stage, int Round, bool InCycle) Place => (Mode.StageId, Mode.Round, Mode.InCycle);

    private IEnumerable<C2SDefeatEnemy> Kills => _sent.Select(it => it.Message).OfType<C2SDefeatEnemy>();
    private C2SPassStage LastResult => _sent.Select(it => it.Message).OfType<C2SPassStage>().Last();

    /// <summary>
    /// Starts at any place of the campaign. The arguments are what the server would have stored: a
    /// boss lost in round 5 is told by failed and inCycle together.
    /// </summary>
    private void Enter(int stage = First, int round = 0, bool failed = false, bool inCycle = false)
    {
        // Touches both singletons so that they exist before the message arrives.
        _ = (TcpNetworkMgr.Ins, MainStageMgr.Ins);
        PracticeFight.Receive(Game.StageMainProgress, new S2CFightStage
        {
            CurrentStageId = stage, Round = round, Failed = failed,
            InCycle = inCycle, TopStageId = stage - 1
        });
        // Only after the progress is known, because the mode takes its stage and round from it.
        Begin(new MainGameMode(), _harmless);
        // Set after the start, so the record holds nothing that was sent while the battle was
        // being set up.
        NetUtil.Sender = request =>
        {
            if (request.BufType == (int)Game.StageDefeatEnemy)
                _sent.Add((Game.StageDefeatEnemy, NetUtil.Deserialize<C2SDefeatEnemy>(request)));
            if (request.BufType == (int)Game.StageEndRound)
                _sent.Add((Game.StageEndRound, NetUtil.Deserialize<C2SPassStage>(request)));
        };
        Until(StagePhase.RoundGoing);
    }

    /// <summary>Plays on until the phase begins, and tells how long that took.</summary>
    private static float Until(StagePhase phase) => Until(() => Mode.Phase == phase);

    /// <summary>
    /// Looks before each step, so a condition that already holds takes 0 seconds, and 25 steps of
    /// 0.02 give 0.5. After 2000 steps it gives up and names the phase and place where the game is
    /// stuck.
    /// </summary>
    private static float Until(Func<bool> condition)
    {
        for (int frame = 0; frame < 2000; frame++)
        {
            if (condition()) return frame * Time.FixedDeltaTime;
            Play(Time.FixedDeltaTime);
        }
        throw new TimeoutException($"{Mode.Phase}, {Place}");
    }

    /// <summary>
    /// The view can be registered while it has no transform, so both are asked for.
    /// </summary>
    private static bool IsDark => UIRoot.GetSingleUI<BattleLevelFadeUIView>() is { transform: not null };

    /// <summary>
    /// Enemies come only after the hero has walked on, so it waits for them first; without that the
    /// loop would find nobody and win nothing.
    /// </summary>
    private static void WinRound()
    {
        Until(() => Enemies.Count > 0);
        foreach (Combat enemy in Enemies) Kill(enemy);
    }

    /// <summary>Wins what is left of the common rounds and waits for the boss.</summary>
    private static void GoToBoss()
    {
        while (Mode.Phase == StagePhase.RoundGoing) WinRound();
        // The loop ends with the fourth win, when the phase turns to RoundWin; this waits through
        // the pause and the fade.
        Until(StagePhase.BossBattle);
    }

    [Fact]
    public void A_stage_goes_through_its_phases_in_their_times()
    {
        Enter();
        for (int round = 1; round <= 4; round++)
        {
            Assert.Equal((First, round, false), Place);
            float x = Hero.GetPosition().X;
            Until(() => Enemies.Count > 0);
            // The hero walks the same 6 units before each group, measured from where the last
            // round ended.
            Assert.Equal(6, Hero.GetPosition().X - x, 0.1f);
            WinRound();
        }
        Assert.Equal(StagePhase.RoundWin, Mode.Phase);
        // Each Until starts where the previous one stopped, so the numbers are the lengths of
        // single phases: 0.3 seconds of victory, then 2.4 until the boss fights.
        Assert.Equal(0.3f, Until(StagePhase.BossFade), 0.05f);
        Assert.Equal(2.4f, Until(StagePhase.BossBattle), 0.05f);
        Assert.True(Assert.Single(Enemies).IsBoss);
        WinRound();
        Assert.Equal(StagePhase.BossWin, Mode.Phase);
        Assert.Equal(1.5f, Until(StagePhase.NextStageFade), 0.05f);
        Assert.Equal(0.5f, Until(StagePhase.RoundGoing), 0.05f);
        Assert.Equal((First + 1, 1, false), Place);
    }

    [Fact]
    public void Kills_are_reported_in_order_at_most_once_a_second_and_before_the_result()
    {
        Enter(First + 1);
        Until(() => Enemies.Count > 0);
        List<int> fallen = [.. Enemies.Select(enemy => enemy.configId)];
        Play(1.1f);
        // More than a second without a kill sends nothing, so there are no empty reports.
        Assert.Empty(_sent);

        Kill(Enemies[0]);
        Until(() => _sent.Count > 0);
        // Falls within a second of the first report, so it has to wait: 0.9 seconds later there is
        // still only one message.
        Kill(Enemies[0]);
        Play(0.9f);
        Assert.Single(_sent);
        WinRound();
        // The last kills do not wait for their second to pass: they go out together with the one
        // held back, ahead of the result that ends the round.
        Assert.Equal([Game.StageDefeatEnemy, Game.StageDefeatEnemy, Game.StageEndRound], _sent.Select(it => it.Code));
        Assert.Equal(fallen, Kills.SelectMany(it => it.Enemys));
        Assert.All(Kills, it => Assert.Equal((First + 1, 1), (it.StageId, it.Round)));
        // Long enough for another report, to show that nothing was left over or sent twice.
        Play(1.1f);
        Assert.Equal(3, _sent.Count);
    }

    [Theory]
    [InlineData(First + 3, First + 2)]
    [InlineData(First, First)]  // there is none before
    public void A_lost_round_leads_a_stage_back(int stage, int next)
    {
        Enter(stage);
        // One round is won first, so that the loss happens in round 2 and the way back to round 1
        // can be seen.
        WinRound();
        Until(() => Enemies.Count > 0);
        Kill(Hero);
        Assert.Equal(new C2SPassStage { StageId = stage, Round = 2, WasBeated = true }, LastResult);
        Assert.Equal(3.5f, Until(StagePhase.BackRoundFade), 0.05f);
        Assert.Equal(1, Until(StagePhase.RoundGoing), 0.05f);
        Assert.Equal((next, 1, false), Place);
        Assert.Equal(1, Hero.GetHealthPercent());
    }

    [Fact]
    public void A_lost_boss_waits_until_he_is_called()
    {
        Enter();
        GoToBoss();
        Kill(Hero);
        Until(StagePhase.RoundGoing);
        for (int round = 1; round <= 5; round++)
        {
            // The five passes expect rounds 1, 2, 3, 4 and 1 again: a stage in its cycle does not
            // go on to the boss by itself.
            Assert.Equal((First, (round - 1) % 4 + 1, true), Place);
            WinRound();
        }
        EventDispatcher.TriggerEvent(EventID.MAINSTAGE_ENTER_BOSS);
        Until(StagePhase.BossBattle);
        WinRound();
        // The boss counts as round 5, and WasBeated keeps its default of false.
        Assert.Equal(new C2SPassStage { StageId = First, Round = 5 }, LastResult);
        Until(StagePhase.RoundGoing);
        Assert.Equal((First + 1, 1, false), Place);
    }

    [Theory]
    [InlineData(100, false)]
    [InlineData(40000, true)]  // a day and a night
    public void A_stage_that_goes_round_begins_its_path_anew_before_the_steps_grow_coarse(float walked, bool beginsAnew)
    {
        Enter(First, 5, failed: true, inCycle: true);
        Hero.moveComp!.ResetPosition(new(walked, 0));
        // Sends him walking on from the new position, as far as a mode ever lets him.
        Hero.moveComp.MoveOffset(GameModeBase.Endless);
        for (int round = 1; round <= 4; round++) WinRound();
        Until(() => Enemies.Count > 0);
        Assert.Equal((First, 1, true), Place);
        // Positions are floats: near 100 they are less than 0.00001 apart, near 40000 already
        // about 0.004, which is coarse against the step of one frame. So only the long path has to
        // start again from a smaller x.
        Assert.Equal(beginsAnew, Hero.GetPosition().X < walked);
    }

    [Fact]
    public void A_boss_who_is_being_announced_does_not_hide_the_next_fight()
    {
        Enter(First, 5, failed: true, inCycle: true);
        EventDispatcher.TriggerEvent(EventID.MAINSTAGE_ENTER_BOSS);
        Assert.True(Sees("bossFadeGo"));
        // The notice must be gone at once, so no time is played before the check.
        GameRules.EnterGameMode(GameModeTypes.BossGo, 1, DungeonConfigTable.Boss + 1);
        Assert.False(Sees("bossFadeGo"));
    }

    [Fact]
    public void A_lost_boss_is_offered_again_only_when_the_loss_was_told()
    {
        Enter();
        GoToBoss();
        Kill(Hero);
        GameObject button = Part<Image>(UIRoot.GetSingleUI<MainUIView>()!, "btnBoss").GameObject;
        Until(() => button.ActiveSelf);
        // Until stops in the first frame that shows the button. Had it come up while the defeat
        // was still being told, the phase would be another one.
        Assert.Equal(StagePhase.RoundGoing, Mode.Phase);
    }

    [Theory]
    [InlineData(0.02f)]
    [InlineData(0.08f)]
    [InlineData(0.12f)]
    public void A_boss_who_is_called_while_the_picture_brightens_is_seen(float after)
    {
        Enter(First, 5, failed: true, inCycle: true);
        // Three moments early in the brightening at the start of the round, when one fade meets
        // the next.
        Play(after);
        EventDispatcher.TriggerEvent(EventID.MAINSTAGE_ENTER_BOSS);
        Play(1);
        // The end of the old fade must not take the new darkness away with it.
        Assert.True(IsDark);
        Until(StagePhase.BossBattle);
        Play(0.2f);
        Assert.False(IsDark);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(50000, 1)]  // five more seconds
    [InlineData(0, 1.25f)]
    public void A_boss_escapes_when_his_time_is_up(int moreTime, float speed)
    {
        Enter();
        // In ten-thousandths of a second: 50000 are five seconds.
        Hero.attrComp.GetAttributeById(AttrId.BattleTime)!.AddBonusValue(moreTime);
        MainStageMgr.Ins.DoubleSpeed(speed > 1);
        GoToBoss();
        // Three seconds pass in the pause. If they counted, the boss would escape that much too
        // early.
        MainStageMgr.Ins.PauseGame(true);
        Play(3);
        MainStageMgr.Ins.ResumeGame(true);
        int limit = MainStageConfigTable.Ins.Find(First, 5)!.Time;
        // Speed shortens the whole limit, bonus included: 30 seconds at 1.25 last 24.
        Assert.Equal((limit + moreTime / 10000f) / speed, Until(StagePhase.CommonFailure), 0.1f);
        Play(0.1f);
        Assert.Equal("敌人已经逃跑", Sight.Tip);
        Until(StagePhase.RoundGoing);
        Assert.Equal((First, 1, true), Place);
    }

    /// <summary>The last enemy falls while a shot of his that may kill the hero is in the air.</summary>
    private void FallWithShotInTheAir()
    {
        Until(() => Enemies.Count > 0);
        // Only a ranged enemy leaves a shot behind when he falls; the others are killed first, so
        // that his death ends the round.
        Combat shooter = Enemies.First(enemy => enemy.attackType == AttackTypes.Ranged_Attack);
        foreach (Combat other in Enemies)
            if (other != shooter) Kill(other);
        Hero.SetHealth(1);
        Until(() => ProjectileManager.GetAllProjectileCount(UnitTypes.Enemy) > 0);
        // Drops the earlier reports, so that the check below sees only what follows the last kill.
        _sent.Clear();
        Kill(shooter);
        Play(0.04f);
        // All enemies are dead, yet the result is held back while the shot can still turn it.
        Assert.DoesNotContain(_sent, it => it.Code == Game.StageEndRound);
    }

    [Theory]
    [InlineData(1, StagePhase.CommonFailure)]
    [InlineData(1000, StagePhase.RoundGoing)]
    public void A_shot_in_the_air_decides_the_round(int health, StagePhase phase)
    {
        Enter(First + 1);
        FallWithShotInTheAir();
        // Set after the last enemy's death and before the hit: with 1 the shot kills the hero and
        // the round is lost, with 1000 he survives and it is won.
        Hero.SetHealth(health);
        Until(() => _sent.Any(it => it.Code == Game.StageEndRound));
        Assert.Equal((phase, phase == StagePhase.CommonFailure), (Mode.Phase, LastResult.WasBeated));
        // Gives a second result time to appear; a round may be reported only once.
        Play(0.5f);
        Assert.Single(_sent, it => it.Code == Game.StageEndRound);
    }

    [Fact]
    public void A_win_that_was_pending_is_not_counted_for_the_boss()
    {
        Enter(First + 1, 5, failed: true, inCycle: true);
        FallWithShotInTheAir();
        // Calls the boss while the win is still undecided. The call takes over, and the old win
        // may neither be sent nor end the new phase.
        EventDispatcher.TriggerEvent(EventID.MAINSTAGE_ENTER_BOSS);
        Play(1);
        Assert.Equal(StagePhase.BossFade, Mode.Phase);
        Assert.DoesNotContain(_sent, it => it.Code == Game.StageEndRound);
    }

    [Theory]
    [InlineData(1, First + 1, 2)]
    [InlineData(5, First + 2, 1)]
    public void Late_shots_do_not_undo_a_won_round(int round, int nextStage, int nextRound)
    {
        Enter(First + 1);
        if (round == 5) GoToBoss();
        else Until(() => Enemies.Count > 0);
        // Twice the hero's health, so it would kill him if it still counted. It needs a living
        // enemy as its sender and must therefore be fired before the round is won.
        ShootAtHero(2_000_000_000);
        WinRound();
        Until(() => Enemies.Count > 0);
        Assert.Equal((nextStage, nextRound, false), Place);
        Assert.False(LastResult.WasBeated);
    }

    [Fact]
    public void A_boss_who_falls_in_the_last_second_has_not_escaped()
    {
        Enter();
        GoToBoss();
        Until(() => TextOf("bossSeconds") == "1秒");
        // Half of the last second is gone, and the shot flies for a whole one, so it is still in
        // the air when the boss's time runs out.
        Play(0.5f);
        ShootAtHero(1);
        // A shot of one point cannot kill this hero, so the mark is set by hand.
        Hero.ForeDead = true;
        WinRound();
        Until(StagePhase.RoundGoing);
        Assert.Equal((First + 1, 1, false), Place);
    }

    [Fact]
    public void The_last_stage_goes_round_so_that_quests_and_coins_never_lack_enemies()
    {
        int last = MainStageConfigTable.Ins.Rows[^1].StageId;
        Enter(last);
        GoToBoss();
        WinRound();
        Until(() => Mode.Phase == StagePhase.RoundGoing && Enemies.Count > 0);
        // The stage starts over as an ordinary one, not as the cycle after a lost boss, and now
        // counts as the highest stage passed.
        Assert.Equal(((last, 1, false), last), (Place, MainStageMgr.Ins.TopStageId));
    }

    [Fact]
    public void After_a_stage_without_a_next_one_nobody_comes_any_more()
    {
        Enter();
        GoToBoss();
        MainStageConfig boss = MainStageConfigTable.Ins.Find(First, Mode.Round)!;
        // Changes the row of the loaded table itself, hence the finally, which restores it even
        // when the wait fails.
        boss.NextStage = 0;
        try
        {
            WinRound();
            Until(StagePhase.RoundGoing);
        }
        finally
        {
            boss.NextStage = First + 1;
        }
        Assert.Equal("敬请期待", Part<Text>(UIRoot.GetSingleUI<MainUIView>()!, "stageName").Content);
        Play(10);
        Assert.Empty(Enemies);
    }

    [Theory]
    [InlineData(StagePhase.RoundGoing)]
    [InlineData(StagePhase.RoundWin)]
    [InlineData(StagePhase.BossFade)]
    [InlineData(StagePhase.BossBattle)]
    [InlineData(StagePhase.BossWin)]
    [InlineData(StagePhase.NextStageFade)]
    [InlineData(StagePhase.CommonFailure)]
    [InlineData(StagePhase.BackRoundFade)]
    public void Whoever_leaves_in_any_phase_can_come_back(StagePhase phase)
    {
        Enter();
        // These two phases follow only on a defeat; the others are reached by winning.
        if (phase is StagePhase.CommonFailure or StagePhase.BackRoundFade)
        {
            Until(() => Enemies.Count > 0);
            Kill(Hero);
        }
        while (Mode.Phase != phase)
        {
            // The or belongs to the pattern, so a living hero is asked for in both phases. After
            // his death time alone moves the game on.
            if (Mode.Phase is StagePhase.RoundGoing or StagePhase.BossBattle && Hero.IsAlive()) WinRound();
            else Play(0.02f);
        }

        // Kept because the property would look for the current mode after the stage has been left.
        MainGameMode mode = Mode;
        StageManager.Ins.EnterStage<LoginStage>();
        // A mode that was left must be deaf to the call and stand still: six seconds would
        // otherwise carry it through several phases.
        EventDispatcher.TriggerEvent(EventID.MAINSTAGE_ENTER_BOSS);
        Play(6);
        Assert.Equal(phase, mode.Phase);
        Assert.False(IsDark);

        _sent.Clear();
        Enter(First + 3);
        WinRound();
        // A second result would mean that the mode left behind still listens.
        Assert.Single(_sent, it => it.Code == Game.StageEndRound);
        Assert.Equal((First + 3, 2, false), Place);
    }

    [Fact]
    public void The_main_screen_does_not_follow_to_the_login()
    {
        PracticeFight.Start(new Stillness(), _harmless);
        while (!GameRules.HasInit) Play(0.02f);
        // Makes sure that the test leaves in the moment it is about, while the screen is still
        // loading.
        Assert.False(UIRoot.GetSingleUI<MainUIView>()!.HasLoad);
        StageManager.Ins.EnterStage<LoginStage>();
        Play(0.5f);
        Assert.Null(UIRoot.GetSingleUI<MainUIView>());
        Assert.Null(SceneTree.Find(nameof(MainUIView)));
    }

    [Fact]
    public void Another_hero_goes_on_in_the_next_round()
    {
        Enter(First + 2);
        WinRound();
        WinRound();
        Until(() => Enemies.Count > 0);
        Kill(Enemies[0]);
        // Counted after the kill but before its report, which is still waiting for its second.
        int kills = Kills.Sum(it => it.Enemys.Count);
        EventDispatcher.TriggerEvent(EventID.HERO_DRESS, 100002, 100001);
        Assert.Equal(StagePhase.WaitFirst, Mode.Phase);
        Assert.Empty(Enemies);
        // The change of hero clears the field and sends the waiting kill at once, so that it is
        // not lost.
        Assert.Equal(kills + 1, Kills.Sum(it => it.Enemys.Count));
        Assert.Equal(1, Until(StagePhase.RoundGoing), 0.1f);
        // Two rounds were won and the third was broken off, so it is the third that begins.
        Assert.Equal((First + 2, 3, false), Place);
    }
}
