using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Locks his best traits, and rolls the others: always at least one.</summary>
internal sealed class TraitHabit : Habit
{
    private const int Good = 4, Passable = 3;

    /// <summary>So many rolls usually bring something that he wants again, and so many something passable.</summary>
    private const int SomeTries = 12, ManyTries = 30;

    private int _rolls;

    public override int? Module => ModuleId.Traits;

    private static TraitsMgr Mgr => TraitsMgr.Ins;
    private static IEnumerable<int> Holes => Enumerable.Range(0, TraitsConfigTable.Holes);

    public override bool Act(CampaignBot bot)
    {
        List<int> wanted = [.. Holes.Where(IsWanted).OrderByDescending(Worth)], kept = [.. wanted.Take(TraitsConfigTable.Holes - 1)];
        foreach (int hole in Holes.Where(hole => Mgr.LockStates[hole] != kept.Contains(hole)).OrderBy(kept.Contains))
            Mgr.ToggleLock(hole);
        // He gives away the least of five only if he can go on: whoever stops at a bad one may stand before a boss for a day.
        int tries = kept.Count == wanted.Count ? 1 : Worth(wanted[^1]) < Passable ? SomeTries : ManyTries;
        if (ItemMgr.Ins.GetCount(ItemId.TraitEssence) < tries * Mgr.GetCost()) return bot.Adverts.Watch(TraitsUIView.EssenceAdvert);
        Mgr.ReqRefresh();
        _rolls++;
        return true;
    }

    public override string? Report() => _rolls == 0 ? null
        : $"{_rolls} rolls; " + string.Join(", ", Holes.Select(Mgr.GetTrait).Select(Describe));

    private static string Describe(TraitsConfig? trait) => $"{trait?.AttributeId} of grade {trait?.GradeId}";

    private static bool IsWanted(int hole) => Worth(hole) >= Good || Mgr.GetTrait(hole)?.AttributeId == AttrId.AtkPercent;

    /// <summary>Its grade; three more for his best health, without which he falls, and three less for anything else but attack.</summary>
    private static int Worth(int hole) => Mgr.GetTrait(hole) switch
    {
        { AttributeId: AttrId.AtkPercent } trait => trait.GradeId,
        { AttributeId: AttrId.HpPercent } trait when hole == BestHealth => trait.GradeId + 3,
        { AttributeId: not AttrId.CoinAddPercent } trait => trait.GradeId - 3,
        _ => 0,
    };

    private static int BestHealth =>
        Holes.Where(hole => Mgr.GetTrait(hole)?.AttributeId == AttrId.HpPercent).MaxBy(hole => Mgr.GetTrait(hole)!.GradeId);
}
