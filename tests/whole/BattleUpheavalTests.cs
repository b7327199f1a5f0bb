/*
 * Plays each kind of fight through the user interface against a server, upsets it, and checks that
 * nothing is lost or paid twice. Battles holds for each name the way in, the dungeon's id and what
 * counts as earned; the theories cross its keys with enums and flags. The usual path is
 * UndisturbedPrize, which measures the pay with a first player and hands over to a new one, then
 * Begin, the upheaval, Finish and AssertAllIsWell. KillAll and TakeCard act and return false, so
 * they can stand in the condition of a wait and work at each poll.
 */
using System.Numerics;
using Kestrune.Tests.Server;

namespace Kestrune.Tests.Whole;

/// <summary>Every kind of fight, entered by the pointer and upset in its middle or while its result is on the way.</summary>
public class BattleUpheavalTests : WholeGameTest
{
    private const string Boss = "campaign boss", Raid = "raid", League = "league";
    /// <summary>
    /// The way for a player who has entered the league before. It lacks the tap on 报名参赛 that the
    /// first entry in Battles has.
    /// </summary>
    private const string NextLeagueFight = "OpenActivity EnterLeague StartLeague";

    /// <summary>
    /// The requests that lead into a fight. If one of them fails before the server has acted, the
    /// player must tap again himself.
    /// </summary>
    private static readonly Game[] Entries = [Game.StageEnterDungeon, Game.LeaguesSeasonEnterFight];

    /// <summary>
    /// Built from pairs, so two dungeon rows with the same DungeonName would throw here, before a
    /// single test could run.
    /// </summary>
    private static readonly Dictionary<string, Battle> Battles = new(
    [
        new(Boss, new("", 0, player => player.Get<Campaign>().Top)),
        new(League, new("OpenActivity EnterLeague 报名参赛", 0, player => player.Count(ItemId.LeagueGear))),
        .. BarePlayer.Tables.Get<DungeonConfigTable>().Rows.Select(Dungeon),
    ]);

    public static TheoryData<string> Names => [.. Battles.Keys];

    public static TheoryData<string, Upheaval> Scenes =>
        new(from name in Battles.Keys from upheaval in Enum.GetValues<Upheaval>() select (name, upheaval));

    /// <summary>
    /// The boss is left out: the requests made to fail are those of the dungeon and league ranges
    /// in IsOfTheFight.
    /// </summary>
    public static TheoryData<string, Mishap> Failures =>
        new(from name in Battles.Keys where name != Boss from mishap in Enum.GetValues<Mishap>() select (name, mishap));

    /// <summary>Against the zombie nobody wins: there the score counts, which the hero's fall decides.</summary>
    public static TheoryData<string, bool, Deed> Decisions => new(
        from name in Battles.Keys
        from isWon in IsForScore(name) ? new[] { true } : [true, false]
        from deed in Enum.GetValues<Deed>()
        where name != Boss || deed == Deed.LastBlow
        select (name, isWon, deed));

    /// <summary>
    /// The flag tells which side Empower strengthens: true for the hero, false for his enemies.
    /// </summary>
    public static TheoryData<string, bool> Mismatches =>
        new(from name in Battles.Keys from isHero in new[] { true, false } select (name, isHero));

    /// <summary>
    /// Two inclusive ranges over the numbers of the enum. A message whose number falls between the
    /// ends is made to fail too, so the order of Game matters here.
    /// </summary>
    private static bool IsOfTheFight(Game request) => request is >= Game.StageDungeonList and <= Game.StageNecklaceDungeonReentrance
        or >= Game.LeaguesActivityInfo and <= Game.LeaguesSeasonFightEnd;

    /// <summary>
    /// Asked by id, since the key of this fight is the DungeonName from the tables.
    /// </summary>
    private static bool IsForScore(string name) => Battles[name].DungeonId == DungeonConfigTable.Zombie;

    /// <summary>
    /// In the campaign only the phase with the boss counts; a mode other than MainGameMode counts
    /// as a fight for as long as it lasts.
    /// </summary>
    private static bool IsFighting => GameRules.GameMode is not MainGameMode campaign || campaign.Phase == StagePhase.BossBattle;

