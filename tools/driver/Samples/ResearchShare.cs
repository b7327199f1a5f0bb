/*
 * Sets the laboratory's levels node by node, with one research still running in the week's sample,
 * and gives ore to go on with.
 */
namespace Kestrune.Driver;

/// <summary>After a week the tree has nodes in every state, and one research runs.</summary>
internal sealed class ResearchShare : SampleShare
{
    private const int RunningNode = 7, SecondsLeft = 35 * 60;

    private static readonly int[] LevelsInAWeek = [5, 5, 5, 5, 5, 2, 3];

    protected override void Add(Player player, Sample sample)
    {
        var lab = player.Get<Laboratory>();
        // Index counts from 0 and nodes from 1, so node 6 gets 2 and node 7, the running one, gets
        // 3.
        lab.Levels = sample.Pick(
            week: LevelsInAWeek.Index().ToDictionary(node => node.Index + 1, node => node.Item),
            top: player.Tables.Get<ResearchRescConfigTable>().Rows.ToDictionary(node => node.TypeId, node => node.MaxLevel));
        if (sample == Sample.Week) (lab.RunningNode, lab.EndTime) = (RunningNode, player.Clock.Now + SecondsLeft);
        player.Give(ItemId.Ore, sample.Pick(week: 26_000, top: 9_876_500));
    }
}
