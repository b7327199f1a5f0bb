/*
 * Builds, for each named form, one request that the server's rules should accept, and first alters
 * the player so that it holds. Prepare is the way in: it looks the form up in All, runs it on the
 * live player inside Act and pairs the finished request with its game code. A form may change the
 * player's state directly through Own and his parts, or play earlier requests through Send, which
 * answers them on the same player. The last request is only returned, so the caller still has to
 * send it.
 */
using System.Numerics;
using Google.Protobuf;

namespace Kestrune.Tests.Server;

/// <summary>
/// The requests that no guess finds. Each brings a player to where it is valid, with the means for exactly one: whatever a
/// second one changes is paid twice.
/// </summary>
internal sealed class ValidForms(Player player, Rulebook rules)
{
    /// <summary>
    /// Short names for the ids that Enter takes; the raid goes by the id that the dungeon table
    /// calls Hero.
    /// </summary>
    private const int RaidId = DungeonConfigTable.Hero, Zombie = DungeonConfigTable.Zombie, Boss = DungeonConfigTable.Boss;

    /// <summary>
    /// Nothing runs while the dictionary is built. Each entry takes the ValidForms it shall work
    /// on, so one static table serves any player, and its keys are the names that Prepare accepts.
    /// </summary>
    public static readonly Dictionary<string, Func<ValidForms, IMessage>> All = new()
    {
        ["advert with items"] = it => it.Advert(AdvertId.Pickaxes),
        ["advert to spend"] = it => it.Advert(AdvertId.Wheel),
        ["attribute"] = it => it.Attribute(),
        ["gift code"] = _ => new C2SRedeemCode { Code = BarePlayer.Tables.Get<RedeemCodeConfigTable>().Rows[0].Code },
        ["flying chest"] = it => it.FlyingChest(),
        ["faster fight"] = it => new C2SFightSpeedUp { AdId = it.Watch(AdvertId.FasterFight) },
        ["faster stars"] = it => it.FasterStars(),
        ["traits"] = it => it.TraitRoll(),
        ["promotion"] = it => it.Promotion(),
        ["research"] = it => it.Research(),
        ["hero on a star"] = it => it.StarHand(),
        ["idle reward"] = it => it.Gathered(),
        ["pass reward"] = it => it.PassReward(),
        ["kills"] = it => it.Kills(),
        ["blow in the pit"] = it => it.PitBlow(),
        ["stage won"] = it => new C2SPassStage { StageId = it.NextStage(), Round = MainStageConfigTable.BossRound },
        ["free pack"] = it => it.FreePack(),
        ["first payment"] = it => it.FirstPayment(),
        ["daily league goods"] = it => it.LeagueGoods(Shops.LeagueDaily, Tables.Get<RankingMatchShopItemConfigTable>().Find),
        ["season's league goods"] = it => it.LeagueGoods(Shops.LeagueSeason, Tables.Get<RankingMatchSeasonShopConfigTable>().Find),
        ["new league goods"] = it => it.NewLeagueGoods(),
        ["league by ticket"] = it => it.LeagueEntry(LeagueCost.Ticket),
        ["league by diamonds"] = it => it.LeagueEntry(LeagueCost.Diamonds),
        ["league by advert"] = it => it.LeagueEntry(LeagueCost.Advert),
        ["league won"] = it => it.LeagueVictory(),
        ["league chest"] = it => it.LeagueChest(),
        ["dungeon won"] = it => it.DungeonVictory(),
        ["zombie fought"] = it => it.ZombieScore(),
        ["raid team"] = it => it.RaidTeam(),
        ["raid refresh"] = it => it.RaidRefresh(),
        ["first raid layer"] = it => it.RaidVictory(layer: 1),
        ["last raid layer"] = it => it.RaidVictory(Raid.Layers),
    };

    private static ConfigTables Tables => BarePlayer.Tables;

    /// <summary>
    /// An unknown form name throws at the lookup. The code is worked out after the form has run,
    /// from the type of the message it returned.
    /// </summary>
    public static (Game Code, IMessage Request) Prepare(string form, BarePlayer who)
    {
        // Filled in by the callback below, so Act must have run it before it returns; CodeOf reads
        // the request straight afterwards.
        IMessage request = null!;
        who.Act(player => request = All[form](new ValidForms(player, who.Rules)));
        return (CodeOf(request, who.Rules), request);
    }

    /// <summary>
    /// Goes by the message's descriptor rather than by a name. Single throws if no rule takes this
    /// message type or if two do, so a type sent under two codes could not be used here.
    /// </summary>
    private static Game CodeOf(IMessage request, Rulebook rules) =>
        rules.Requests.Single(rule => rule.Value.Message == request.Descriptor).Key;

