/*
 * Plays real fights with sample players to check that levels are as hard as StageOf says, and that
 * the numbers of the strongest player stay in range. A fight test enters the game, picks a level
 * and calls Wins, which holds the running fight and hands over to BeatsBoss, WinsBattle or Clears.
 * Each of these sets the player's progress on the server to just before that level, restarts,
 * begins the fight and waits for its end. Levels count from 1 in each mode.
 */
using System.Numerics;
using Kestrune.Tests.Server;

namespace Kestrune.Tests.Client;

/// <summary>The tables against the real fight: what the sample players beat by their own strength, and what they don't.</summary>
public class BalanceTests : GameTest
{
    /// <summary>Beside the dungeons, which go by their ids.</summary>
    private const int Campaign = 0, League = 1;

    /// <summary>
    /// One is the whole that rates are measured against: One * 3 / 10 is 3000, One / 2 is 5000.
    /// LongestFight is the limit that Until gets for a fight.
    /// </summary>
    private const int One = 10000, LongestFight = 900;

    /// <summary>A level that is so many stages ahead of a player is too hard for him.</summary>
    private const int TooFar = 10;

    /// <summary>
    /// A dungeon that is new in the table is tested at once, and StageOf throws until it is told
    /// how hard its levels are. No dungeon may have the id 0 or 1, which would be taken for the
    /// campaign or the league.
    /// </summary>
    public static TheoryData<int> Modes =>
        [Campaign, League, .. BarePlayer.Tables.Get<DungeonConfigTable>().Rows.Select(dungeon => dungeon.TypeId)];

    private static int Cleared => MainStageMgr.Ins.TopStageId - MainStageMgr.firstStageId + 1;

    /// <summary>The stage that a level is said to be as hard as.</summary>
    private static int StageOf(int mode, int level) => mode switch
    {
        Campaign => level,
        League when Battle(level) is var battle => 40 * (battle.Division - Leagues.LowestDivision + 1) + 4 * battle.level + 15,
        DungeonConfigTable.Boss => 6 * level + 2,
        DungeonConfigTable.Money => 6 * level + 6,
        DungeonConfigTable.Supplies => 6 * level + 22,
        DungeonConfigTable.Zombie => 4 * level,
        DungeonConfigTable.Hero => Math.Max(10 * level + 55, 18 * level - 77),
        _ => throw new ArgumentException($"say here how hard the levels of {mode} are", nameof(mode)),
    };

    /// <summary>
    /// The campaign's rows are waves, so its stages are counted by their distinct ids. A league
    /// level is a row of the battle table and runs on through the divisions.
    /// </summary>
    private static IEnumerable<int> Levels(int mode) => Enumerable.Range(1, mode switch
    {
        Campaign => MainStageConfigTable.Ins.Rows.DistinctBy(wave => wave.StageId).Count(),
        DungeonConfigTable.Zombie => ZombieBossConfigTable.Ins.Rows.Count,
        League => RankingMatchBattleConfigTable.Ins.Rows.Count,
        _ => DungeonConfigTable.Ins.LevelCount(mode),
    });

    [Theory]
    [MemberData(nameof(Modes))]
    public void A_level_is_as_hard_as_its_stage(int mode)
    {
        EnterGame(Sample.Week);
        // With 50 stages cleared, the boss dungeon (6 * level + 2) gives level 8 as due, at stage
        // 50, and level 10 as ahead, at stage 62; level 9, at 56, is left open. Both are picked
        // before the first fight, because BeatsBoss changes the top stage that Cleared counts
        // from. A mode with no level on one of the sides throws here.
        int due = Levels(mode).Where(level => StageOf(mode, level) <= Cleared).MaxBy(level => StageOf(mode, level));
        int ahead = Levels(mode).Where(level => StageOf(mode, level) >= Cleared + TooFar).MinBy(level => StageOf(mode, level));

        Assert.False(Wins(mode, ahead), $"level {ahead} is too easy");
        Assert.True(Wins(mode, due), $"level {due} is too hard");
    }

    [Theory]
    [MemberData(nameof(Modes))]
    public void With_everything_at_its_top_the_last_level_is_won(int mode)
    {
        EnterGame(Sample.Top);
        Assert.True(Wins(mode, Levels(mode).Last()));
    }

