/*
 * Plays the hero raid, in which a card is chosen before each layer and the run ends in a necklace.
 * OpenWindow and SetOut lead from the tab into a run. Then Take picks a card, Win or a test's own
 * kills end the fight, AwaitNextLayer waits for what follows, and TakeResult confirms the end and
 * returns to the campaign. The server keeps the run, so several tests restart in the middle and
 * answer the question whether to go on. State sums up the hero and party as text, to prove that a
 * run leaves them unchanged.
 */
using System.Numerics;
using Kestrune.Network;

namespace Kestrune.Tests.Client;

/// <summary>The hero raid as a player meets it, from the tab to the necklace.</summary>
public class RaidTests : GameTest
{
    private const int Dungeon = DungeonConfigTable.Hero, Kai = 100001, Tink = 100002, Lira = 100003;

    private static HeroStageGameMode Mode => HeroStageGameMode.Current!;
    /// <summary>
    /// The heroes who follow the leader at this moment, in their order; those not on the field are
    /// left out.
    /// </summary>
    private static int[] Escort => [.. GameRules.VirtualHeros.Where(hero => hero.IsActive).Select(hero => hero.configId)];

    /// <summary>A new player, who wins nothing before the test says so.</summary>
    private void OpenWindow(params int[] heroes)
    {
        EnterGame();
        OpenModule(ModuleId.DungeonTab, ModuleId.HeroRaid);
        // Given before the tab is opened. The leader Kai needs no gift, as a new player already
        // has him.
        foreach (int hero in heroes) Give(hero, 1);
        Tap("副本");
        Tap("dungeonItems[4]/btnEnterGreen");
    }

    private static void SetOut()
    {
        // The names differ only in case: the first button opens the choice of the team, the second
        // starts the run with it.
        Tap("btnEnter");
        Tap("BtnEnter");
    }

    /// <summary>Takes the last card that suits, or the first.</summary>
    private static void Take(Predicate<HeroRaidEventConfig>? suits = null)
    {
        // FindLastIndex gives -1 if no card suits or no wish was passed, and Max turns that into
        // the first card.
        int card = Math.Max(0, Mode.Offered.FindLastIndex(card => suits?.Invoke(card.Row) == true));
        // Read before the taps, since the offer may be replaced once the card is taken.
        bool isForHero = Mode.Offered[card].Row.EventType == Raid.ForHero;
        Tap($"itemList[{card}]/btnSelect");
        Tap("HeroEventUIView/btnEnter");
        // Only a card for the hero shows its gains, and that window holds the fight back until it
        // is closed.
        if (!isForHero) return;
        Until("the gains show", IsOpen<HeroEventRewardUIView>);
        Tap("btnGo");
    }

    private static void AwaitEnemies() => Until("enemies appear", () => Mode.CurPhase == HeroStagePhase.Battle && Enemies.Count > 0);

    private static void Win()
    {
        AwaitEnemies();
        Enemies.ForEach(Kill);
    }

    private static void AwaitNextLayer()
    {
        // A layer ends in one of three ways: the next cards wait for a choice, a reward is shown,
        // or the whole run has its result.
        Until("the layer is over", () => Mode.Chosen == null || IsOpen<HeroEventRewardUIView>() || IsOpen<HeroVictoryUIView>(), 15);
        Play(0.1f);
        if (IsOpen<HeroEventRewardUIView>()) Tap("HeroEventRewardUIView/btnClose");
    }

    /// <summary>
    /// The attributes come last and are joined by commas, so that Strength can split them off at
    /// the last space.
    /// </summary>
    private static string State() => string.Join(' ', Hero.configId, Hero.IsAlive(), GameRules.player!.Fight, Escort.Length,
        GameRules.Partners[0].IsActive, MainStageMgr.Ins.BattleSpeed,
        string.Join(',', Enumerable.Range(1, AttrId.End - 1).Select(GameRules.GetPlayerAttrForDisplay)));

    /// <returns>Whether items were shown beside the necklace.</returns>
    private static bool TakeResult()
    {
        Tap("btnConfirm");
        bool hasItems = IsOpen<HeroWinRewardUIView>();
        // Closed only if it came, because a run may end with a necklace and no items.
        if (hasItems) Tap("HeroWinRewardUIView/btnClose");
        Until("the campaign goes on", () => GameRules.GameMode is MainGameMode { Phase: StagePhase.RoundGoing });
        Assert.True(IsOpen<DungeonUIView>() && !IsOpen<HeroEventUIView>());
        return hasItems;
    }