    /// <summary>
    /// Plays an earlier step of a form. The message goes through bytes and Decode, so the rule gets
    /// it as it would from a client, but no connection is involved and what Answer may return is
    /// not used.
    /// </summary>
    private void Send(IMessage request) => rules.Requests[CodeOf(request, rules)].Decode(request.ToByteArray()).Answer(player);

    /// <summary>
    /// Sets a count instead of adding to it: whoever holds 7 and needs 5 pays all 7 and is given 5.
    /// A plain Give would leave 12, enough to pay a second time.
    /// </summary>
    private void Own(int itemId, BigInteger count)
    {
        player.Pay(itemId, player.Count(itemId));
        player.Give(itemId, count);
    }

    // ---- Adverts

    private C2SAdvertisementWatched Advert(int id)
    {
        // Free adverts are switched off and the old record of this one is dropped, so earlier
        // watches and their waiting time do not count.
        player.Get<Adverts>().Free = false;
        player.Get<Adverts>().ById.Remove(id);
        // The order has to come before the watch, which is refused when nothing was ordered. The
        // watch itself is only returned; Watch is what sends it.
        Send(new C2SCreateDOrder { OrderType = ChargeConfigTable.AdvertOrder });
        return new() { TypeId = id };
    }

    /// <summary>
    /// Leaves one watch that is not yet spent and hands the id back, so that the call can stand
    /// right where a request names its advert.
    /// </summary>
    private int Watch(int id)
    {
        Send(Advert(id));
        return id;
    }

    private C2SCatchFlyingChest FlyingChest()
    {
        // The chest's own row says which advert opens it, so the watch and the chest in the
        // request belong together.
        FlyingChestConfig chest = Tables.Get<FlyingChestConfigTable>().Rows[0];
        return new() { FlyingChestId = chest.TypeId, AdId = Watch(chest.advertisement), CurrentTopStage = player.Get<Campaign>().Top };
    }

    private C2SStarProduceAccelerate FasterStars()
    {
        // The request has no field to fill: that the advert was watched is known only from the
        // player's state.
        Watch(AdvertId.StarMineSpeedUp);
        return new();
    }

    // ---- Growth and the campaign

    private C2SAttrLevelUp Attribute()
    {
        const string key = "attack";
        // Without an entry the attribute starts over, so the step to pay for is step 1, whatever
        // the player had reached before.
        player.Get<AttributeLevels>().Levels.Remove(key);
        // The table gives the cost as text, which is why it is parsed into a BigInteger. A key
        // without a first step would throw here.
        var (_, cost, _) = Tables.Get<AttributeLevelConfigTable>().GetStep(key, 1)!.Value;
        Own(ItemId.Coin, BigInteger.Parse(cost));
        return new() { AttrKey = key };
    }

    private C2SRefreshTraits TraitRoll()
    {
        // The price is asked for with 1, and one of the five holes below is marked with 1. Change
        // both together, or he holds the wrong amount.
        Own(Tables.Constants.GetTraitResId(), Tables.Constants.GetTraitCost(1));
        return new() { LockHoles = { 1, 0, 0, 0, 0 } };
    }

    private C2SPromotTalentUp Promotion()
    {
        TalentKind kind = TalentKind.Of(Tables, isCommon: false);
        int root = kind.Tree.LeafNodeIds[0];
        // The first leaf of the tree is put back to level 0, which is the level whose cost he is
        // then given.
        player.Get<Talents>().Promotion.Remove(root);
        Own(kind.Currency, kind.Tree.GetLevelCost(root, 0));
        return new() { TalentNodeId = root };
    }

    private C2SResearchEntryUp Research()
    {
        // No research may be running and no level may be left over, for the cost below is that of
        // the step from level 0.
        var lab = player.Get<Laboratory>();
        (lab.RunningNode, lab.Levels) = (0, []);
        // A node without fathers depends on no other research, so it can be begun with an empty
        // laboratory.
        ResearchRescConfig root = Tables.Get<ResearchRescConfigTable>().Rows.First(node => !node.Fathers().Any());
        Own(ItemId.Ore, Tables.Get<ResearchConfigTable>().GetNextLevel(root, 0)!.Ore());
        return new() { ResearchNodeId = root.TypeId };
    }

    private C2SStarSettleHero StarHand()
    {
        int star = Tables.Get<StarListConfigTable>().Rows[0].TypeId;
        // Replaces the whole set of stars by a single one at level 1, so no hero is at work on any
        // other.
        player.Get<StarMine>().Stars = new() { [star] = new() { Level = 1 } };
        return new() { ConfigId = star, HeroId = player.Get<Heroes>().InUse };
    }

    private C2SRewardIdleChest Gathered()
    {
        // Starts the gathering 3600 seconds, one hour, ago. Without that no time would have passed
        // to be rewarded.
        player.Get<IdleReward>().Start = player.Clock.Now - 3600;
        // The amounts are asked for first, and the reward is then taken from the state which that
        // request leaves.
        Send(new C2SIdleRewardInfo { RequestType = IdleRequest.Amounts });
        return new() { IdleChestType = IdleRequest.Gathered };
    }