    /// <summary>A sum that has wrapped round is negative, or less than a week's.</summary>
    [Fact]
    public void With_everything_at_its_top_no_number_overflows()
    {
        EnterGame(Sample.Top);
        Dictionary<string, BigInteger> top = Numbers();
        Assert.InRange(GameRules.GetPlayerAttr(AttrId.DodgeRate, true), 0, One * 3 / 10);
        Assert.InRange(GameRules.GetPlayerAttr(AttrId.SkillCdPercent, true), One / 2, One);
        // One to three digits, perhaps a fraction, then a unit in capitals: "12.5A" passes, while
        // "-3A", "1234A" and a bare "950" fail.
        Assert.Matches(@"^\d{1,3}(\.\d+)?[A-Z]+$", AttrUtil.ConverBigAttrToDisplay(GameRules.player!.Fight, 1, 10));

        // Numbers reads whoever is the player at that moment, so those of the top had to be taken
        // before this change.
        Driver.ChangePlayer(Sample.Week);
        Assert.All(Numbers(), week => Assert.True(week.Value > 0 && top[week.Key] > week.Value, $"{week} against {top[week.Key]}"));
    }

    /// <summary>The power, the attributes that grow without a limit, and what each system adds to the attack.</summary>
    private static Dictionary<string, BigInteger> Numbers()
    {
        PlayerEntity player = GameRules.player!;
        int[] growing = [AttrId.Attack, AttrId.Hp, AttrId.RestoreHp, AttrId.AtkSpeed, AttrId.CritDmgPercent, AttrId.CoinAddPercent];
        // The name of each method becomes its key in the result, so a method may stand here only
        // once. As the list is fixed, both players get the same keys and can be compared one by
        // one.
        Func<int, long>[] systems =
        [
            player.GetHeroSystemOwnedAttr, player.GetWeaponSystemTotalAttr, player.GetNecklaceSystemTotalAttr,
            player.GetSkillSystemOwnedAttr, player.GetPartnerSystemOwnedAttr, player.GetSuppliesSystemOwnedAttr,
            player.GetCommonTalentSystemAttr, player.GetPromotionTalentSystemAttr, player.GetTraitSystemAttr,
            player.GetResearchSystemAttr, player.GetCollectionSystemAttr, player.GetStarTreasuresSystemOwnedAttr,
        ];
        Dictionary<string, BigInteger> numbers = new() { ["power"] = player.Fight };
        numbers["stars"] = HeroMgr.Ins.GetAllHeroTupoAtkPercent();
        foreach (int id in growing) numbers[$"attribute {id}"] = GameRules.GetPlayerAttr(id, true);
        foreach (Func<int, long> system in systems) numbers[system.Method.Name] = system(AttrId.AtkPercent);
        return numbers;
    }

    // ---- Fights, each from a new login, as a player who has come just that far

    private bool Wins(int mode, int level)
    {
        // Its reports would undo what is set on the server.
        HoldFight();
        // What was sent before the hold is answered first, so that it can't arrive after the
        // server's state has been set.
        Driver.AwaitAnswers();
        GameSettingMgr.Ins.SetAutoSkill(true);
        return mode switch
        {
            Campaign => BeatsBoss(MainStageMgr.firstStageId + level - 1),
            League => WinsBattle(Battle(level)),
            _ => Clears(mode, level),
        };
    }

    /// <summary>
    /// For level 1 the top becomes firstStageId - 1, which is no stage cleared at all. The changes
    /// are made on the server, so the restart must come before the boss is entered. A common
    /// failure ends the wait as well and counts as lost.
    /// </summary>
    private bool BeatsBoss(int stage)
    {
        OnServer(player =>
        {
            var campaign = player.Get<Campaign>();
            (campaign.Top, campaign.Stage, campaign.Failed, campaign.Round) = (stage - 1, stage, false, 0);
        });
        Restart();
        EventDispatcher.TriggerEvent(EventID.MAINSTAGE_ENTER_BOSS);
        var fight = (MainGameMode)GameRules.GameMode!;
        Until("it is decided", () => fight.Phase is StagePhase.BossWin or StagePhase.CommonFailure, LongestFight);
        return fight.Phase == StagePhase.BossWin;
    }

