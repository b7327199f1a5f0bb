using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Wears the best of each type, and buys or raises whatever it can pay that has the lowest level.</summary>
internal sealed class TreasureHabit : Habit
{
    public override int? Module => ModuleId.Treasures;
    public override double Rest => 30;

    private static TreasureMgr Mgr => TreasureMgr.Ins;

    public override bool Act(CampaignBot bot)
    {
        int better = SuppliesHabit.BetterToWear(Mgr);
        int next = StarTreasuresDetailConfigTable.Ins.Rows.Select(row => row.TypeId).Where(Mgr.CanAfford)
            .OrderBy(Mgr.GetLevel).FirstOrDefault();
        if (better > 0) Mgr.ReqEquipTreasure(better);
        else if (next == 0) return false;
        else if (Mgr.GetLevel(next) == 0) Mgr.ReqBuyTreasure(next);
        else Mgr.ReqLevelupTreasure(next);
        return true;
    }

    public override string? Report() =>
        Mgr.FoundCount > 0 ? $"{Mgr.FoundCount} bought, {Mgr.Items.Keys.Sum(Mgr.GetLevel)} levels" : null;
}