    private C2SRewardBattlepass PassReward()
    {
        var pass = player.Get<BattlePass>();
        // The old season is cleared before a new one begins, and the experience is set last, so
        // that beginning the season cannot undo it. The last level's experience puts every level
        // within reach.
        pass.Season = 0;
        pass.BeginSeason(player.Clock.Today + 1);
        pass.Exp = Tables.Get<BattlePassLevelConfigTable>().Rows[^1].LevelExp;
        // The reward is the first row that belongs to the first theme, found by the activity type
        // that both tables share.
        int theme = Tables.Get<BattlePassThemeConfigTable>().Rows[0].ActivityType;
        return new() { RewardId = Tables.Get<BattlePassRewardsConfigTable>().Rows.First(row => row.ActivityType == theme).TypeId };
    }

    /// <summary>
    /// The stage after the highest one won, kept within the table. A new player with Top 0 gets at
    /// least FirstStage, and one who has won the last stage gets that stage again rather than one
    /// that does not exist.
    /// </summary>
    private int NextStage() =>
        Math.Clamp(player.Get<Campaign>().Top + 1, Campaign.FirstStage, Tables.Get<MainStageConfigTable>().Rows[^1].StageId);

    /// <summary>
    /// Reports the enemies of all the stage's waves at once, though the round named is the boss's.
    /// NextStage gives the same answer for each row, as nothing here moves the campaign on.
    /// </summary>
    private C2SDefeatEnemy Kills() => new()
    {
        StageId = NextStage(),
        Round = MainStageConfigTable.BossRound,
        Enemys = { Tables.Get<MainStageConfigTable>().Rows.Where(wave => wave.StageId == NextStage()).SelectMany(wave => wave.EnemyList) },
    };

    /// <summary>On the first lit block that still stands.</summary>
    private C2SExcavateBlock PitBlow()
    {
        // The map is asked for before the pit is read, since the blocks are picked from the state
        // that this request leaves.
        Send(new C2SMiningMap());
        Own(ItemId.Pickaxe, 1);
        var pit = player.Get<Pit>();
        // Ordering by index makes the choice the same on each run. Places without a cell and those
        // already open are passed over; if none is left, First throws.
        int block = PitGrid.Light(pit.Depth, pit.TypeAt).Keys.Order().First(index => pit.CellAt(index) is { } cell && !PitGrid.IsOpen(cell.Type));
        return new() { UsedItem = ItemId.Pickaxe, BlockPositions = { new BlockPosition { BlockIndex = block } } };
    }

    // ---- Shops

    private C2SShopBuy FreePack()
    {
        // Forgets earlier purchases, so that no limit on a pack has been reached.
        player.Get<Purchases>().Counts.Clear();
        // Takes the first pack whose charge row has a price of 0. A pack without such a row gives
        // null, which is not equal to 0, and is passed over.
        return (from shop in Shops.OfPacks
                from pack in ShopPack.In(Tables, shop)
                where Tables.Get<ChargeConfigTable>().Find(pack.TypeId)?.Money == 0
                select new C2SShopBuy { ShopId = shop, ConfigId = pack.TypeId, Number = 1 }).First();
    }

    private C2SFirstChargeReward FirstPayment()
    {
        // The state is set directly, with no order or payment behind it.
        player.Get<Purchases>().FirstPay = FirstPayState.Claimable;
        return new();
    }

    /// <summary>
    /// The two league shops keep their goods in different tables, so the caller passes the lookup
    /// that fits the shop.
    /// </summary>
    private C2SShopBuy LeagueGoods(int shop, Func<int, ILeagueGoods?> find)
    {
        // The goods are taken from what the shop lists for this player, not from the table, so the
        // id is one that is on offer to him.
        int id = rules.Shops[shop].List(player).Commodities[0].CommodityId;
        // A price can name several items. Each is set to the amount for one piece, which goes with
        // the Number of 1 below.
        foreach (ShowItem price in ItemText.Parse(find(id)!.Terms().Price)) Own(price.ItemConfigId, price.Amount);
        return new() { ShopId = shop, ConfigId = id, Number = 1 };
    }

    private C2SShopRefresh NewLeagueGoods()
    {
        // He gets the first price in the list and nothing beyond it.
        Own(ItemId.Diamond, Tables.Constants.GetListValue(ConstantId.LeagueRefreshPrices, ',')[0]);
        return new() { ShopId = Shops.LeagueDaily };
    }

    // ---- The league

