/*
 * Runs the growth and the purchase of heroes and keeps them as a category of items, so that a gift
 * of a hero's id ends in Add. Requests about an owned hero first pass Owned, which refuses a
 * closed roster or a hero he lacks, then change the player's Heroes part and send that one hero
 * back. Levels and stars gate each other: CanGrow stops a hero at the level his next star asks
 * for, and StarUp accepts him only at that level. Levels also feed Effects, which is both granted
 * as attributes and shown to the client.
 */
using System.Numerics;
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>The heroes a player owns, their levels and stars, and the one who fights.</summary>
internal sealed class HeroRules : Feature, IKeeper
{
    private const int StonesForSecondCopy = 20, ExpOfStone = 100;

    public HeroRules(Rulebook rules) : base(rules)
    {
        AtLogin(GiveFirstHero);
        // List and ToMessage work for any owned id, but heroes missing from the tables are left
        // out of what the client gets.
        Lists(Game.HeroInfoList, player => List(player, player.Get<Heroes>().Owned.Keys.Where(IsKnown)));
        Lists(Game.HeroAttr, player => new S2CHeroAttr { AttrSet = Effects(player) });
        Grants(AttrSource.Heroes, Effects);
        Keeps(ItemConfigTable.Category_Hero, this);
        Reaches(ConditionTypes.HeroLevel, HighestLevel);
        Measures(Goal.HighestHeroLevel, (player, _) => HighestLevel(player));
        Measures(Goal.HeroStars, (player, _) => player.Get<Heroes>().Owned.Values.Sum(hero => hero.Star));
        Measures(Goal.ItemsOwned, ItemConfigTable.Category_Hero, player => player.Get<Heroes>().Owned.Count);
        OnAct<C2SHeroStrength>(Game.HeroStrength, LevelUp);
        OnAct<C2SHeroStar>(Game.HeroStar, StarUp);
        OnAct<C2SHeroPuton>(Game.HeroPuton, PutOn);
        // Buy runs inside CodeOf, so its outcome travels as a code in an ordinary answer that
        // still names the hero.
        On<C2SHeroBuy>(Game.HeroBuy, (player, request) =>
            new S2CHeroBuy { ItemConfigId = request.ItemConfigId, Code = Refusal.CodeOf(() => Buy(player, request.ItemConfigId)) });
    }

    private HeroLevelConfigTable Levels => Tables.Get<HeroLevelConfigTable>();
    private HeroStarConfigTable Stars => Tables.Get<HeroStarConfigTable>();

    long IKeeper.Count(Player player, int itemId) => player.Get<Heroes>().Owned.ContainsKey(itemId) ? 1 : 0;

    /// <summary>A hero is owned once; every further copy becomes growth stones.</summary>
    List<ShowItem> IKeeper.Add(Player player, int itemId, int count)
    {
        if (!player.Get<Heroes>().Owned.TryAdd(itemId, new Heroes.Hero())) return Stones(count);

        // The hero must be in Owned before this, because List looks him up by id.
        Tell(player, itemId);
        return [ShowItem.Of(itemId, 1), .. Stones(count - 1)];

        List<ShowItem> Stones(long copies) => player.Give(ItemId.GrowthStone, copies * StonesForSecondCopy);
    }

    /// <summary>He may own one who is no longer in the tables.</summary>
    private bool IsKnown(int heroId) => Tables.Get<HeroListConfigTable>().ContainKey(heroId);

    /// <summary>Somebody has to fight.</summary>
    private void GiveFirstHero(Player player)
    {
        var heroes = player.Get<Heroes>();
        // This also catches an InUse of a hero who has left the tables, not just a new player. The
        // replacement is his highest-level hero who is still known; only if there is none does the
        // initial hero step in, and TryAdd then makes him owned.
        if (IsKnown(heroes.InUse)) return;
        heroes.InUse = heroes.Owned.OrderByDescending(hero => hero.Value.Level).Select(hero => hero.Key)
            .FirstOrDefault(IsKnown, Constants.GetInitHero());
        heroes.Owned.TryAdd(heroes.InUse, new Heroes.Hero());
    }

    /// <summary>Takes only the stones that he can use before his next star or the top.</summary>
    private void LevelUp(Player player, C2SHeroStrength request)
    {
        var hero = Owned(player, request.ItemConfigId);
        Refusal.Unless(request.Exp > 0);
        // A hero can be stuck for two reasons. If a next level exists in the table, only the
        // missing star holds him; otherwise he is at the top.
        Refusal.Unless(CanGrow(hero), Levels.ContainKey(hero.Level + 1) ? HeroTip.NeedsStar : Tip.HighestLevel);
        Refusal.Unless(player.Count(ItemId.ExpStone) >= request.Exp, Tip.NotEnoughItems);

        // The boosted worth of a stone is worked out once. The loop stops when the hero is stuck,
        // and only the stones used are paid: if 50 are offered and he reaches his star gate after
        // 12, he pays 12.
        int gain = (int)player.Boosted(ExpOfStone, AttrId.HeroExpPercent), used = 0;
        for (; used < request.Exp && CanGrow(hero); used++) Gain(hero, gain);
        player.Pay(ItemId.ExpStone, used);
        Tell(player, request.ItemConfigId);
    }

