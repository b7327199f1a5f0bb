/*
 * Runs the hero raid on the state in Raids. Begin turns the entry opened in Dungeons into a run,
 * with offers drawn for all layers. Refresh redraws the offer of the layer ahead, and EndLayer
 * records a won event or ends the run. Finish pays the necklace and the share of items, then
 * clears the run. The last report and its answer are kept, so that a repeated report gets the same
 * answer and pays nothing more.
 */
using Google.Protobuf;
using Kestrune.Data;
using Kestrune.Protocol;
using static Kestrune.Server.Raids;

namespace Kestrune.Server;

/// <summary>A run of the hero raid, from its team to its necklace. However it ends, it gives what was won until then.</summary>
internal sealed class RaidRules : Feature
{
    private const int Dungeon = DungeonConfigTable.Hero;

    public RaidRules(Rulebook rules) : base(rules)
    {
        On<C2SEnterNLDungeon>(Game.StageEnterNecklaceDungeon, Begin);
        On<C2SRefreshNLDungeonLayerEvent>(Game.StageNecklaceDungeonEventRefresh, Refresh);
        On<C2SNLDungeonLayerFightEnd>(Game.StageNecklaceDungeonFightEnd, EndLayer, refused: _ => new S2CNLDungeonLayerFightEnd());
        On<C2SReentranceNLDungeon>(Game.StageNecklaceDungeonReentrance, (player, _) => Interrupted(player));
        AtLogin(player =>
        {
            // Only a run marked here is offered for re-entry; the next valid request for its layer
            // clears the mark in RunAt.
            if (player.Get<Raids>().Run is { } run) run.IsInterrupted = true;
        });
    }

    private HeroRaidEventConfigTable Events => Tables.Get<HeroRaidEventConfigTable>();

    private S2CEnterNLDungeon Begin(Player player, C2SEnterNLDungeon request)
    {
        var dungeons = player.Get<Dungeons>();
        Dungeons.Fight? entry = dungeons.Open;
        // The request must name the very stage that was opened beforehand.
        Refusal.Unless(entry is { DungeonId: Dungeon } && (request.DungeonId, request.StageId) == (Dungeon, entry.StageId));
        List<int> team = [.. request.HeroTeam];
        Refusal.Unless(IsTeam(player.Get<Heroes>(), team));

        DungeonConfig dungeon = Tables.Get<DungeonConfigTable>().Find(Dungeon)!;
        player.Pay(dungeon.TicketId, dungeon.TicketCost);
        // An opened entry serves for one run: a repeated request finds none and is refused.
        dungeons.Open = null;
        dungeons.Of(Dungeon).EnteredStage = Math.Max(dungeons.Of(Dungeon).EnteredStage, entry.StageId);
        player.ResendAfterReply(Game.StageDungeonList);

        var raids = player.Get<Raids>();
        // An unfinished run is paid out first, though its answer is not sent. This must come
        // before the new run is stored, as Finish clears Run.
        if (raids.Run is { } forgotten) Finish(player, forgotten, new S2CNLDungeonLayerFightEnd());
        // The old verdict goes as well: a report from the new run could equal the old one byte for
        // byte and would get its answer.
        RaidRun run = NewRun(entry.StageId, team);
        (raids.Run, raids.Last) = (run, null);
        return new S2CEnterNLDungeon { DungeonEvents = { Layers(run) }, InitNecklaceQuality = run.Quality };
    }

    /// <summary>
    /// One hero up to the limit, the one in use first, none twice and all owned. The count is
    /// tested first, so an empty team never reaches team[0].
    /// </summary>
    private static bool IsTeam(Heroes heroes, List<int> team) => team.Count is >= 1 and <= Raid.MostHeroes
        && team[0] == heroes.InUse && team.Distinct().Count() == team.Count && team.All(heroes.Owned.ContainsKey);

    private RaidRun NewRun(int stageId, List<int> team) => new()
    {
        StageId = stageId,
        Team = team,
        Offers = [.. Enumerable.Range(1, Raid.Layers).Select(layer => Draw(stageId, layer, avoid: []))],
        Quality = Stage(stageId).LevelType + TeamBonus(team, Raid.QualityUp),
    };

