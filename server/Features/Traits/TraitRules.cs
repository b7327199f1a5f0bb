/*
 * Pays for a roll, replaces the unlocked holes in the player's Traits part and answers with the
 * holes and both attribute sums. The same three values make up the list, which needs no open
 * module, while Refresh does. Only the trait attributes are registered as a grant here; the
 * synergies travel separately in the messages.
 */
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>Rolls the five traits. Which holes are locked is the client's to remember: it says so with every roll.</summary>
internal sealed class TraitRules : Feature
{
    public TraitRules(Rulebook rules) : base(rules)
    {
        Lists(Game.TraitHolesList, player => new S2CTraitHoleInfo
        {
            TraitHoles = { Holes(player) }, Attrs = Attributes(player), SynergyAttrs = Synergies(player),
        });
        Grants(AttrSource.Traits, Attributes);
        On<C2SRefreshTraits>(Game.TraitRefresh, Refresh);
    }

    private TraitsConfigTable Rows => Tables.Get<TraitsConfigTable>();
    private SynergyConfigTable SynergyRows => Tables.Get<SynergyConfigTable>();

    private S2CRefreshTraits Refresh(Player player, C2SRefreshTraits request)
    {
        player.Require(ModuleId.Traits);
        var locks = request.LockHoles;
        // One flag per hole, and at least one of them 0, or the player would pay for a roll that
        // changes nothing. Allowing only 0 and 1 also lets the sum below count the locks:
        // 1,0,1,0,0 is priced as two.
        Refusal.Unless(locks.Count == TraitsConfigTable.Holes && locks.All(flag => flag is 0 or 1) && locks.Contains(0));
        player.Pay(Constants.GetTraitResId(), Constants.GetTraitCost(locks.Sum()));

        var traits = player.Get<Traits>();
        // A locked hole keeps its trait only if one is stored; before the first roll the list is
        // empty, so all five are rolled whatever the flags. The new list is complete before it
        // replaces the old one it reads from.
        traits.Holes = [.. locks.Select((flag, hole) => flag == 1 && hole < traits.Holes.Count ? traits.Holes[hole] : Roll())];
        player.Report(Goal.TraitRolls);
        return new S2CRefreshTraits { TraitHoles = { Holes(player) }, Attrs = Attributes(player), SynergyAttrs = Synergies(player) };
    }

    /// <summary>The grade comes first, by the chances that the player is shown.</summary>
    private Traits.Hole Roll()
    {
        // The synergy type is picked apart from grade and trait, so any trait can come with any
        // type.
        int grade = Chance.Pick(Rows.AllQualitys, grade => Rows.GetQualityRate(grade));
        var trait = Chance.Pick([.. Rows.Rows.Where(row => row.GradeId == grade)]);
        return new Traits.Hole { TraitId = trait.TypeId, Type = Chance.Pick(SynergyRows.AllTypes) };
    }

    private static IEnumerable<TraitHoleOne> Holes(Player player) =>
        player.Get<Traits>().Holes.Select(hole => new TraitHoleOne { TraitId = hole.TraitId, Type = hole.Type });

    /// <summary>
    /// OfType drops the nulls, so a stored trait without a row adds nothing.
    /// </summary>
    private AttrSet Attributes(Player player) => AttrSet.Sum(
        player.Get<Traits>().Holes.Select(hole => Rows.Find(hole.TraitId)).OfType<TraitsConfig>()
            .Select(row => (row.AttributeId, row.Value)));

    private AttrSet Synergies(Player player) => AttrSet.Sum(
        SynergyRows.ReachedBy(player.Get<Traits>().Holes.Select(hole => hole.Type)).SelectMany(row => new[]
        {
            (AttrId.HpPercent, row.hpPercent), (AttrId.DodgeRate, row.dodgeRate), (AttrId.AtkPercent, row.atkPercent),
            (AttrId.CritDmgPercent, row.critDmgPercent), (AttrId.BaseDmgPercent, row.baseDmgPercent),
        }));
}