    private C2SEnterLeaguesFight LeagueEntry(LeagueCost cost)
    {
        // Joining comes first: the division read below decides the stage, and the ticket is set
        // afterwards so that joining cannot change it.
        LeagueRules.Join(player, rules.Chance);
        player.Get<League>().Tickets = 1;
        // Ticket and diamonds are both at hand whatever the cost, so CostType alone decides which
        // is taken. An advert is watched only when it is the means of payment.
        Own(ItemId.Diamond, Tables.Constants.GetListValue(ConstantId.LeagueEntryPrices, ',')[0]);
        return new()
        {
            StageId = Leagues.FirstBattle(Tables.Constants, player.Get<League>().Division),
            HeroId = player.Get<Heroes>().InUse,
            CostType = (int)cost,
            AdId = cost == LeagueCost.Advert ? Watch(AdvertId.League) : 0,
        };
    }

    private C2SLeaguesFightEnd LeagueVictory()
    {
        // The entry is sent before the victory is built, so that a fight is open, and its StageId
        // is used again so that both requests name the same battle.
        C2SEnterLeaguesFight entry = LeagueEntry(LeagueCost.Ticket);
        Send(entry);
        var waves = Tables.Get<RankingMatchBattleConfigTable>().Find(entry.StageId)!.Waves();
        return new() { StageId = entry.StageId, Enemys = { waves.SelectMany(wave => wave) }, ForwardState = (int)LeagueOutcome.Win };
    }

    private C2SLeaguesReward LeagueChest()
    {
        var league = player.Get<League>();
        (league.Season, league.Result) = (null, new SeasonResult(league.Division, Rank: 1, Score: 100));
        return new();
    }

    // ---- Dungeons and the raid

    /// <summary>Enters the highest level that he may, and says which that is.</summary>
    private int Enter(int dungeonId)
    {
        var dungeons = Tables.Get<DungeonConfigTable>();
        DungeonConfig dungeon = dungeons.Find(dungeonId)!;
        // Exactly one entry's worth of tickets, which the request below uses up.
        Own(dungeon.TicketId, dungeon.TicketCost);
        int passed = player.Get<Dungeons>().Of(dungeonId).PassedStage;
        // Stage ids follow the dungeon's own id. With id 1000 and 20 levels, a PassedStage of 0
        // gives 1001, 1004 gives 1005, and 1020 stays at 1020 because there is no level above it.
        int stage = Math.Clamp(passed + 1, dungeonId + 1, dungeonId + dungeons.LevelCount(dungeonId));
        Send(new C2SEnterDungeon { DungeonId = dungeonId, StageId = stage });
        return stage;
    }

    private C2SEndDungeon DungeonVictory()
    {
        // Enter also opens the dungeon, so it must run before the end of the fight is reported;
        // its stage then decides which enemies are named.
        int stage = Enter(Boss);
        var enemies = DungeonStage.Find(Tables, stage)!.Waves.SelectMany(wave => wave);
        return new() { DungeonId = Boss, StageId = stage, Enemys = { enemies }, Win = true };
    }

    private C2SEndDungeon ZombieScore()
    {
        ZombieBossConfig first = Tables.Get<ZombieBossConfigTable>().Rows[0];
        // The damage is the whole health of the first boss row and the level is that row's, so the
        // two agree. Enter runs while the request is being filled in.
        return new() { DungeonId = Zombie, StageId = Enter(Zombie), DamageRecord = first.Hp, BossLevelRecord = first.level };
    }

    private C2SEnterNLDungeon RaidTeam()
    {
        var heroes = player.Get<Heroes>();
        // False sorts before true, so the hero in use leads the team and is kept when Take cuts
        // it. Who owns fewer than MostHeroes brings them all.
        var team = heroes.Owned.Keys.OrderBy(hero => hero != heroes.InUse).Take(Raid.MostHeroes);
        return new() { DungeonId = RaidId, StageId = Enter(RaidId), HeroTeam = { team } };
    }

    private C2SRefreshNLDungeonLayerEvent RaidRefresh()
    {
        // The team goes in before the advert is watched, so that there is a run whose first layer
        // can be refreshed.
        Send(RaidTeam());
        Watch(Raid.RefreshAdId);
        return new() { StageLayer = 1 };
    }

    /// <summary>
    /// Wins the layers below by calling itself. For layer 3 the team is sent, then the victories of
    /// layers 1 and 2, and that of layer 3 is returned unsent. The layer must be 1 or more, or the
    /// calls never end.
    /// </summary>
    private C2SNLDungeonLayerFightEnd RaidVictory(int layer)
    {
        Send(layer == 1 ? RaidTeam() : RaidVictory(layer - 1));
        // The offers are read only after Send, since they belong to the run that it began or moved
        // on. Layers count from 1 and the list from 0; the first event on offer is chosen.
        return new() { StageLayer = layer, LayerEventId = player.Get<Raids>().Run!.Offers[layer - 1][0], ForwardState = Raid.Won };
    }
}
