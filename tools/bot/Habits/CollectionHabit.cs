/*
 * Raises the first set in table order that is ready, one a turn, so several ready sets take
 * successive turns and the rest begins only when none is left.
 */
using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Raises every set as soon as its members allow.</summary>
internal sealed class CollectionHabit : Habit
{
    public override int? Module => ModuleId.Collection;
    public override double Rest => 10;

    private static CollectionMgr Mgr => CollectionMgr.Ins;
    private static IEnumerable<CollectionListConfig> Sets => CollectionListConfigTable.Ins.Rows;

    public override bool Act(CampaignBot bot)
    {
        if (Sets.FirstOrDefault(set => CollectionMgr.CheckCanUpgrade(set.TypeId, Mgr.GetLevel(set))) is not { } ready) return false;
        Mgr.ReqUpgradeCollection(ready.TypeId, ready.type);
        return true;
    }

    /// <summary>
    /// With no levels at all it gives null and so has no line to report.
    /// </summary>
    public override string? Report() => Sets.Sum(Mgr.GetLevel) is > 0 and int levels ? $"{levels} levels" : null;
}
