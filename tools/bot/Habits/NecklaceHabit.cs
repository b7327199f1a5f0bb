/*
 * Takes one step per call, in a fixed order: put on the necklace with the highest AtkPercent,
 * decompose the weaker ones, strengthen the worn one.
 */
using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Wears the strongest necklace, and strengthens it with the powder of the weaker ones.</summary>
internal sealed class NecklaceHabit : Habit
{
    public override int? Module => ModuleId.Necklaces;

    private static NecklaceMgr Mgr => NecklaceMgr.Ins;

    public override bool Act(CampaignBot bot)
    {
        if (Mgr.Items.Values.MaxBy(necklace => necklace.AtkPercent) is not { } best) return false;
        if (best.NecklaceId != Mgr.Dress) Mgr.ReqNecklacePuton(best.NecklaceId);
        else if (Mgr.GetWeakerIds() is [int only]) Mgr.ReqNecklaceDecompose(only);
        else if (Mgr.GetWeakerIds() is [_, ..] weaker) Mgr.ReqNecklaceDecomposeBatch(weaker);
        else if (Mgr.CanStrength(Mgr.Dress)) Mgr.ReqNecklaceStrength(Mgr.Dress);
        else return false;
        return true;
    }

    public override string? Report() =>
        Mgr.GetNecklaceData(Mgr.Dress) is { } worn ? $"{worn.ConfigId} of level {worn.Level}+{worn.StrengthenLevel}" : null;
}
