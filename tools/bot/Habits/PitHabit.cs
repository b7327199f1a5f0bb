/*
 * Does the first thing possible per call: collect one lit find, go down when the light reaches
 * below the current depth, dig, or watch an advert for a tool.
 */
using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Picks up what lies in the light, digs for the finds it can reach, and otherwise goes down.</summary>
internal sealed class PitHabit : Habit
{
    private static readonly int[] Tools = [ItemId.Bomb, ItemId.Drill, ItemId.Pickaxe];

    public override int? Module => ModuleId.Pit;

    public override double Rest => 20;

    private static MinePitMgr Pit => MinePitMgr.Ins;

    public override bool Act(CampaignBot bot)
    {
        List<int> lit = [.. PitGrid.Light(Pit.Deep, Pit.GetBlockType).Keys];
        // Follows the order of the array; 0 means that he has none of them.
        int tool = Tools.FirstOrDefault(tool => ItemMgr.Ins.GetCount(tool) > 0);
        // A list of at most one cell tells a find from none, even for a cell numbered 0.
        if (lit.Where(Pit.CanCollect).Take(1).ToList() is [_] find) Pit.ReqDigBlock(find, PitGrid.Collect);
        else if (PitGrid.RowOf(lit.Max()) > Pit.Deep) Pit.ReqMoveDeep(Pit.Deep + 1);
        else if (tool != 0) Pit.ReqDigBlock(PitGrid.Range(tool, PitGrid.Start(tool, Aim(lit, tool), Pit.Deep)), tool);
        else return Tools.Any(wanted => bot.Adverts.Watch(MinePitResBtn.AdvertOf(wanted)));
        return true;
    }

    public override string Report() => $"{Pit.Deep} m deep";

    /// <summary>
    /// Takes the deepest closed cell, but the pickaxe puts cells with a reward first. At least one
    /// lit cell must be closed, or First throws.
    /// </summary>
    private static int Aim(List<int> lit, int tool) => lit
        .Where(cell => !PitGrid.IsOpen(Pit.GetBlockType(cell)))
        .OrderByDescending(cell => tool == ItemId.Pickaxe && Pit.GetBlock(cell)!.RewardItem.Count > 0)
        .ThenByDescending(PitGrid.RowOf)
        .ThenBy(Pit.GetBlockType)
        .First();
}
