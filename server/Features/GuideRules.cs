/*
 * Records which tutorial group runs for a player and which are over. Start and Finish check the
 * requested group against the tables, change the player's Guide and answer from it; the list shows
 * the same two values.
 */
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>Which groups of the tutorial a player has been through. When one is due, the client knows best.</summary>
internal sealed class GuideRules : Feature
{
    public GuideRules(Rulebook rules) : base(rules)
    {
        Lists(Game.GuideInfoList, player => List(player.Get<Guide>()));
        On<C2SGuideStart>(Game.GuideInfoStart, Start);
        On<C2SGuideFinish>(Game.GuideInfoFinish, Finish);
        OnGm("finishGuide", (player, parameter) =>
        {
            // Adds to the finished groups and leaves Running alone. The list is sent again because
            // no reply here carries the change.
            player.Get<Guide>().Finished.UnionWith(MathUtil.ParseToIntArray(parameter("id") ?? "", ','));
            player.Resend(Game.GuideInfoList);
        });
    }

    private S2CGuideStart Start(Player player, C2SGuideStart request)
    {
        var guide = player.Get<Guide>();
        // A finished group cannot start again, while one that is still running can.
        Refusal.Unless(IsGroup(request.DoingId) && !guide.Finished.Contains(request.DoingId));
        guide.Running = request.DoingId;
        return new S2CGuideStart { DoingId = guide.Running };
    }

    private S2CGuideFinish Finish(Player player, C2SGuideFinish request)
    {
        var guide = player.Get<Guide>();
        Refusal.Unless(IsGroup(request.FinishId));
        guide.Finished.Add(request.FinishId);
        // Only the group that runs is cleared: with 5 running, finishing 3 still answers DoingId
        // 5.
        if (guide.Running == request.FinishId) guide.Running = 0;
        return new S2CGuideFinish { DoingId = guide.Running, FinishIds = { guide.Finished } };
    }

    private bool IsGroup(int id) => Tables.Get<GuideConfigTable>().Rows.Any(step => step.GuideGroup == id);

    private static S2CGuideList List(Guide guide) => new() { DoingId = guide.Running, FinishIds = { guide.Finished } };
}

internal sealed class Guide : IPart
{
    public static string Key => "Guide";

    /// <summary>
    /// 0 while no group runs.
    /// </summary>
    public int Running;
    public SortedSet<int> Finished = [];
}
