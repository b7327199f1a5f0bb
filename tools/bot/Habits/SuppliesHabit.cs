using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Wears the best of each type, and spends cans on a draw unless a level costs less than a third of it.</summary>
internal sealed class SuppliesHabit : Habit
{
    public override int? Module => ModuleId.Supplies;
    public override double Rest => 10;

    private static SuppliesMgr Mgr => SuppliesMgr.Ins;

    public override bool Act(CampaignBot bot)
    {
        UIRoot.CloseSingleUI<SuppliesRewardTipsUIView>(true);
        if (BetterToWear(Mgr) is > 0 and int better)
        {
            Mgr.ReqSuppliesEquip(better);
            return true;
        }

        int weakest = Mgr.Items.Keys.OrderBy(Mgr.GetLevel).FirstOrDefault();
        long? levelCost = Mgr.GetLevelCost(weakest);
        bool draws = !Mgr.HasFoundAll && !(levelCost * 3 < Mgr.DrawCost);
        if ((draws ? Mgr.DrawCost : levelCost) is not { } cost || ItemMgr.Ins.GetCount(ItemId.Can) < cost) return false;
        if (draws) Mgr.ReqSuppliesRandom();
        else Mgr.ReqSuppliesLevelUp(weakest);
        return true;
    }

    public override string? Report() =>
        Mgr.FoundCount > 0 ? $"{Mgr.FoundCount} found, {Mgr.Items.Keys.Sum(Mgr.GetLevel)} levels" : null;

    /// <summary>0 when the best one owned of every type is worn. A new one has to come near the levels of the old first.</summary>
    public static int BetterToWear(IKeepsakeMgr mgr) => mgr.Catalogue.AllTypes
        .Select(type => mgr.Catalogue.GetIdsByType(type)!.FindLast(id => mgr.GetLevel(id) > mgr.GetLevel(mgr.GetWorn(type)) / 2))
        .FirstOrDefault(id => id > 0 && !mgr.IsWorn(id));
}