    [Theory, MemberData(nameof(Scenes))]
    public void In_the_middle_of_a_fight(string name, Upheaval upheaval)
    {
        PrepareFor(upheaval);
        BigInteger prize = UndisturbedPrize(name);
        // Counted before the entry, so that a ticket lost together with the login shows below.
        BigInteger tickets = Tickets(name);
        Begin(name);
        HoldFight();
        Befall(upheaval);
        HoldFight(false);

        // If the login survives, neither branch is needed and the same fight goes on to Finish.
        if (EndsTheLogin(upheaval) && name == Raid)
        {
            // A raid outlives the login. The game asks about it and the yes leads back in, so
            // Begin, which would enter anew, is not called.
            Tap("DialogTipsBoxUIView/确定");
            AwaitEnemies();
        }
        else if (EndsTheLogin(upheaval))
        {
            // Any other fight is gone with the login: nothing may be earned yet, and the tickets
            // must be as many as before the entry.
            Assert.Equal((0, tickets), (Earned(name), Tickets(name)));
            Begin(name, again: true);
        }
        Finish(name);
        AssertAllIsWell(name, prize);
    }

    [Theory, MemberData(nameof(Scenes))]
    public void While_the_result_is_on_its_way(string name, Upheaval upheaval)
    {
        PrepareFor(upheaval);
        BigInteger prize = UndisturbedPrize(name);
        Begin(name);
        // Slowed only after Begin, so that the entry is quick and the result is what travels
        // slowly.
        Driver.Line.Delay = 4;
        // Waits until the server has counted the prize. The upheaval then strikes while the answer
        // is still held up by the delay.
        Finish(name, isOver: () => Earned(name) > 0);
        Befall(upheaval);
        AssertAllIsWell(name, prize);
    }

    [Theory, MemberData(nameof(Failures))]
    public void Though_one_request_fails(string name, Mishap mishap)
    {
        BigInteger prize = 0;
        // One undisturbed fight serves twice: it gives the prize to compare with, and its requests
        // are the list of those that fail in turn.
        Game[] requests = RequestsOf(() => prize = UndisturbedPrize(name));
        ForEach(requests.Where(IsOfTheFight), request =>
        {
            Driver.ChangePlayer(Sample.New);
            OpenGates();
            BigInteger tickets = Tickets(name);
            Driver.FailNext(request, mishap);
            // With Mishap.LostAnswer an entry gives false: one Begin must reach the enemies. With
            // another mishap it gives true: the first Begin must throw and cost no ticket, and a
            // second one enters.
            bool tapsAgain = Entries.Contains(request) && mishap != Mishap.LostAnswer;
            if (tapsAgain)
            {
                // Nobody is sent into a fight that he has not asked for just now.
                Assert.Throws<DriverException>(() => Begin(name));
                GoHome();
                Assert.Equal(tickets, Tickets(name));
            }
            Begin(name, again: tapsAgain, pause: 5);
            Finish(name);
            // If a request about the result was the one to fail, the game has these ten seconds to
            // get it through before the counting.
            Play(10);
            AssertAllIsWell(name, prize);
            // Exactly one entry is paid for, however many tries it took. Where Find gives no
            // dungeon, both sides are 0.
            Assert.Equal(tickets - (DungeonConfigTable.Ins.Find(Battles[name].DungeonId)?.TicketCost ?? 0), Tickets(name));
        });
    }

    [Theory, MemberData(nameof(Decisions))]
    public void What_is_decided_stays_so(string name, bool isWon, Deed then)
    {
        EnterGame();
        OpenGates();
        Begin(name);
        // Only its last layer completes a raid, so without this step a single victory would not
        // raise Passed.
        if (name == Raid) ReachLastLayer();
        int before = Passed(name);
        if (isWon && !IsForScore(name))
        {
            Until("the banner shows", () => Sees("victroy") || KillAll(), seconds: 60);
            // Once the banner shows, 撤退 must be gone, or a fight already won could still be given
            // up.
            Play(0.1f);
            Assert.False(Sees("撤退"));
        }
        else
        {
            Kill(Hero);
        }

        // The side that has already lost strikes once more: after a victory the hero falls too,
        // after a defeat the enemies do. The outcome must stay as isWon says.
        if (then == Deed.LastBlow && isWon) Kill(Hero);
        if (then == Deed.LastBlow && !isWon) KillAll();
        if (then == Deed.OtherTab) Array.ForEach(["fight", "fight"], TapIfPossible);
        if (then != Deed.LastBlow) TapIfPossible("撤退");
        // Some fights show their reward while their own mode is still on. IsFighting is true then,
        // so the two windows count as an end as well.
        Until("it is over", () => !IsFighting || IsOpen<ZombieRewardUIView>() || IsOpen<HeroVictoryUIView>());
        GoHome();
        Assert.Equal(isWon, Passed(name) > before);
        AssertTheCampaignGoesOn();
    }

