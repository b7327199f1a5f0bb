/*
 * Runs each player's battle pass on his BattlePass part. Tasks add to Exp, and the level and the
 * boxes due are worked out from Exp rather than stored. Only the rewards of the season's theme
 * count, and Taken and Boxes record what has been claimed. A season begins when the module opens,
 * and the first new day at or past EndDay mails what is unclaimed and begins the next.
 */
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>
/// The battle pass: tasks give experience, levels a reward on each of two tracks. Every player has seasons of his own, so that
/// nobody joins one that is nearly over.
/// </summary>
internal sealed class PassRules : Feature
{
    private const int LeftoversMail = 8001;  // a row of MailConfig

    public PassRules(Rulebook rules) : base(rules)
    {
        Offers(new QuestBoard(QuestSource.Pass, Tasks, PayTask));
        On<C2SCBattlepassInfo>(Game.BattlepassInfoDetail, (player, _) => Season(player));
        On<C2SRewardBattlepass>(Game.BattlepassLevelReward, ClaimLevel);
        On<C2SRewardBox>(Game.BattlepassBoxReward, ClaimBox, refused: _ => new S2CRewardBox());
        // BeginSeason clears IsBought, so the pass is on sale again each season.
        Sells(ChargeConfigTable.BattlePass, Buy, onSale: player => player.IsOpen(ModuleId.Pass) && !player.Get<BattlePass>().IsBought);
        OnOpen(ModuleId.Pass, BeginSeason);
        OnNewDay(player =>
        {
            // EndDay is already outside the season: one begun on day 100 with 30 days has EndDay
            // 130, is still running on 129 and is replaced on 130.
            if (!player.IsOpen(ModuleId.Pass) || Clock.Today < player.Get<BattlePass>().EndDay) return;
            // This must come before BeginSeason, which wipes the experience, the purchase and the
            // claims that the leftovers are worked out from.
            SendLeftovers(player);
            BeginSeason(player);
        });
    }

    private BattlePassTaskConfigTable TaskRows => Tables.Get<BattlePassTaskConfigTable>();
    private PassBoxes Boxes => field ??= new PassBoxes(Tables);
    private string BoxContent => Constants.GetText(ConstantId.PassBoxContent);
    private int SeasonDays => Constants.GetIntValue(ConstantId.PassSeasonDays);

    private int LevelOf(BattlePass pass) => Tables.Get<BattlePassLevelConfigTable>().LevelAt(pass.Exp);

    private int ThemeOf(BattlePass pass)
    {
        // Seasons walk through the themes in turn: with 3 themes, season 1 takes the first and
        // season 4 takes it again. Season 0, before any has begun, is treated like season 1.
        var themes = Tables.Get<BattlePassThemeConfigTable>().Rows;
        return themes[Math.Max(0, pass.Season - 1) % themes.Count].ActivityType;
    }

    private IEnumerable<BattlePassRewardsConfig> RewardsOf(BattlePass pass)
    {
        int theme = ThemeOf(pass);
        return Tables.Get<BattlePassRewardsConfigTable>().Rows.Where(row => row.ActivityType == theme);
    }

    private static bool OwnsTrack(BattlePass pass, BattlePassRewardsConfig reward) =>
        pass.IsBought || reward.BattlePassType == BattlePassRewardsConfigTable.FreeTrack;

    // ---- Seasons

    /// <summary>The client asks before the gate opens, too, and would ask for ever if the end did not lie ahead.</summary>
    private S2CBattlepassInfo Season(Player player)
    {
        var pass = player.Get<BattlePass>();
        return new()
        {
            ActivityType = ThemeOf(pass),
            BattlepassExp = pass.Exp,
            Level = LevelOf(pass),
            ShowRewardIds = { RewardsOf(pass).Select(row => row.TypeId) },
            GainedRewardIds = { RewardsOf(pass).Select(row => row.TypeId).Where(pass.Taken.Contains) },
            GainedExtraBoxes = pass.Boxes,
            EndTime = Clock.StartOf(pass.EndDay > Clock.Today ? pass.EndDay : Clock.Today + SeasonDays),
            IsVipBattlePass = pass.IsBought,
        };
    }