    private HeroRaidStageConfig Stage(int stageId) => Tables.Get<HeroRaidStageConfigTable>().FindOrLast(stageId);

    /// <summary>
    /// Sums the marks up to the size of the team: three heroes earn those with TypeId 1, 2 and 3.
    /// What is asked for is Raid.QualityUp or the id of a reward item.
    /// </summary>
    private int TeamBonus(List<int> team, int what) => Tables.Get<HeroRaidBuffConfigTable>().Rows
        .Where(mark => mark.HasBuff == 1 && mark.TypeId <= team.Count && mark.Attr == what).Sum(mark => mark.AttrBonus);

    // ---- Offers

    /// <summary>An event for each card of the layer, none of them twice.</summary>
    /// <param name="avoid">These come only when their group has no others.</param>
    private List<int> Draw(int stageId, int layer, List<int> avoid)
    {
        List<int> offer = [];
        // Layers are parted by '|' and the groups of their cards by ','. In "1,2|3,3" layer 2 has
        // two cards, both from group 3.
        foreach (int group in Stage(stageId).LevelEvent!.Split('|')[layer - 1].Split(',').Select(int.Parse))
        {
            List<int> possible = [.. Events.Rows.Where(row => row.GroupId == group).Select(row => row.TypeId).Except(offer)];
            // If a group has only events 7 and 8 and 7 is to be avoided, 8 comes; if both are,
            // either may come again.
            List<int> fresh = [.. possible.Except(avoid)];
            offer.Add(Chance.Pick(fresh.Count > 0 ? fresh : possible));
        }
        return offer;
    }

    private static IEnumerable<NLDungeonEvent> Layers(RaidRun run) =>
        run.Offers.Select((offer, index) => new NLDungeonEvent { StageLayer = index + 1, LayerEvents = { offer } });

    /// <summary>The run, if it stands before the layer that a request names.</summary>
    private static RaidRun RunAt(Player player, int layer)
    {
        RaidRun? run = player.Get<Raids>().Run;
        // Layers go strictly in order: after two wins only layer 3 is accepted.
        Refusal.Unless(run != null && layer == run.Taken.Count + 1);
        run.IsInterrupted = false;
        return run;
    }

    private S2CRefreshNLDungeonLayerEvent Refresh(Player player, C2SRefreshNLDungeonLayerEvent request)
    {
        int layer = request.StageLayer;
        RaidRun run = RunAt(player, layer);
        // Compares the count before this refresh: with a limit of 2, counts 0 and 1 pass and 2 is
        // refused.
        Refusal.Unless(run.Refreshes++ < Raid.RefreshesALayer(player.Profile.IsMember), Tip.UsedUp);
        AdvertRules.Spend(player, Raid.RefreshAdId);
        // Kept before the offer is overwritten, because Win still accepts a replaced event. Draw
        // avoids only the offer replaced now, not earlier ones.
        run.Replaced.AddRange(run.Offers[layer - 1]);
        run.Offers[layer - 1] = Draw(run.StageId, layer, avoid: run.Offers[layer - 1]);
        return new S2CRefreshNLDungeonLayerEvent { LayerNewEvent = Layers(run).ElementAt(layer - 1) };
    }

    /// <summary>
    /// Asking does not clear the mark, so the client may ask again. Without an interrupted run the
    /// answer is empty.
    /// </summary>
    private static S2CReentranceNLDungeon Interrupted(Player player) => player.Get<Raids>().Run is { IsInterrupted: true } run
        ? new()
        {
            StageId = run.StageId, HeroTeam = { run.Team }, DungeonEvents = { Layers(run) },
            NecklaceQuality = run.Quality, SelectedEventIds = { run.Taken }, UsedRefreshes = run.Refreshes,
        }
        : new();

    // ---- Results

