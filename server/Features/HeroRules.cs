/*
 * Makes heroes behave as a category of items: the constructor registers the class as keeper of
 * Category_Hero, so counts and gifts of a hero's item id are answered here. What is owned lives in
 * the player's Heroes part, keyed by that id, and the login step sees to it that a new player has
 * one. The same part feeds the hero list and the measures for levels, stars and ownership.
 */
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>The heroes a player owns and the one who fights.</summary>
internal sealed class HeroRules : Feature, IKeeper
{
    private const int StonesForSecondCopy = 20;

    public HeroRules(Rulebook rules) : base(rules)
    {
        AtLogin(GiveFirstHero);
        Lists(Game.HeroInfoList, player => List(player.Get<Heroes>()));
        Keeps(ItemConfigTable.Category_Hero, this);
        Reaches(ConditionTypes.HeroLevel, HighestLevel);
        Measures(Goal.HighestHeroLevel, (player, _) => HighestLevel(player));
        Measures(Goal.HeroStars, (player, _) => player.Get<Heroes>().Owned.Values.Sum(hero => hero.Star));
        Measures(Goal.ItemsOwned, ItemConfigTable.Category_Hero, player => player.Get<Heroes>().Owned.Count);
    }

    long IKeeper.Count(Player player, int itemId) => player.Get<Heroes>().Owned.ContainsKey(itemId) ? 1 : 0;

    /// <summary>A hero is owned once; every further copy becomes growth stones.</summary>
    List<ShowItem> IKeeper.Add(Player player, int itemId, int count)
    {
        // TryAdd is test and insertion in one. If the hero is there already he stays unchanged and
        // the whole count turns to stones: 3 copies give 60.
        if (!player.Get<Heroes>().Owned.TryAdd(itemId, new Heroes.Hero())) return Stones(count);

        player.Resend(Game.HeroInfoList);
        return [ShowItem.Of(itemId, 1), .. Stones(count - 1)];

        List<ShowItem> Stones(long copies) => player.Give(ItemId.GrowthStone, copies * StonesForSecondCopy);
    }

    private void GiveFirstHero(Player player)
    {
        var heroes = player.Get<Heroes>();
        // Zero means that no hero was ever chosen, so later logins change nothing.
        if (heroes.InUse != 0) return;
        heroes.InUse = Tables.Get<InitConfigTable>().GetInitHero();
        heroes.Owned.TryAdd(heroes.InUse, new Heroes.Hero());
    }

    /// <summary>
    /// The cast to a nullable makes Max yield null for a player without heroes instead of throwing;
    /// that becomes 0.
    /// </summary>
    private static int HighestLevel(Player player) => player.Get<Heroes>().Owned.Values.Max(hero => (int?)hero.Level) ?? 0;

    private static S2CHeroList List(Heroes heroes) => new()
    {
        Dresses = heroes.InUse,
        Heros = { heroes.Owned.Select(hero => new HeroItem { ItemConfigId = hero.Key, Level = hero.Value.Level, Star = hero.Value.Star, Exp = hero.Value.Exp }) },
    };
}

internal sealed class Heroes : IPart
{
    public static string Key => "Heroes";

    public int InUse;
    public Dictionary<int, Hero> Owned = [];

    public sealed class Hero
    {
        public int Level = 1;
        public int Star;
        public int Exp;
    }
}