    private void BeginSeason(Player player)
    {
        // Counted from today and not from the old EndDay, so a season that is replaced late still
        // has its full length.
        player.Get<BattlePass>().BeginSeason(Clock.Today + SeasonDays);
        player.Push(Game.BattlepassInfoDetail, Season(player));
    }

    private void SendLeftovers(Player player)
    {
        var pass = player.Get<BattlePass>();
        int level = LevelOf(pass);
        List<string> rewards =
        [
            .. from row in RewardsOf(pass)
               where row.Level <= level && OwnsTrack(pass, row) && !pass.Taken.Contains(row.TypeId)
               select row.Reward,
        ];
        // A box's number is how many were taken before it. With 2 taken and experience enough for
        // 5, boxes 2, 3 and 4 are added. The loop relies on IsDue turning false at some number.
        for (int box = pass.Boxes; Boxes.IsDue(pass.Exp, box); box++) rewards.Add(BoxContent);
        MailRules.SendLeftovers(player, LeftoversMail, rewards);
    }

    private void Buy(Player player)
    {
        // Levels reached earlier count as well, because OwnsTrack looks at IsBought at the time of
        // the claim.
        player.Get<BattlePass>().IsBought = true;
        TellProgress(player);
    }

    private void TellProgress(Player player)
    {
        var pass = player.Get<BattlePass>();
        var progress = new S2CBattlepassProgress { BattlepassExp = pass.Exp, Level = LevelOf(pass), IsVipBattlePass = pass.IsBought };
        player.PushAfterReply(Game.BattlepassProgressUpdate, progress);
    }

    // ---- Tasks

    /// <summary>They go by the calendar, not by the season: one that turns in mid-week must not pay the week's tasks again.</summary>
    private IEnumerable<Quest> Tasks(Player player) => !player.IsOpen(ModuleId.Pass) ? [] : TaskRows.Rows.Select(row =>
        new Quest(row.TypeId, row.CompleteId, row.CompleteCondition, row.CompleteValue)
        {
            Period = row.MissionType == BattlePassTaskConfigTable.Daily ? Period.Day : Period.Week,
        });

    private List<ShowItem> PayTask(Player player, int taskId)
    {
        var task = TaskRows.Find(taskId)!;
        var pass = player.Get<BattlePass>();
        // Refused before any experience is added, so a senior task pays nothing until the pass is
        // bought.
        Refusal.Unless(pass.IsBought || task.IsSenior != BattlePassTaskConfigTable.Senior, PassTip.NotBought);
        pass.Exp += task.Exp;
        TellProgress(player);
        // Stands for the experience already added to the pass above; no item is put in the bag
        // here.
        return [ShowItem.Of(Constants.GetIntValue(ConstantId.PassExpItem), task.Exp)];
    }

    // ---- Rewards

    private S2CRewardBattlepass ClaimLevel(Player player, C2SRewardBattlepass request)
    {
        player.Require(ModuleId.Pass);
        var pass = player.Get<BattlePass>();
        // Searches the present theme only, so an id from another season's theme ends as not
        // fulfilled.
        var reward = RewardsOf(pass).FirstOrDefault(row => row.TypeId == request.RewardId);
        Refusal.Unless(reward != null && reward.Level <= LevelOf(pass), Tip.NotFulfilled);
        Refusal.Unless(OwnsTrack(pass, reward), PassTip.NotBought);
        // Add both tests and records, as it returns false for an id already in the set. It has to
        // stay the last check, or a refused claim would be marked as taken.
        Refusal.Unless(pass.Taken.Add(reward.TypeId), Tip.AlreadyTaken);
        return new() { RewardId = reward.TypeId, ShowItems = { player.Give(reward.Reward) }, EndTime = Clock.StartOf(pass.EndDay) };
    }

    private S2CRewardBox ClaimBox(Player player, C2SRewardBox request)
    {
        player.Require(ModuleId.Pass);
        var pass = player.Get<BattlePass>();
        Refusal.Unless(Boxes.IsDue(pass.Exp, pass.Boxes), Tip.NotFulfilled);
        // Boxes go strictly in order, one for each request: the count of those taken is also the
        // number of the next one to test.
        return new() { Success = true, GainedExtraBoxes = ++pass.Boxes, ShowItems = { player.Give(BoxContent) } };
    }
}
