using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>The heroes a player owns and the one who fights.</summary>
internal sealed class HeroRules : Feature
{
    public HeroRules(Rulebook rules) : base(rules)
    {
        AtLogin(PushHeroes);
        Keeps(ItemConfigTable.Category_Hero, (player, hero, count) =>
        {
            player.Get<Heroes>().Owned.TryAdd(hero, new Heroes.Hero());
            player.Push(Game.HeroInfoList, List(player.Get<Heroes>()));
        });
    }

    private void PushHeroes(Player player)
    {
        var heroes = player.Get<Heroes>();
        if (heroes.Owned.Count == 0)
        {
            heroes.InUse = Tables.Get<InitConfigTable>().GetInitHero();
            heroes.Owned.Add(heroes.InUse, new Heroes.Hero());
        }
        player.Push(Game.HeroInfoList, List(heroes));
    }

    private static S2CHeroList List(Heroes heroes) => new()
    {
        Dresses = heroes.InUse,
        Heros = { heroes.Owned.Select(hero => new HeroItem { ItemConfigId = hero.Key, Level = hero.Value.Level, Star = hero.Value.Star, Exp = hero.Value.Exp }) },
    };
}

internal sealed class Heroes
{
    public int InUse;
    public Dictionary<int, Hero> Owned = [];

    public sealed class Hero
    {
        public int Level = 1;
        public int Star;
        public int Exp;
    }
}