    [Fact]
    public void A_raid_keeps_its_won_layers_over_a_restart_of_the_server()
    {
        PrepareFor(Upheaval.ServerRestart);
        EnterGame();
        OpenGates();
        Begin(Raid);
        // The count is asked first. As soon as it is 2 neither TakeCard nor KillAll runs, and the
        // third layer is not won by accident.
        Until("two layers are won", () => WonLayers().Length == 2 || TakeCard() || KillAll(), seconds: 120);
        AwaitEnemies();
        (int[] won, BigInteger tickets) = (WonLayers(), Tickets(Raid));

        Befall(Upheaval.ServerRestart);
        Tap("DialogTipsBoxUIView/确定");
        AwaitEnemies();
        Assert.Equal(won, WonLayers());
        Until("the third is won", () => WonLayers().Length == 3 || TakeCard() || KillAll(), seconds: 120);
        AwaitEnemies();
        Finish(Raid);

        // A raid earns progress in DungeonRuns, so one run is worth 1, with the restart in its
        // middle or without.
        AssertAllIsWell(Raid, prize: 1);
        Assert.Equal(tickets, Tickets(Raid));
        Assert.Empty(Driver.Tips);

        // Holds one card for each layer won. Run must exist, so this can be asked only between the
        // entry and the end of the raid.
        int[] WonLayers() => Driver.Read(player => player.Get<Raids>().Run!.Taken.ToArray());
    }

    [Theory]
    [InlineData(Mishap.FullDisk)]
    [InlineData(Mishap.LostLink)]
    public void A_raid_is_resumed_though_the_question_about_it_fails(Mishap mishap)
    {
        AllowError("disk is full");
        EnterGame();
        OpenGates();
        Begin(Raid);
        // Set before the restart, because the request goes out while the game is coming up again.
        Driver.FailNext(Game.StageNecklaceDungeonReentrance, mishap);
        Restart();
        Until("he is asked", () => Sees("DialogTipsBoxUIView/确定"));
        Tap("DialogTipsBoxUIView/确定");
        AwaitEnemies();
    }

    [Theory, MemberData(nameof(Names))]
    public void The_next_player_finds_nothing_of_it(string name)
    {
        EnterGame();
        string before = State();
        OpenGates();
        Begin(name);
        Driver.ChangePlayer(Sample.New);
        Assert.Equal(before, State());
        AssertAllIsWell(name, 0);

        // What a fight changes and has to put back. Joined into one text, so that a failure shows
        // both states side by side.
        static string State() => string.Join(' ', [.. Windows(), GameRules.GameMode, GameRules.player!.Fight, Hero.GetMoveSpeed(),
            MainStageMgr.Ins.BattleSpeed, GameRules.Camera!.MovingOffset, Sight.Tappable().Count()]);
    }

    [Theory, MemberData(nameof(Names))]
    public void A_player_of_the_second_week_fights_it_out_with_his_own_strength(string name)
    {
        EnterGame(Sample.Week);
        // Boss and league have no dungeon row and need no ticket. For the others the list is sent
        // again, so that the game learns of the ticket.
        if (DungeonConfigTable.Ins.Find(Battles[name].DungeonId) is { } dungeon) OnServer(player =>
        {
            player.Give(dungeon.TicketId, 1);
            player.Resend(Game.StageDungeonList);
        });
        Driver.Walk(name switch { Boss => "btnBoss", League => NextLeagueFight, _ => Battles[name].Way });
        AwaitEnemies();
        // Nobody helps with KillAll here. Victory and defeat are both accepted; the fight only has
        // to end.
        Until("the fight is decided", () => !IsFighting || IsOpen<ZombieRewardUIView>() || IsOpen<HeroVictoryUIView>() || TakeCard(), 900);
        GoHome();
        AssertTheCampaignGoesOn();
        Assert.Empty(Driver.Tips);
    }