    private bool WinsBattle(RankingMatchBattleConfig battle)
    {
        OnServer(player =>
        {
            var league = player.Get<League>();
            (league.Division, league.Tickets) = (battle.Division, 1);
            // The battle before this one counts as won, by the type id just below; the first of a
            // division has none before it, hence 0.
            league.Season!.WonBattle = battle.level > 1 ? battle.TypeId - 1 : 0;
        });
        Restart();
        LeagueMgr.Ins.RequestLeagueRankDetail();
        Driver.AwaitAnswers();
        LeagueMgr.Ins.RequestNextFight(LeagueCost.Ticket, 0);
        Driver.AwaitAnswers();
        LeagueGameMode.EnterIf(accepted: true);
        var fight = (LeagueGameMode)GameRules.GameMode!;
        Until("it is decided", () => fight.curStage is LeagueStage.Win or LeagueStage.Lose, LongestFight);
        // Read before the wait below, which lasts until the league's mode has given way to the
        // campaign's.
        bool isWon = fight.curStage == LeagueStage.Win;
        Until("the campaign goes on", () => GameRules.GameMode is MainGameMode);
        return isWon;
    }

    /// <summary>
    /// Stage ids are the dungeon's id plus the level, except for the zombie, who has a single stage
    /// and whose levels are his lives. To beat his level 7 the record must say 8 or more. Elsewhere
    /// the count of passed levels starts at level - 1, so a lost fight leaves it one short.
    /// </summary>
    private bool Clears(int dungeon, int level)
    {
        bool isZombie = dungeon == DungeonConfigTable.Zombie;
        int stage = dungeon + (isZombie ? 1 : level);
        OnServer(player =>
        {
            // Without this, the record of an earlier fight could count for this one: the harder
            // level is fought first, and a zombie's record from it might already exceed the easier
            // level.
            player.Get<Dungeons>().ById.Remove(dungeon);
            if (!isZombie) player.Get<Dungeons>().Of(dungeon).PassedStage = stage - 1;
            player.Give(DungeonConfigTable.Ins.Find(dungeon)!.TicketId, 1);
        });
        Restart();
        DungeonMgr mgr = DungeonMgr.Ins;
        mgr.ReqEnterDungeon(dungeon, stage, 0);
        Driver.AwaitAnswers();
        mgr.StartFight(dungeon, stage);
        if (HeroStageGameMode.Current is { } raid) Climb(raid);
        else AwaitSettlement();
        Play(1);
        // The record names the life that the zombie was in at the end.
        return isZombie ? mgr.GetDetail(dungeon).BossLevelRecord > level : mgr.GetPassLevelCount(dungeon) == level;
    }

    private void AwaitSettlement()
    {
        // The settlement logs this line as an error, which would fail the test if it were not
        // expected. A raid doesn't come this way, and expecting the line there would fail the test
        // for its absence.
        ExpectError(DungeonMgr.SettledLine);
        Until("it is over", () => IsOpen<DungeonWinUIView>() || IsOpen<DungeonLoseUIView>() || IsOpen<ZombieRewardUIView>(),
            LongestFight);
    }

    /// <summary>With the first card of every layer.</summary>
    private static void Climb(HeroStageGameMode raid)
    {
        UIRoot.CloseSingleUI<HeroSelectEnterUIView>(true);
        raid.SetOut(HeroSelectEnterUIView.FullTeam());
        // A layer is over when the phase is None; the layer must be above 0, so that the state
        // before the first one doesn't count. Reward ends the climb, and the caller judges by the
        // passed levels whether it was won.
        while (true)
        {
            Until("the layer is over", () => raid is { CurPhase: HeroStagePhase.Reward or HeroStagePhase.None, CurLayer: > 0 },
                LongestFight);
            if (raid.CurPhase == HeroStagePhase.Reward) return;
            // From the second round on a card is still chosen from the layer before, so a new
            // selection is started before the first offer is taken.
            if (raid.Chosen != null) raid.StartSelectEvent();
            raid.Choose(raid.Offered[0]);
            raid.StartBattle();
            Play(1);
        }
    }

    private static RankingMatchBattleConfig Battle(int level) => RankingMatchBattleConfigTable.Ins.Rows[level - 1];
}
