/*
 * Plays the necklace raid through the client's messages and compares the replies with what the
 * server holds for the player. Arrive, Begin and End are the steps of a run and need that order:
 * Arrive obtains the entry, Begin spends it on a team and returns the events offered for each
 * layer, and End reports one layer of the run that Begin opened. The replaced rows keep rewards
 * and team buffs small enough to work out by hand, while the last test reads the tables without
 * replacements.
 */
namespace Kestrune.Tests.Server;

public class RaidRulesTests : RuleTest
{
    private const int Dungeon = DungeonConfigTable.Hero, Kai = 100001, Tink = 100002;
    private const Game EnterRaid = Game.StageEnterNecklaceDungeon, RefreshLayer = Game.StageNecklaceDungeonEventRefresh;

    private static readonly int[] Seven = [.. Enumerable.Range(Kai, 7)];

    /// <summary>
    /// In the runs below one hero gets none of these buffs, two get the five powder, and seven get
    /// all three: 30 + 5, 10 + 2 and one grade more.
    /// </summary>
    protected override IEnumerable<IConfig> Rows =>
    [
        new HeroRaidConfig { TypeId = Dungeon + 1, NecklaceLevel = 2, ExtraReward = "90006_30,90008_10" },
        new HeroRaidBuffConfig { TypeId = 2, HasBuff = 1, Attr = ItemId.Powder, AttrBonus = 5 },
        new HeroRaidBuffConfig { TypeId = 5, HasBuff = 1, Attr = ItemId.PromotionPoint, AttrBonus = 2 },
        new HeroRaidBuffConfig { TypeId = 7, HasBuff = 1, Attr = Raid.QualityUp, AttrBonus = 1 },
    ];

    private async Task<TestClient> Arrive()
    {
        TestClient client = await Enter();
        // Kai is left out of the gifts because a new player has him already.
        Server.Act(client, player =>
        {
            player.Open(ModuleId.HeroRaid);
            foreach (int hero in Seven[1..]) player.Give(hero, 1);
        });
        await client.Ask<S2CEnterDungeon>(Game.StageEnterDungeon, new C2SEnterDungeon { DungeonId = Dungeon, StageId = Dungeon + 1 });
        return client;
    }

    private static C2SEnterNLDungeon Team(int level, params int[] heroes) =>
        new() { DungeonId = Dungeon, StageId = Dungeon + level, HeroTeam = { heroes } };

    private static async Task<List<List<int>>> Begin(TestClient client, params int[] heroes) =>
        [.. (await client.Ask<S2CEnterNLDungeon>(EnterRaid, Team(1, heroes))).DungeonEvents
            .Select(layer => layer.LayerEvents.ToList())];

    /// <summary>
    /// A layer that is lost or left is reported with event 0, since nothing was taken there.
    /// </summary>
    private static Task<S2CNLDungeonLayerFightEnd> End(TestClient client, int layer, int eventId, int state = Raid.Won) =>
        client.Ask<S2CNLDungeonLayerFightEnd>(Game.StageNecklaceDungeonFightEnd,
            new C2SNLDungeonLayerFightEnd { StageLayer = layer, LayerEventId = eventId, ForwardState = state });

    /// <summary>
    /// Refused in turn: an empty team, a team that Kai does not lead, a hero named twice, a hero
    /// not owned, and a level other than the one entered.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(1, Tink, Kai)]
    [InlineData(1, Kai, Tink, Tink)]
    [InlineData(1, Kai, 100015)]
    [InlineData(2, Kai)]
    public async Task A_team_that_is_not_his_is_refused_and_the_one_ticket_starts_one_run(int level, params int[] heroes)
    {
        await using var client = await Arrive();
        await client.Refused(EnterRaid, Team(level, heroes));
        // A refusal must leave the entry unspent, or this start would fail. The start after it
        // finds neither an entry nor a ticket.
        Assert.Equal(Raid.Layers, (await Begin(client, Kai)).Count);
        await client.Refused(EnterRaid, Team(1, Kai));
        Server.Act(client, player => Assert.Equal(0, player.Count(ItemId.RaidTicket)));
    }