    /// <summary>One blow may be worth more lives of the other side than 64 bits can count.</summary>
    [Theory, MemberData(nameof(Mismatches))]
    public void However_unequal_the_sides_are_the_stronger_one_wins(string name, bool isHero)
    {
        EnterGame();
        OpenGates();
        Begin(name);
        int before = Passed(name);
        // Repeated at each poll, because enemies who appear later have to be strengthened too.
        Until("the fight is decided", () =>
        {
            (isHero ? [Hero] : Enemies).ForEach(Empower);
            return !IsFighting || IsOpen<ZombieRewardUIView>() || IsOpen<HeroVictoryUIView>() || TakeCard();
        }, 900);
        GoHome();
        // The score fight counts as passed even if the enemies were the stronger side, for there
        // the hero's fall is the regular end.
        Assert.Equal(isHero || IsForScore(name), Passed(name) > before);
        AssertTheCampaignGoesOn();

        static void Empower(Combat unit)
        {
            BigInteger strength = BigInteger.Pow(10, 40);
            // 10^40 is far above 2^64, about 1.8 × 10^19. Without this check each poll would add
            // the bonus again and refill the health.
            if (unit.GetBigAttrValue(AttrId.Attack, true) >= strength) return;
            unit.attrComp.GetAttributeById(AttrId.Attack)!.AddBigBonusValue(strength);
            unit.attrComp.GetAttributeById(AttrId.Hp)!.AddBigBonusValue(strength);
            unit.ResetHealth();
        }
    }

    [Theory, MemberData(nameof(Names))]
    public void In_none_of_its_phases_a_tap_goes_through_a_picture(string name)
    {
        const int rate = 20;
        EnterGame();
        OpenGates();
        using var hidden = new HiddenTaps();
        SortedSet<string> found = [];
        int frames = 0;
        // Looks at frames 20, 40, 60 and so on. The set keeps each find once, however many frames
        // show it.
        Driver.AfterFrame += () => { if (++frames % rate == 0) found.UnionWith(hidden.Find()); };
        Begin(name);
        Play(1);
        Finish(name);
        Play(2);
        Assert.True(found.Count == 0, string.Join("\n", found));
    }

    /// <summary>Lets another player have the fight in peace; then ours is in the game.</summary>
    private BigInteger UndisturbedPrize(string name)
    {
        EnterGame();
        OpenGates();
        Begin(name);
        Finish(name);
        GoHome();
        BigInteger prize = Earned(name);
        // A prize of 0 would make the later comparison pass without proving anything.
        Assert.True(prize > 0);
        Driver.ChangePlayer(Sample.New);
        OpenGates();
        return prize;
    }

    /// <summary>
    /// Works on the present player, so it is called again after a change of player.
    /// </summary>
    private void OpenGates() =>
        OpenModule([ModuleId.League, ModuleId.DungeonTab, .. DungeonConfigTable.Ins.Rows.Select(row => row.Module)]);

    /// <param name="pause">Seconds before each tap. A link that dies takes along what follows at once.</param>
    private void Begin(string name, bool again = false, float pause = 0)
    {
        string way = name == League && again ? NextLeagueFight : Battles[name].Way;
        // The boss has no way to tap; he comes when the enemies before him are dead. His empty Way
        // would still split into one empty part.
        if (name == Boss) Until("the boss comes", () => IsFighting || KillAll(), seconds: 120);
        else foreach (string part in way.Split(' '))
        {
            Play(pause);
            Tap(part);
        }
        AwaitEnemies();
    }

    private void ReachLastLayer()
    {
        // Takes the first card of each offer but the last: with three offers two layers count as
        // won. The game learns of it by the restart and the question that follows.
        OnServer(player =>
        {
            Raids.RaidRun run = player.Get<Raids>().Run!;
            run.Taken = [.. run.Offers.SkipLast(1).Select(offer => offer[0])];
        });
        Restart();
        Tap("DialogTipsBoxUIView/确定");
        AwaitEnemies();
    }

    private static void TapIfPossible(string part)
    {
        if (Sight.CanTap(part)) Tap(part);
    }

    /// <summary>
    /// TakeCard comes first since a raid may ask for a card before its enemies appear.
    /// </summary>
    private static void AwaitEnemies() => Until("enemies appear", () => TakeCard() || IsFighting && Enemies.Count > 0);