    [Fact]
    public void Fifteen_layers_of_growing_enemies_make_a_necklace_and_leave_the_hero_as_he_was()
    {
        OpenWindow(Tink);
        GameRules.EquipPartner(0, 40001);
        GameRules.ActiveAllPartner(true);
        // Equipped, activated and counted before the state is noted, so that the partner's share
        // of the strength must return as well.
        GameRules.CalculateFight(false);
        string before = State();
        SetOut();
        // No card is chosen yet, so the button must refuse.
        Tap("HeroEventUIView/btnEnter");
        Assert.Equal("请选择副本事件", Sight.Tip);

        HeroRaidConfig level = HeroRaidConfigTable.Ins.Find(Dungeon + 1)!;
        (BigInteger Hp, BigInteger Attack) common = (BigInteger.Parse(level.NormalHp), BigInteger.Parse(level.NormalAtk));
        (BigInteger Hp, BigInteger Attack) boss = (BigInteger.Parse(level.BossHp), BigInteger.Parse(level.BossAtk));
        int bosses = 0;
        for (int layer = 1; layer <= Raid.Layers; layer++)
        {
            Assert.Equal($"第{layer}层", TextOf("layerText"));
            // Layer 3 takes a card for the necklace, the others one that raises its quality or
            // belongs to group 1, if offered.
            Take(row => layer == 3 ? row.EventType == Raid.ForNecklace : row.AttrReward == Raid.QualityUp || row.GroupId == 1);
            AwaitEnemies();
            // Grows once per layer, the first included: in layer 3 the base has been multiplied
            // three times. Each step starts from the last result, so rounding adds up the same
            // way.
            common = (common.Hp.Times(level.NormalHpFactor), common.Attack.Times(level.NormalAtkFactor));
            boss = (boss.Hp.Times(level.BossHpFactor), boss.Attack.Times(level.BossAtkFactor));
            Assert.All(Enemies, enemy =>
            {
                bool isBoss = HeroRaidMonsterConfigTable.Ins.Find(enemy.configId)!.EnemyType != 1;
                // Counted so that the end can prove that bosses were met and their figures
                // compared.
                bosses += isBoss ? 1 : 0;
                Assert.Equal((isBoss ? boss : common, isBoss),
                    ((enemy.GetBigAttrValue(AttrId.Hp, true), enemy.GetBigAttrValue(AttrId.Attack, true)), enemy.IsBoss));
            });
            // The campaign's partner must stay out of the raid.
            Assert.False(GameRules.Partners[0].IsActive);
            Enemies.ForEach(Kill);
            AwaitNextLayer();
        }
        Assert.True(bosses > 0 && Sees("victory") && Sees("attrItem"));
        (int necklace, int extras) = Driver.Read(player =>
        {
            // A whole run makes exactly one necklace.
            var won = Assert.Single(player.Get<Kestrune.Server.Necklaces>().Owned);
            return (won.ItemId, won.Extras.Count);
        });
        Assert.Equal((ItemConfigTable.Ins.Find(necklace)!.Name, extras), (TextOf("itemName"), Sight.All("attrItem").Count()));
        // The cards taken on the way have raised the quality two steps above the first row's.
        Assert.Equal(HeroRaidStageConfigTable.Ins.Rows[0].LevelType + 2, Mode.NecklaceQuality);
        Assert.True(TakeResult());
        // The temporary gains are gone, while the cleared level moves the choice on to 2.
        Assert.Equal((before, "2"), (State(), TextOf("levelLight")));
    }

