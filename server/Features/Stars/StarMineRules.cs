/*
 * Answers the requests of the star mine: raising stars, placing heroes, gathering output and
 * speeding up production. The state lives in the player's StarMine part, and StarWorks, created
 * anew for a request, does the arithmetic at that moment's time. Requests that change stars or the
 * mine go through Enter, which checks the module and lets UpToDate close a speed-up that has run
 * out. After a level changes, Tune stores the output earned at the old speed before the new one
 * applies. Gathering also brings experience, which Gain turns into mine levels.
 */
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>The star mine: stars are opened and raised, heroes work on them, and what is gathered raises the mine's level.</summary>
internal sealed class StarMineRules : Feature, IKeeper
{
    private const int SpeedUpSeconds = 60 * 60;

    public StarMineRules(Rulebook rules) : base(rules)
    {
        Keeps(ItemConfigTable.Category_Star, this);
        Measures(Goal.StarMineLevel, (player, _) => player.Get<StarMine>().Level);
        // With id 0 the levels of all the player's stars are added up, otherwise only that star's
        // level counts: stars at 3 and 5 measure 8 for id 0.
        Measures(Goal.StarLevel, (player, id) =>
            player.Get<StarMine>().Stars.Where(star => id == 0 || star.Key == id).Sum(star => star.Value.Level));
        Offers(new QuestChain(QuestSource.StarMine, FindQuest, PayQuest) { Module = ModuleId.StarMine });
        // A hero who gains a level yields more from that moment on.
        AfterChange(player => UpToDate(player).Tune());
        On<C2SStarModuleInfo>(Game.StarModuleInfo, (player, _) => Info(player));
        On<C2SStarUpgrade>(Game.StarUpgrade, Upgrade);
        On<C2SStarSettleHero>(Game.StarSettleHero, Settle);
        On<C2SStarUnsettleHero>(Game.StarUnsettleHero, Unsettle);
        On<C2SStarReward>(Game.StarReward, Gather);
        On<C2SStarProduceAccelerate>(Game.StarProduceAccelerate, SpeedUp);
        // This shares Info with the plain query, so the speed-up ends only if its finish time has
        // come; a request that is too early gets the mine as it stands.
        OnAct<C2SStarProduceAccelerateFinish>(Game.StarProduceAccelerateFinish, (player, _) =>
            player.Push(Game.StarModuleInfo, Info(player)));
        OnGm("addStarExp", (player, parameter) => Gain(player, Enter(player), int.Parse(parameter("params") ?? "")));
    }

    private StarListConfigTable Stars => Tables.Get<StarListConfigTable>();
    private StarQuestConfigTable Quests => Tables.Get<StarQuestConfigTable>();

    /// <summary>
    /// An id without a row gives a null UnlockLevel, and comparing with null is false, so the count
    /// is 0.
    /// </summary>
    long IKeeper.Count(Player player, int itemId) => player.Get<StarMine>().Level >= Stars.Find(itemId)?.UnlockLevel ? 1 : 0;

    /// <summary>A star is the reward of the level that unlocks it: there is something to show, and nothing to keep.</summary>
    List<ShowItem> IKeeper.Add(Player player, int itemId, int count) => [ShowItem.Of(itemId, 1)];

    private static S2CStarModuleInfo Info(Player player)
    {
        player.Require(ModuleId.StarMine);
        var works = new StarWorks(player);
        // This has to come before Tune, which stores output up to now in halved periods while a
        // speed-up is set. Run first, it would also halve the periods after the speed-up's end.
        works.EndSpeedUp();
        works.Tune();
        return works.Info();
    }

    private S2CStarUpgrade Upgrade(Player player, C2SStarUpgrade request)
    {
        var works = Enter(player);
        var mine = player.Get<StarMine>();
        var config = Stars.Find(request.ConfigId);
        Refusal.Unless(config != null);
        Refusal.Unless(mine.Level >= config.UnlockLevel, StarMineTip.MineLevelTooLow);

        var star = mine.Stars.GetOrNew(config.TypeId);
        Refusal.Unless(star.Level < config.MaxLevel, Tip.HighestLevel);
        // The price is looked up by the level before the increment, so a star not opened yet pays
        // the price listed for level 0.
        player.Pay(config.CostId, Tables.Get<StarLevelConfigTable>().GetPrice(config.TypeId, star.Level));
        star.Level++;
        works.Tune();
        return new S2CStarUpgrade { StarDto = works.Describe(config.TypeId) };
    }