    /// <summary>
    /// Equality is enough because levels rise one at a time and so cannot skip the gate. A new star
    /// moves the gate and lets him grow again.
    /// </summary>
    private bool CanGrow(Heroes.Hero hero) => Levels.ContainKey(hero.Level + 1) && hero.Level != Stars.RequiredLevel(hero.Star + 1);

    private void Gain(Heroes.Hero hero, int exp)
    {
        hero.Exp += exp;
        // Needed reads the current level, so the cost is taken off before the level rises. If two
        // levels cost 100 and 150, a hero with 230 pays 100, rises, and stays there with 130.
        for (; CanGrow(hero) && hero.Exp >= Needed(); hero.Level++) hero.Exp -= Needed();
        // Matters when a gate or the top ended the loop: what is kept is at most one level's cost,
        // the rest is lost.
        hero.Exp = Math.Min(hero.Exp, Needed());

        int Needed() => Levels.FindOrLast(hero.Level).Exp;
    }

    private void StarUp(Player player, C2SHeroStar request)
    {
        var hero = Owned(player, request.ItemConfigId);
        var next = Stars.GetConfig(hero.Star + 1);
        Refusal.Unless(next != null, Tip.HighestLevel);
        // The same level at which CanGrow halts him, so he arrives here exactly and cannot be past
        // it by levelling.
        Refusal.Unless(hero.Level == next.Level, HeroTip.LevelTooLow);

        // A player's very first star is free.
        if (player.Progress(Goal.HeroStars) > 0)
        {
            player.Pay(ItemId.Coin, BigInteger.Parse(next.coinCost));
            player.Pay(ItemId.GrowthStone, next.heroPromotionCost);
        }
        hero.Star++;
        Tell(player, request.ItemConfigId);
    }

    private static void PutOn(Player player, C2SHeroPuton request)
    {
        // Called for its refusals alone; the hero it returns is not needed.
        Owned(player, request.ItemConfigId);
        player.Get<Heroes>().InUse = request.ItemConfigId;
        // One hero is enough here, since the message also carries the new InUse in Dresses.
        player.Push(Game.HeroInfoList, List(player, [request.ItemConfigId]));
    }

    private void Buy(Player player, int heroId)
    {
        player.Require(ModuleId.HeroRoster);
        var (source, price) = Tables.Get<HeroListConfigTable>().GetObtain(heroId);
        Refusal.Unless(source == HeroSource.Diamonds, HeroTip.NotForSale);
        // Without this he would pay diamonds for a second copy, which Add turns into 20 growth
        // stones.
        Refusal.Unless(player.Count(heroId) == 0, HeroTip.AlreadyOwned);
        player.Pay(ItemId.Diamond, price);
        player.Give(heroId, 1);
    }

    /// <summary>The hero whom a request of the roster names.</summary>
    private static Heroes.Hero Owned(Player player, int heroId)
    {
        player.Require(ModuleId.HeroRoster);
        Refusal.Unless(player.Get<Heroes>().Owned.TryGetValue(heroId, out var hero), Tip.NotOwned);
        return hero;
    }

    /// <summary>A list for this hero alone: the client announces only one change of each kind in a list.</summary>
    private static void Tell(Player player, int heroId)
    {
        if (!player.HasEntered) return;
        player.Push(Game.HeroInfoList, List(player, [heroId]));
        // Effects depend on who is owned and at what level, so the attributes may have changed
        // too.
        player.Resend(Game.HeroAttr);
    }

    /// <summary>What all heroes' levels have unlocked. The stars are not in it: the client multiplies those itself.</summary>
    private AttrSet Effects(Player player) => AttrSet.Sum(
        from hero in player.Get<Heroes>().Owned
        from effect in Tables.Get<HeroOwnedConfigTable>().EffectsOf(hero.Key)
        where effect.UnlockLevel <= hero.Value.Level
        select (effect.attr, effect.AttrVal));

    /// <summary>
    /// An empty collection gives null through the nullable cast, and so 0, where a plain Max would
    /// throw.
    /// </summary>
    private static int HighestLevel(Player player) => player.Get<Heroes>().Owned.Values.Max(hero => (int?)hero.Level) ?? 0;

    private static S2CHeroList List(Player player, IEnumerable<int> heroIds)
    {
        var heroes = player.Get<Heroes>();
        // The lookup throws for a hero who is not owned, so callers pass only ids they took from
        // Owned or have checked or added there.
        return new S2CHeroList { Dresses = heroes.InUse, Heros = { heroIds.Select(id => heroes.Owned[id].ToMessage(id)) } };
    }
}