    [Fact]
    public void A_card_for_the_hero_strengthens_him_by_what_it_says()
    {
        OpenWindow();
        SetOut();
        HeroRaidEventConfig row = HeroRaidEventConfigTable.Ins.Rows.First(
            row => row is { EventType: Raid.ForHero, AttrReward: AttrId.AtkPercent });
        // Deals one known card in place of the random offer, so the test does not depend on luck.
        Receive(Game.StageNecklaceDungeonEventRefresh, new S2CRefreshNLDungeonLayerEvent
        {
            LayerNewEvent = new NLDungeonEvent { StageLayer = 1, LayerEvents = { row.TypeId } },
        });
        Play(0.5f);
        Assert.Equal((true, false), (Sees("itemList[0]/strongText"), Sees("itemList[0]/rewardText")));
        // The value counts hundredths of a percent: 1500 would read 15%.
        Assert.EndsWith($"{row.AttrRewardValue / 100}%", TextOf("itemList[0]/attrText"));
        // The gain is a share of the value read with false but is added to the one read with true.
        // Both are read before the card takes effect.
        BigInteger gain = Hero.GetBigAttrValue(AttrId.Attack, false).Times(row.AttrRewardValue);
        BigInteger expected = Hero.GetBigAttrValue(AttrId.Attack, true) + gain;

        Tap("itemList[0]/btnSelect");
        Tap("HeroEventUIView/btnEnter");
        Until("the gains show", IsOpen<HeroEventRewardUIView>);
        Assert.EndsWith($"{row.AttrRewardValue / 100}%", TextOf("strongAttrList/attrItem"));
        Assert.False(Sees("itemAttrList/attrItem"));
        Tap("btnGo");
        AwaitEnemies();
        Assert.Equal(expected, Hero.GetBigAttrValue(AttrId.Attack, true));
    }

    [Fact]
    public void Who_only_looks_or_thinks_of_leaving_goes_on_where_he_was()
    {
        OpenWindow();
        SetOut();
        Tap("btnReward");
        Tap("HeroEventRewardUIView/btnClose");
        Tap("btnExit");
        Tap("取消");
        Assert.Equal("第1层", TextOf("layerText"));
        Take();
        AwaitEnemies();
        float speed = MainStageMgr.Ins.BattleSpeed;
        Tap("btnEscape_Jijie");
        // The question stops the battle by setting its speed to 0.
        Assert.Equal(0, MainStageMgr.Ins.BattleSpeed);
        Tap("取消");
        // The speed from before the question must return, whatever it was.
        Assert.Equal(speed, MainStageMgr.Ins.BattleSpeed);
    }

    [Fact]
    public void The_team_takes_turns_until_its_last_hero_falls()
    {
        // Nine gifts and Kai make ten heroes, one more than a team can hold.
        OpenWindow(Tink, Lira, 100004, 100005, 100006, 100007, 100008, 100009, 100010);
        string before = State();
        Tap("btnEnter");
        // The leader stays, a tenth finds no place, and who comes back stands last.
        foreach (int entry in new[] { 0, 9, 13, 1, 1 }) Tap($"heroItem[{entry}]/btnSelect");
        Assert.Equal(Raid.MostHeroes, Sight.All("greenBg").Count());
        Tap("BtnEnter");
        // Tink was tapped out and in again, so he has moved from second place to last.
        int[] team = [Kai, 100004, Lira, 100006, 100007, 100005, 100008, 100009, Tink];
        Take();
        AwaitEnemies();
        for (int place = 0; place < team.Length; place++)
        {
            // Each hero takes over with full health, whatever the last one suffered.
            Assert.Equal((team[place], 1f), (Hero.configId, Hero.GetHealthPercent()));
            // At most five follow at a time: the leader has places 2 to 6 behind him, the last
            // hero nobody.
            Assert.Equal(team.Skip(place + 1).Take(5), Escort);
            if (place > 0) Assert.StartsWith(HeroListConfigTable.Ins.Find(team[place])!.HeroName, TextOf("relayName"));
            Kill(Hero);
        }
        // Killing the enemies after the last hero fell must not turn the defeat into a win.
        Enemies.ForEach(Kill);
        Assert.False(Sees("heroIconPrefab"));
        Until("the result shows", () => Sees("HeroVictoryUIView/fail"));
        TakeResult();
        Assert.Equal((before, "1"), (State(), TextOf("levelLight")));
    }