    private static S2CStarSettleHero Settle(Player player, C2SStarSettleHero request)
    {
        var works = Enter(player);
        Refusal.Unless(Opened(player, request.ConfigId).Hero != request.HeroId, StarMineTip.AlreadyThere);
        Refusal.Unless(player.Get<Heroes>().Owned.ContainsKey(request.HeroId), Tip.NotOwned);

        var stars = player.Get<StarMine>().Stars;
        // The ids are copied into a list because the reply needs them again after Man has cleared
        // the hero; a lazy query would then find none of these stars.
        List<int> vacated = [.. stars.Where(star => star.Value.Hero == request.HeroId).Select(star => star.Key)];
        foreach (int id in vacated) works.Man(id, 0);
        works.Man(request.ConfigId, request.HeroId);
        // In this order, or a client that follows star by star takes the hero for idle.
        return new S2CStarSettleHero { StarDto = { vacated.Append(request.ConfigId).Select(works.Describe) } };
    }

    private static S2CStarUnsettleHero Unsettle(Player player, C2SStarUnsettleHero request)
    {
        var works = Enter(player);
        Refusal.Unless(Opened(player, request.ConfigId).Hero != 0, StarMineTip.NobodyThere);
        works.Man(request.ConfigId, 0);
        return new S2CStarUnsettleHero { StarDto = works.Describe(request.ConfigId) };
    }

    private S2CStarReward Gather(Player player, C2SStarReward request)
    {
        var works = Enter(player);
        // Empty sets a star's store and experience to 0, so ToList must run it just once.
        // Enumerated again for the experience below, a lazy query would find the stars already
        // emptied.
        var loads = works.Running
            .Where(id => request.ConfigId == StarListConfigTable.AllStars || id == request.ConfigId).Select(works.Empty).ToList();
        var rewards = loads.OrderBy(load => load.ItemId).SelectMany(load => player.Give(load.ItemId, load.Count)).Merged();
        Refusal.Unless(rewards.Count > 0, StarMineTip.NothingToGather);

        int exp = loads.Sum(load => load.Exp);
        player.Report(Goal.StarGatherings);
        Gain(player, works, exp);
        return new S2CStarReward { Rewards = { rewards }, AddedExp = exp };
    }

    /// <summary>The new level goes out before the whole mine: the client announces each level above the one it holds.</summary>
    private void Gain(Player player, StarWorks works, int exp)
    {
        Refusal.Unless(exp >= 0);
        var mine = player.Get<StarMine>();
        var levels = Tables.Get<MiningLevelConfigTable>();
        List<ShowItem> rewards = [];
        // The sum is taken as long so that a large gain cannot overflow int. If the levels need
        // 100 and then 150, a mine holding 80 that gains 200 has 280, rises twice and keeps 30.
        long left = (long)mine.Exp + exp;
        while (Needed() > 0 && left >= Needed())
        {
            left -= Needed();
            var reached = levels.FindOrLast(++mine.Level);
            rewards.AddRange(player.Give(reached.ItemId, reached.Value));
        }
        // A level that needs 0 is the top: the loop stops there and surplus experience is dropped.
        mine.Exp = Needed() > 0 ? (int)left : 0;

        works.Tune();
        var upgrade = new S2CStarModuleUpgrade { Lv = mine.Level, Exp = mine.Exp, Rewards = { rewards } };
        player.PushAfterReply(Game.StarModuleUpgrade, upgrade);
        player.PushAfterReply(Game.StarModuleInfo, works.Info());

        // Reads mine.Level anew on each call, so the loop compares with the level just reached.
        int Needed() => levels.FindOrLast(mine.Level).Exp;
    }

    private static S2CStarProduceAccelerate SpeedUp(Player player, C2SStarProduceAccelerate request)
    {
        var works = Enter(player);
        AdvertRules.Spend(player, AdvertId.StarMineSpeedUp);
        // Time is added to a speed-up that still runs: with 600 seconds left, the new finish lies
        // 4200 seconds ahead. Enter has already closed one that ran out, whose last stretch would
        // otherwise count as sped up.
        works.SpeedUp(SpeedUpSeconds);
        player.PushAfterReply(Game.StarModuleInfo, works.Info());
        return new S2CStarProduceAccelerate();
    }

    private static StarWorks Enter(Player player)
    {
        player.Require(ModuleId.StarMine);
        return UpToDate(player);
    }

    /// <summary>The end of a speed-up moves every run, so the client must hear of it before it hears of a single star.</summary>
    private static StarWorks UpToDate(Player player)
    {
        var works = new StarWorks(player);
        if (works.EndSpeedUp()) player.Push(Game.StarModuleInfo, works.Info());
        return works;
    }

    private static StarMine.Star Opened(Player player, int id)
    {
        // A saved star must still have a row in the tables, since StarWorks reads its config
        // without a null check.
        Refusal.Unless(player.Get<StarMine>().Stars.TryGetValue(id, out var star) &&
            player.Tables.Get<StarListConfigTable>().ContainKey(id), StarMineTip.NotOpened);
        return star;
    }

    private Quest? FindQuest(int id) =>
        Quests.Find(id) is { } row ? new Quest(id, row.CompleteId, row.CompleteCondition, row.CompleteValue) : null;

    private List<ShowItem> PayQuest(Player player, int id) => player.Give(Quests.Find(id)!.RewardID, Quests.Find(id)!.RewardValue);
}