    [Fact]
    public async Task Who_came_by_an_advert_and_turns_back_at_the_team_keeps_his_entry()
    {
        await using var client = await EnterOpen(ModuleId.HeroRaid);
        int advert = BarePlayer.Tables.Get<DungeonConfigTable>().Find(Dungeon)!.Advert;
        // With the tickets gone and one advert watched, that advert is the only way in.
        Server.Act(client, player =>
        {
            player.Pay(ItemId.RaidTicket, player.Count(ItemId.RaidTicket));
            player.Get<Adverts>().Of(advert).Watched = 1;
        });
        // The second entry names no advert and still succeeds, because the first was paid for and
        // no run has used it yet.
        foreach (int paidWith in (int[])[advert, 0])
        {
            Server.Clock.Now += TimeSpan.FromMinutes(1);
            var entry = new C2SEnterDungeon { DungeonId = Dungeon, StageId = Dungeon + 1, AdId = paidWith };
            Assert.True((await client.Ask<S2CEnterDungeon>(Game.StageEnterDungeon, entry)).Success);
        }
        await Begin(client, Kai);
        // One watched advert has paid for both entries and the run, and nothing is left to spend.
        Assert.Equal((0, false), (Count(client, ItemId.RaidTicket), Held(client, player => AdvertRules.CanSpend(player, advert))));
    }

    /// <summary>
    /// Items are paid by the share of layers won, with the team's bonus added first and fractions
    /// dropped. Fourteen of fifteen give 30 * 14 / 15 = 28 and 10 * 14 / 15 = 9; two heroes who
    /// leave at layer 4 have won three, so 35 * 3 / 15 = 7. With no layer won there are no items,
    /// but still a necklace of grade 1.
    /// </summary>
    [Theory]
    [InlineData(1, 15, Raid.Won, 3, "90006_30,90008_10", true)]
    [InlineData(7, 15, Raid.Won, 4, "90006_35,90008_12", true)]
    [InlineData(1, 15, Raid.Lost, 2, "90006_28,90008_9", false)]
    [InlineData(2, 4, Raid.Left, 1, "90006_7,90008_2", false)]
    [InlineData(1, 1, Raid.Lost, 1, "", false)]
    public async Task A_run_pays_once_for_what_was_won(int heroes, int last, int state, int grade, string items, bool passes)
    {
        await using var client = await Arrive();
        List<List<int>> offers = await Begin(client, Seven[..heroes]);
        List<S2CNLDungeonLayerFightEnd> results = [];
        for (int layer = 1; layer <= last; layer++)
        {
            (int taken, int how) = layer == last && state != Raid.Won ? (0, state) : (offers[layer - 1].Max(), Raid.Won);
            results.Add(await End(client, layer, taken, how));
            // A report sent twice, as after a lost reply, must get the same answer. The single
            // necklace and the single run counted below show that it is not paid again.
            Assert.Equal(results[^1], await End(client, layer, taken, how));
        }
        // The client takes the last layer for a victory.
        Assert.Equal(passes, results[^1].StageLayer == Raid.Layers);
        Assert.Equal((grade, 2, items), (results[^1].Quality, results[^1].Level, ItemText.Write(results[^1].RewardItems)));
        Server.Act(client, player =>
        {
            var necklace = Assert.Single(player.Get<Necklaces>().Owned);
            Assert.Equal((results[^1].NecklaceItemId, grade),
                (necklace.ItemId, player.Tables.Get<ItemConfigTable>().GetQuality(necklace.ItemId)));
            // The necklace carries the attributes won, in the order of the layers. A raise in
            // quality is left out, as it went into the grade, and 0 means that the layer gave no
            // attribute.
            Assert.Equal(results.Where(it => it.RewardAttrKey is not (0 or Raid.QualityUp))
                .Select(it => (it.RewardAttrKey, it.RewardAttrVal)),
                necklace.Extras.Select(extra => (extra.AttrId, extra.Value)));
            Assert.Equal(passes, player.Get<Dungeons>().Of(Dungeon).PassedStage == Dungeon + 1);
            Assert.Equal(1, player.Progress(Goal.DungeonRuns, Dungeon));
        });
    }