    [Fact]
    public void A_swordsman_who_takes_over_from_a_thrower_gets_at_the_enemies()
    {
        OpenWindow(Tink);
        SetOut();
        Take();
        AwaitEnemies();
        // Keeps the thrower alive until the test kills him.
        Hero.attrComp.GetAttributeById(AttrId.Hp)!.AddBigBonusValue(BigInteger.Pow(10, 30));
        // The blow that was to kill the first of them falls with him.
        Enemies.ForEach(enemy => enemy.SetHealth(1));
        // Waits for a blow in flight that would kill its target, which is then marked as doomed.
        Until("one is doomed", () => Enemies.Exists(enemy => enemy.ForeDead));
        Kill(Hero);
        // Hero is the successor by now, so he needs his own bonus; one hit is then enough.
        Hero.attrComp.GetAttributeById(AttrId.Attack)!.AddBigBonusValue(BigInteger.Pow(10, 30));
        // The mark must go with the lost blow; an enemy still held for dead would not be attacked
        // and the battle would never end.
        Until("he has won", () => Mode.CurPhase == HeroStagePhase.BattleWin, 30);
    }

    [Fact]
    public void The_campaign_goes_on_under_a_result_that_nobody_confirms()
    {
        OpenWindow();
        SetOut();
        Take();
        AwaitEnemies();
        Kill(Hero);
        Until("the result shows", IsOpen<HeroVictoryUIView>, 15);
        Play(50);
        // After 50 seconds the raid still stands; within 15 more the campaign takes over by
        // itself.
        Assert.Same(Mode, GameRules.GameMode);
        Until("the party fights on", () => GameRules.GameMode is MainGameMode { Phase: StagePhase.RoundGoing }, 15);
        // The result stays open above the running campaign and can still be confirmed.
        Assert.True(IsOpen<HeroVictoryUIView>());
        TakeResult();
    }

    [Theory]
    [InlineData("确定")]
    [InlineData("取消")]
    public void A_run_that_was_interrupted_goes_on_or_is_settled(string answer)
    {
        OpenWindow(Tink);
        SetOut();
        Take();
        Win();
        AwaitNextLayer();
        string strengthened = Strength();
        // Changed on the server alone, so the letter shown after the restart proves where the
        // quality came from.
        OnServer(player => player.Get<Kestrune.Server.Raids>().Run!.Quality = 3);
        Restart();
        Tap(answer);
        if (answer == "确定")
        {
            Assert.Equal(GradeConfigTable.Ins.GetLetterImagePath(3), Sight.Find("rewardQA/letter").GetComponent<Image>()!.Picture);
            // The layer and the gains of the first card both survive the restart.
            Assert.Equal(("第2层", strengthened), (TextOf("layerText"), Strength()));
            Take();
            AwaitEnemies();
            Assert.Equal([Tink], Escort);
            Tap("btnEscape_Jijie");
            Tap("确定");
            TakeResult();
        }
        else
        {
            // Leaves time for a reward window, which must not appear when the run is only settled.
            Play(1);
            Assert.False(IsOpen<ShopRewardUIView>());
        }
        Restart();
        // Either answer closes the run, so the next login must not ask again.
        Assert.False(Sight.IsShown(nameof(DialogTipsBoxUIView)));
        // Continued and given up or settled at once, the run yields one necklace and not two.
        OnServer(player => Assert.Single(player.Get<Kestrune.Server.Necklaces>().Owned));

        static string Strength() => State().Split(' ')[^1];
    }

    [Fact]
    public void A_resumed_run_is_led_by_its_own_leader_whoever_is_in_use_by_now()
    {
        OpenWindow(Tink);
        SetOut();
        // The run began under Kai; only the hero in use outside it is changed.
        OnServer(player => player.Get<Kestrune.Server.Heroes>().InUse = Tink);
        Restart();
        Tap("确定");
        Take();
        AwaitEnemies();
        Kill(Hero);
        // Tink can take over only if Kai led the run, although Tink is the hero in use.
        Assert.Equal((Tink, true), (Hero.configId, Hero.IsAlive()));
    }

