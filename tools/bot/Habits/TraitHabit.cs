using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Locks his best traits, if they are good, and rolls the others: always at least one.</summary>
internal sealed class TraitHabit : Habit
{
    private const int Good = 4;

    private int _rolls;

    public override int? Module => ModuleId.Traits;

    private static TraitsMgr Mgr => TraitsMgr.Ins;
    private static IEnumerable<int> Holes => Enumerable.Range(0, TraitsConfigTable.Holes);

    public override bool Act(CampaignBot bot)
    {
        var good = Holes.Where(hole => IsWanted(hole, bot.Diary.WasOutlasted)).OrderByDescending(Need).ThenByDescending(Worth);
        List<int> kept = [.. good.Take(TraitsConfigTable.Holes - 1)];
        foreach (int hole in Holes.Where(hole => Mgr.LockStates[hole] != kept.Contains(hole)).OrderBy(kept.Contains))
            Mgr.ToggleLock(hole);
        if (!Mgr.CanPay()) return bot.Adverts.Watch(TraitsUIView.EssenceAdvert);
        Mgr.ReqRefresh();
        _rolls++;
        return true;
    }

    public override string? Report() => _rolls == 0 ? null
        : $"{_rolls} rolls; " + string.Join(", ", Holes.Select(Mgr.GetTrait).Select(Describe));

    private static string Describe(TraitsConfig? trait) => $"{trait?.AttributeId} of grade {trait?.GradeId}";

    /// <summary>While he can't fell a boss in time he gambles with no attack that he has.</summary>
    private static bool IsWanted(int hole, bool wasOutlasted) =>
        Worth(hole) >= Good || (wasOutlasted && Mgr.GetTrait(hole)?.AttributeId == AttrId.AtkPercent);

    /// <summary>Its grade; two less for what is neither attack nor health, and one more for the best of either.</summary>
    private static int Worth(int hole) => Mgr.GetTrait(hole) switch
    {
        { AttributeId: AttrId.AtkPercent or AttrId.HpPercent } trait => trait.GradeId + (BestHole(trait.AttributeId) == hole ? 1 : 0),
        { AttributeId: not AttrId.CoinAddPercent } trait => trait.GradeId - 2,
        _ => 0,
    };

    /// <summary>His best health first, then all attack: a boss that he could no longer fell in time would hold him up for a day.</summary>
    private static int Need(int hole) => Mgr.GetTrait(hole)?.AttributeId switch
    {
        AttrId.HpPercent when BestHole(AttrId.HpPercent) == hole => 2,
        AttrId.AtkPercent => 1,
        _ => 0,
    };

    private static int BestHole(int attrId) =>
        Holes.Where(hole => Mgr.GetTrait(hole)?.AttributeId == attrId).MaxBy(hole => Mgr.GetTrait(hole)!.GradeId);
}