    [Fact]
    public async Task A_members_necklace_is_higher_the_best_grade_the_last_and_a_lower_level_lowers_neither_record()
    {
        await using var client = await Arrive();
        Server.Act(client, player =>
        {
            player.Profile.IsMember = true;
            // The player has already passed level 4, so winning level 1 here must not write a
            // smaller stage over either record.
            Dungeons.Progress raid = player.Get<Dungeons>().Of(Dungeon);
            raid.PassedStage = raid.EnteredStage = Dungeon + 4;
        });
        List<List<int>> offers = await Begin(client, Kai);
        // The run is put at the highest grade any necklace has, so the result shows that the last
        // layer cannot lift it beyond the table.
        int best = Held(client, player => player.Get<Raids>().Run!.Quality = player.Tables.Get<ItemConfigTable>().Rows
            .Where(item => item.ItemCategory == ItemConfigTable.Category_Necklace).Max(item => item.Grade));
        for (int layer = 1; layer < Raid.Layers; layer++) await End(client, layer, offers[layer - 1].Max());
        S2CNLDungeonLayerFightEnd result = await End(client, Raid.Layers, offers[^1].Max());
        // The row gives level 2, and membership adds three.
        Assert.Equal((2 + 3, best), (result.Level, result.Quality));
        Assert.Equal((Dungeon + 4, Dungeon + 4),
            Held(client, player => (player.Get<Dungeons>().Of(Dungeon).PassedStage, player.Get<Dungeons>().Of(Dungeon).EnteredStage)));
    }

    [Fact]
    public async Task A_report_that_does_not_fit_is_answered_and_changes_nothing()
    {
        await using var client = await Arrive();
        // In turn: layer 2 while layer 1 is due, an event that was not offered, leaving at a layer
        // not yet reached, and a state that does not fit. Each gets an empty reply, not a refusal.
        List<List<int>> offers = await Begin(client, Kai);
        (int, int, int)[] wrong = [(2, offers[1][0], Raid.Won), (1, 501, Raid.Won), (15, 0, Raid.Left), (1, 0, 4)];
        foreach ((int layer, int taken, int state) in wrong)
            Assert.Equal(new S2CNLDungeonLayerFightEnd(), await End(client, layer, taken, state));
        Assert.Equal(0, (await client.Ask<S2CReentranceNLDungeon>(Game.StageNecklaceDungeonReentrance,
            new C2SReentranceNLDungeon())).StageId);
        // The run still waits at layer 1, so the right report is accepted after all the wrong
        // ones.
        Assert.Equal(1, (await End(client, 1, offers[0][0])).StageLayer);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 2)]
    public async Task Refreshes_cost_an_advert_and_are_counted_for_the_offered_layer(bool isMember, int refreshes)
    {
        await using var client = await Arrive();
        await Begin(client, Kai);
        var request = new C2SRefreshNLDungeonLayerEvent { StageLayer = 1 };
        // No advert has been watched yet, so there is nothing to pay with.
        await client.Refused(RefreshLayer, request);
        // Five adverts are more than either case can use, so the refusals that follow come from
        // the layer or the limit and not from a lack of adverts.
        Server.Act(client, player => (player.Profile.IsMember, player.Get<Adverts>().Of(Raid.RefreshAdId).Watched) = (isMember, 5));
        await client.Refused(RefreshLayer, new C2SRefreshNLDungeonLayerEvent { StageLayer = 2 });
        for (int i = 0; i < refreshes; i++) await client.Ask<S2CRefreshNLDungeonLayerEvent>(RefreshLayer, request);
        Assert.Equal((int)Tip.UsedUp, await client.Refused(RefreshLayer, request));

        await client.DisposeAsync();
        // The count belongs to the run and not to the connection: a new login neither forgets it
        // nor grants another refresh.
        await using var next = await Enter();
        Assert.Equal(refreshes, (await next.Ask<S2CReentranceNLDungeon>(Game.StageNecklaceDungeonReentrance,
            new C2SReentranceNLDungeon())).UsedRefreshes);
        Assert.Equal((int)Tip.UsedUp, await next.Refused(RefreshLayer, request));
    }

    [Fact]
    public void All_refreshes_of_a_members_day_fit_into_its_adverts()
    {
        ConfigTables tables = TestServer.TablesWith([]);
        int Adverts(int id) => tables.Get<AdvertisementConfigTable>().Find(id)!.DailyLimit;
        DungeonConfig raid = tables.Get<DungeonConfigTable>().Find(Dungeon)!;
        int runs = raid.TicketMax + Adverts(raid.Advert);
        // The most runs a day are the full tickets plus the entries by advert; each has all its
        // layers, and each layer a member's refreshes. The lower bound of 1 keeps a zero in the
        // tables from passing as a fit.
        Assert.InRange(runs * Raid.Layers * Raid.RefreshesALayer(isMember: true), 1, Adverts(Raid.RefreshAdId));
    }
}