    /// <summary>Does what a raid asks between its layers. Like <see cref="KillAll"/> it is false, to stand in a wait.</summary>
    private static bool TakeCard()
    {
        // What cannot be tapped yet is left alone, and the next poll tries again.
        const string card = "itemList[0]/btnSelect", confirm = "HeroEventUIView/btnEnter";
        if (IsOpen<HeroEventRewardUIView>()) Tap(Sees("btnGo") ? "btnGo" : "HeroEventRewardUIView/btnClose");
        else if (IsOpen<HeroEventUIView>() && Sight.CanTap(card))
        {
            Tap(card);
            if (Sight.CanTap(confirm)) Tap(confirm);
        }
        return false;
    }

    /// <summary>Wins what can be won at once; zombie and raid end with the hero's fall.</summary>
    private void Finish(string name, Func<bool>? isOver = null)
    {
        bool falls = name == Raid || IsForScore(name);
        if (falls)
        {
            // Needs a living enemy, for whom Begin has waited. The hero then falls by exactly the
            // health he has left.
            Enemies[0].TakeDamage(Hero, 1, false);
            Hero.TakeDamage(Enemies[0], Hero.GetHealth(), false);
        }
        // Without isOver, a raid or score fight passes at the first poll, and the others go on
        // killing until IsFighting is false. With it, only the given condition ends the wait.
        Until("the fight is over", () => (isOver?.Invoke() ?? (falls || !IsFighting)) || !falls && IsFighting && KillAll(), seconds: 90);
    }

    private static bool KillAll()
    {
        Enemies.ForEach(enemy => enemy.TakeDamage(Hero, enemy.GetHealth(), false));
        return false;
    }

    private void AssertAllIsWell(string name, BigInteger prize)
    {
        GoHome();
        AssertTheCampaignGoesOn();
        AssertBothEndsCountAlike();
        // Equality looks both ways: less means a lost reward, more means one paid twice.
        Assert.Equal(prize, Earned(name));
        // The next stage may be fading in.
        Until("no other window is open", () => Windows() is [nameof(MainQuestUIView), nameof(MainUIView)]);
    }

    private BigInteger Earned(string name) => Driver.Read(Battles[name].Earned);

    /// <summary>How far he has come in it.</summary>
    private int Passed(string name) => Driver.Read(player => name switch
    {
        Boss => player.Get<Campaign>() is { Failed: false } won ? won.Top : 0,
        League => player.Get<Kestrune.Server.League>().Season?.WonBattle ?? 0,
        _ => player.Get<Dungeons>().Of(Battles[name].DungeonId) is var best && IsForScore(name) ? best.BestLevel : best.PassedStage,
    });

    private BigInteger Tickets(string name) =>
        DungeonConfigTable.Ins.Find(Battles[name].DungeonId) is { } dungeon ? Driver.Read(player => player.Count(dungeon.TicketId)) : 0;

    private static KeyValuePair<string, Battle> Dungeon(DungeonConfig row, int place)
    {
        // The row's index is its place in the list on the screen, so index 2 gives
        // dungeonItems[2]. Both must keep the same order.
        string way = $"fight dungeonItems[{place}]/btnEnterGreen btnEnter";
        return row.TypeId == DungeonConfigTable.Hero ? new(Raid, new(way + " BtnEnter", row.TypeId, Runs))
            : new(row.DungeonName, new(way, row.TypeId, player => row.ShowIcon == ItemId.Diamond ? player.Count(row.ShowIcon) : Runs(player)));
    }

    /// <summary>What else the dungeons pay, the campaign pays, too.</summary>
    private static BigInteger Runs(Player player) => player.Progress(Goal.DungeonRuns);

    /// <summary>
    /// Way holds parts separated by spaces, one tap each. DungeonId is 0 for boss and league, and
    /// Earned is read from the server's player.
    /// </summary>
    private sealed record Battle(string Way, int DungeonId, Func<Player, BigInteger> Earned);

    /// <summary>What can still happen when a fight is decided.</summary>
    public enum Deed
    {
        /// <summary>Of somebody who has fallen by now.</summary>
        LastBlow,

        Retreat,

        /// <summary>Closed and opened again, before the retreat.</summary>
        OtherTab,
    }
}
