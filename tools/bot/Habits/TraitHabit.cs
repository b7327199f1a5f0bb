using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Locks traits of a good grade that help in a fight, and rolls the others.</summary>
internal sealed class TraitHabit : Habit
{
    private const int GoodGrade = 4;

    private int _rolls;

    public override int? Module => ModuleId.Traits;

    private static TraitsMgr Mgr => TraitsMgr.Ins;

    public override bool Act(CampaignBot bot)
    {
        for (int hole = 0; hole < TraitsConfigTable.Holes; hole++)
            if (!Mgr.LockStates[hole] && Mgr.GetTrait(hole) is { GradeId: >= GoodGrade, AttributeId: not AttrId.CoinAddPercent })
                Mgr.ToggleLock(hole);
        if (Mgr.IsAllLock() || !Mgr.CanPay()) return false;
        Mgr.ReqRefresh();
        _rolls++;
        return true;
    }

    public override string? Report() => _rolls == 0 ? null : $"{_rolls} trait rolls, {Mgr.LockStates.Count(isLocked => isLocked)} kept";
}
