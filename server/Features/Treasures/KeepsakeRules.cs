using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>What the rules of treasures and supplies share: the gate, the goals and the bonus of all that is owned.</summary>
internal abstract class KeepsakeRules<TPart> : Feature where TPart : Keepsakes, IPart, new()
{
    private readonly int _module;

    protected KeepsakeRules(Rulebook rules, int module, int category) : base(rules)
    {
        _module = module;
        Measures(Goal.ItemsOwned, category, player => player.Get<TPart>().Levels.Count);
        Measures(Goal.ItemsWorn, category, player => player.Get<TPart>().Worn.Count);
        Exhausts(Goal.ItemLevelUps, player => IsAtTop(player.Get<TPart>()));
    }

    /// <summary>Per 10000.</summary>
    protected abstract (int Attack, int Health) OwnedBonus(int id, int level);

    /// <summary>He owns all there are, and none can rise.</summary>
    protected abstract bool IsAtTop(TPart owned);

    protected abstract bool HasRow(int id, int level);

    /// <summary>What he owns, by id and level, as far as the tables still have it; a level beyond its ladder counts as the last.</summary>
    protected IEnumerable<(int Id, int Level)> Known(TPart owned)
    {
        foreach (var (id, level) in owned.Levels)
        {
            int reached = Math.Min(level, LevelKey.Highest);
            while (reached > 0 && !HasRow(id, reached)) reached--;
            if (reached > 0) yield return (id, reached);
        }
    }

    /// <summary>What a request may act on.</summary>
    protected TPart Open(Player player)
    {
        player.Require(_module);
        return player.Get<TPart>();
    }

    protected AttrSet Attributes(TPart owned)
    {
        var bonuses = Known(owned).Select(it => OwnedBonus(it.Id, it.Level)).ToList();
        return AttrSet.Sum([(AttrId.AtkPercent, bonuses.Sum(it => it.Attack)), (AttrId.HpPercent, bonuses.Sum(it => it.Health))]);
    }
}