    [Fact]
    public void An_advert_deals_new_cards_once_a_layer()
    {
        OpenWindow();
        SetOut();
        DealAnew();
        // The used refresh must be remembered across a login, or a restart would give another.
        Restart();
        Tap("确定");
        Assert.Equal("本层剩余0次", TextOf("refreshCount"));
        Tap("btnRefresh");
        Assert.Equal("该层广告刷新次数已用完", Sight.Tip);
        Take();
        Win();
        AwaitNextLayer();
        // The count belongs to the layer, so the next one starts with a refresh again.
        Assert.Equal("本层剩余1次", TextOf("refreshCount"));
        DealAnew();

        static void DealAnew()
        {
            // Keeps the old rows, since the offer itself is replaced.
            List<HeroRaidEventConfig> before = Mode.Offered.ConvertAll(card => card.Row);
            Tap("btnRefresh");
            WatchAdvert();
            // No card of the last offer may come again.
            Until("the cards are new", () => !Mode.Offered.Exists(card => before.Contains(card.Row)));
        }
    }

    [Fact]
    public void Closing_the_team_costs_nothing_and_leaving_before_the_first_offer_ends_the_run()
    {
        OpenWindow();
        Tap("btnEnter");
        Tap("HeroSelectEnterUIView/BtnClose");
        Assert.Equal("1/1", TextOf("DungeonUIView/countText"));
        Tap("btnEnter");
        // Closes the view without its button, so that the raid can be driven directly.
        UIRoot.CloseSingleUI<HeroSelectEnterUIView>(true);
        Mode.SetOut([Kai]);
        // Follows at once, before the first cards can arrive; the run must still end properly.
        Mode.EscapeBattle();
        TakeResult();
        // Setting out costs the ticket even if nothing was fought.
        Assert.Equal(0, DungeonMgr.Ins.GetDetail(Dungeon).RemainKeys);
    }

    /// <summary>A member who has cleared the first level.</summary>
    private void OpenSweep(int tickets)
    {
        OpenWindow();
        OnServer(player =>
        {
            player.Profile.IsMember = true;
            player.Get<Kestrune.Server.Membership>().RewardDay = player.Clock.Today;
            // Takes whatever tickets he has, so that the next line sets the exact number.
            player.Pay(ItemId.RaidTicket, player.Count(ItemId.RaidTicket));
            player.Give(ItemId.RaidTicket, tickets);
            player.Give(ItemId.AdvertFreeCard, 1);
            player.Get<Kestrune.Server.Dungeons>().Of(Dungeon).PassedStage = Dungeon + 1;
        });
        // The login loads the changed records, so nothing has to be resent.
        Restart();
        Open<DungeonUIView>(Dungeon);
        // With level 1 cleared the window offers level 2, and the promised necklace level counts
        // the membership.
        HeroRaidConfig level = HeroRaidConfigTable.Ins.Find(Dungeon + 2)!;
        Assert.Equal(("2", $"{Raid.NecklaceLevel(level, isMember: true)}级"), (TextOf("levelLight"), TextOf("rewardCount")));
    }

    [Fact]
    public void After_a_sweep_the_next_level_is_fought_for()
    {
        OpenSweep(tickets: 2);
        Tap("btnSaodan");
        Tap("btnSweep");
        Tap("BtnEnter");
        Assert.Equal("本层剩余2次", TextOf("refreshCount"));
        Take();
        // No enemies are awaited, because a swept layer is over once its card is taken.
        AwaitNextLayer();
        Assert.Equal("第2层", TextOf("layerText"));
        Tap("btnExit");
        Tap("确定");
        TakeResult();
        SetOut();
        Take();
        AwaitEnemies();
        // The sweep must not carry over: level 2 is fought for, and the two runs have used both
        // tickets.
        Assert.Equal((2, 0), (Mode.Level, DungeonMgr.Ins.GetDetail(Dungeon).RemainKeys));
    }

    [Fact]
    public void A_sweep_repeats_the_cleared_level_without_fights_and_does_not_outlast_the_login()
    {
        OpenSweep(tickets: 0);
        Tap("btnSaodan");
        Tap("btnSweep");
        Tap("BtnEnter");
        // The sweep repeats level 1, and without tickets it has used up the last advert.
        Assert.Equal((1, 0), (Mode.Level, DungeonMgr.Ins.GetTicketAdsLeft(Dungeon)));
        for (int layer = 1; layer <= 3; layer++)
        {
            Take();
            AwaitNextLayer();
        }
        Restart();
        Tap("确定");
        // The three swept layers count, so the run goes on at the fourth.
        Assert.Equal("第4层", TextOf("layerText"));
        Take();
        // After the login the same run has to be fought, as enemies appear again.
        AwaitEnemies();
    }
}
