/*
 * Runs a player's research on the Laboratory part. Begin checks the node, charges ore and sets
 * RunningNode and EndTime; Accelerate then shortens the wait or completes the run. No timer here
 * ends a research: the level rises when an Accelerate request finds it due. Entry and All turn
 * this state into messages, and Attributes sums what the reached levels grant.
 */
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>One research at a time, paid in ore. A finished one waits until the client asks, so that its end is seen.</summary>
internal sealed class ResearchRules : Feature
{
    public ResearchRules(Rulebook rules) : base(rules)
    {
        Lists(Game.ResearchEntryList, All);
        On<C2SResearchEntryUp>(Game.ResearchEntryLevelUp, Begin);
        On<C2SAccelerateResearch>(Game.ResearchAccelerate, Accelerate);
        Grants(AttrSource.Research, Attributes);
    }

    private ResearchRescConfigTable Nodes => Tables.Get<ResearchRescConfigTable>();
    private ResearchConfigTable Levels => Tables.Get<ResearchConfigTable>();

    private S2CResearchEntryUp Begin(Player player, C2SResearchEntryUp request)
    {
        player.Require(ModuleId.Research);
        var lab = player.Get<Laboratory>();
        var node = Nodes.Find(request.ResearchNodeId);
        Refusal.Unless(node != null);
        Refusal.Unless(lab.RunningNode == 0, ResearchTip.Busy);
        Refusal.Unless(Nodes.IsActive(node, lab.LevelOf), ResearchTip.FathersFirst);
        var next = Levels.GetNextLevel(node, lab.LevelOf(node.TypeId));
        Refusal.Unless(next != null, Tip.HighestLevel);

        player.Pay(ItemId.Ore, next.Ore());
        // A new node enters at level 0, while a level already reached stays untouched. Finish
        // needs the key for its increment, and Accelerate refuses a node without one.
        lab.Levels.TryAdd(node.TypeId, 0);
        (lab.RunningNode, lab.EndTime) = (node.TypeId, Clock.Now + next.timeCost);
        player.Report(Goal.ResearchesBegun);
        return new S2CResearchEntryUp { ResearchEntrys = { Entry(lab, node.TypeId) } };
    }

    /// <summary>Who asks too early gets the entry as it is: silence would leave his countdown stuck.</summary>
    private S2CAccelerateResearch Accelerate(Player player, C2SAccelerateResearch request)
    {
        var lab = player.Get<Laboratory>();
        var (node, way) = (request.ResearchNodeId, (ResearchSpeedUp)request.AccelerateType);
        Refusal.Unless(Enum.IsDefined(way) && lab.Levels.ContainsKey(node));
        // TimeIsUp also passes for a node that no longer runs, so repeating the request after the
        // research has finished returns the current entry instead of a refusal.
        Refusal.Unless(lab.RunningNode == node || way == ResearchSpeedUp.TimeIsUp, ResearchTip.NotRunning);

        if (lab.RunningNode == node)
        {
            // A research already due skips Shorten and so costs no advert or diamonds. The second
            // check reads EndTime again, because an advert may have moved it: with 100 seconds
            // left, one worth 60 leaves 40 and the run goes on.
            if (!IsDue(lab)) Shorten(player, lab, way);
            if (IsDue(lab)) Finish(lab);
        }
        return new S2CAccelerateResearch { ResearchEntrys = Entry(lab, node), AddAttrs = Attributes(player) };
    }

    private bool IsDue(Laboratory lab) => Clock.ClientNow >= lab.EndTime;

    private void Shorten(Player player, Laboratory lab, ResearchSpeedUp way)
    {
        if (way == ResearchSpeedUp.Advert)
        {
            AdvertRules.Spend(player, AdvertId.Research);
            lab.EndTime -= Levels.AdvertSeconds;
        }
        else if (way == ResearchSpeedUp.Diamonds)
        {
            // The price depends on the seconds left, so it has to be worked out before EndTime is
            // overwritten.
            player.Pay(ItemId.Diamond, Levels.FinishPrice(lab.EndTime - Clock.Now));
            lab.EndTime = Clock.Now;
        }
    }

    private static void Finish(Laboratory lab)
    {
        lab.Levels[lab.RunningNode]++;
        (lab.RunningNode, lab.EndTime) = (0, 0);
    }

    private S2CResearchEntrys All(Player player)
    {
        var lab = player.Get<Laboratory>();
        var entries = lab.Levels.Keys.Select(node => Entry(lab, node));
        return new S2CResearchEntrys { ResearchEntrys = { entries }, Attrs = Attributes(player) };
    }

    /// <summary>
    /// At level 3 the two ids are those of the rows for levels 3 and 4; where a level has no row,
    /// the id is 0.
    /// </summary>
    private ResearchEntry Entry(Laboratory lab, int node) => new()
    {
        ResearchNodeId = node,
        Level = lab.LevelOf(node),
        CurrentLevelId = Levels.GetLevelConfig(node, lab.LevelOf(node))?.TypeId ?? 0,
        NextLevelId = Levels.GetLevelConfig(node, lab.LevelOf(node) + 1)?.TypeId ?? 0,
        ResearchEndTime = lab.RunningNode == node ? lab.EndTime : 0,
    };

    /// <summary>
    /// A stored level above the node's maximum counts as the maximum: 12 with a MaxLevel of 10
    /// grants the value of row 10. Nodes without a row for their level add nothing.
    /// </summary>
    private AttrSet Attributes(Player player) => AttrSet.Sum(
        from node in Nodes.Rows
        let row = Levels.GetLevelConfig(node.TypeId, Math.Min(player.Get<Laboratory>().LevelOf(node.TypeId), node.MaxLevel))
        where row != null
        select (node.AttributeId, row.Value));
}