    private S2CNLDungeonLayerFightEnd EndLayer(Player player, C2SNLDungeonLayerFightEnd report)
    {
        var raids = player.Get<Raids>();
        byte[] told = report.ToByteArray();
        // Must come before RunAt, which would refuse the repeat once the run has moved on or
        // ended.
        if (raids.Last is { } last && last.Report.SequenceEqual(told)) return S2CNLDungeonLayerFightEnd.Parser.ParseFrom(last.Answer);

        RaidRun run = RunAt(player, report.StageLayer);
        Refusal.Unless(report.ForwardState is Raid.Won or Raid.Lost or Raid.Left);
        var answer = new S2CNLDungeonLayerFightEnd { StageLayer = report.StageLayer };
        if (report.ForwardState == Raid.Won) Win(run, report.LayerEventId, answer);
        // Read after Win, which may have raised it.
        answer.Quality = run.Quality;

        bool isPassed = run.Taken.Count == Raid.Layers;
        Dungeons.Progress progress = player.Get<Dungeons>().Of(Dungeon);
        if (isPassed) progress.PassedStage = Math.Max(progress.PassedStage, run.StageId);
        // The client takes any answer that names the last layer for a victory.
        else answer.StageLayer = Math.Min(report.StageLayer, Raid.Layers - 1);
        // A win before the last layer leaves the run open; the last win, a loss or leaving ends
        // it.
        if (isPassed || report.ForwardState != Raid.Won) Finish(player, run, answer);
        // Stored after Finish, so that the kept answer includes the rewards.
        raids.Last = new Verdict(told, answer.ToByteArray());
        return answer;
    }

    private void Win(RaidRun run, int eventId, S2CNLDungeonLayerFightEnd answer)
    {
        HeroRaidEventConfig? row = Events.Find(eventId);
        // The number of layers won is also the index of the current offer, so this check has to
        // come before the event is added.
        Refusal.Unless(row != null && (run.Offers[run.Taken.Count].Contains(eventId) || run.Replaced.Contains(eventId)));
        run.Taken.Add(answer.LayerEventId = eventId);
        (run.Replaced, run.Refreshes) = ([], 0);
        // Other events count as a layer won but add nothing to the necklace.
        if (row.EventType != Raid.ForNecklace) return;

        (answer.AttrRewardObj, answer.RewardAttrKey, answer.RewardAttrVal) = (Raid.ForNecklace, row.AttrReward, Amount(run, row));
        // One grade at a time, whatever the row's amount, and capped at the best grade there is,
        // since Finish looks for a necklace of exactly this grade.
        if (row.AttrReward == Raid.QualityUp) run.Quality = Math.Min(run.Quality + 1, Necklaces.Max(item => item.Grade));
    }

    /// <summary>
    /// The table counts stages from the dungeon's id: the stage with id Dungeon + 3 reads the
    /// amount at 3.
    /// </summary>
    private static int Amount(RaidRun run, HeroRaidEventConfig row) => row.AmountAt(run.StageId - Dungeon);

    private IEnumerable<ItemConfig> Necklaces =>
        Tables.Get<ItemConfigTable>().Rows.Where(item => item.ItemCategory == ItemConfigTable.Category_Necklace);

    private void Finish(Player player, RaidRun run, S2CNLDungeonLayerFightEnd answer)
    {
        HeroRaidConfig level = Tables.Get<HeroRaidConfigTable>().FindOrLast(run.StageId);
        answer.NecklaceItemId = Chance.Pick(Necklaces.Where(item => item.Grade == run.Quality).ToList()).TypeId;
        answer.Level = Raid.NecklaceLevel(level, player.Profile.IsMember);
        // Quality events are left out, as they already went into the grade. An event taken on two
        // layers counts twice.
        NecklaceRules.Give(player, answer.NecklaceItemId, answer.Level,
            from row in run.Taken.Select(Events.Find)
            where row is { EventType: Raid.ForNecklace, AttrReward: not Raid.QualityUp }
            select (row.AttrReward, Amount(run, row)));

        // Multiplies before dividing, so rounding happens once. With 5 layers, 3 of them won, 10
        // items and a bonus of 2 give 36 / 5 = 7. A run without a win gets a necklace but no
        // items.
        answer.RewardItems.AddRange(player.Give(
            from item in ItemText.Parse(level.ExtraReward!)
            let share = (item.Amount + TeamBonus(run.Team, item.ItemConfigId)) * run.Taken.Count / Raid.Layers
            where share > 0
            select ShowItem.Of(item.ItemConfigId, share)));
        // Counts each run that ends, passed or not.
        player.Report(Goal.DungeonRuns, of: Dungeon);
        player.Get<Raids>().Run = null;
    }
}
