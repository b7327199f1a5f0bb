/*
 * Runs the campaign bot without adverts, prints a table with a row per stage, and judges the run
 * through Promise.Judge, whose 0 or 1 is returned. Show plays as long as it is told and judges
 * only the bot's own faults. Check plays a fixed hour in two parts and adds the promises about
 * pace, which it reads from the bot's diary and milestones.
 */
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>A new player who stays, and watches no advert.</summary>
internal static class FirstHour
{
    private const double Minute = 60;

    public static int Show(double minutes, string? folder)
    {
        using var bot = new CampaignBot(Adverts.None, folder == null ? null : Path.GetFullPath(folder));
        bot.Play(minutes * Minute);
        Print(bot);
        return Promise.Judge(bot.Faults.Promises);
    }

    public static int Check()
    {
        using var bot = new CampaignBot(Adverts.None);
        bot.Play(20 * Minute);
        // Read between the two plays, so that it covers the first twenty minutes and not the whole
        // hour.
        double longestWait = bot.Diary.LongestWait;
        bot.Play(40 * Minute);
        Print(bot);

        List<StageRecord> stages = bot.Diary.Stages;
        int brisk = stages.Count(stage => stage.ReachedAt < 10 * Minute);
        // FindIndex answers -1 if no boss has won, which makes 0 here and breaks the promise
        // below. A chapter counts five stages there: stage 21 opens chapter 5, stage 26 chapter 6,
        // and stage 60 ends chapter 12.
        int firstWall = stages.FindIndex(stage => stage.LostBosses > 0) + 1;
        return Promise.Judge(
        [
            new("a new stage every minute at first", brisk >= 10, $"{brisk} in ten minutes"),
            new("something to buy within a minute, for twenty minutes", longestWait < Minute, $"{longestWait:F0} s without"),
            OpensOften(bot),
            new("the first boss who is too strong comes in chapter 5 or later, but within the hour", firstWall > 20, $"stage {firstWall}"),
            new("the hour ends between chapters 6 and 12", Diary.Stage is > 25 and <= 60, $"stage {Diary.Stage}"),
            .. bot.Faults.Promises,
        ]);
    }

    public static Promise OpensOften(CampaignBot bot)
    {
        // A lull of exactly five minutes still keeps the promise.
        double lull = bot.Milestones.LongestLull(30 * Minute);
        return new("in the first half hour something opens at least every five minutes", lull <= 5 * Minute, $"nothing for {Sheet.Clock(lull)}");
    }

    private static void Print(CampaignBot bot)
    {
        // A gate belongs to the stage in whose time it opened; one that opens just as a stage ends
        // is listed with the next.
        Sheet.Print("Stages", bot.Diary.Stages,
            ("stage", stage => MainStageConfigTable.Ins.Find(stage.StageId, 1)!.StageName.Split(' ')[0]),
            ("reached", stage => Sheet.Clock(stage.ReachedAt)),
            ("took", stage => Sheet.Clock(stage.Seconds)),
            ("upgrades", stage => stage.Upgrades),
            ("lost rounds", stage => stage.LostRounds),
            ("lost bosses", stage => stage.LostBosses),
            ("power", stage => stage.Power),
            ("boss stood", stage => $"{stage.BossSeconds:F0} s"),
            ("health left", stage => $"{stage.LowestHealth:P0}"),
            ("opened", stage => string.Join(' ', bot.Milestones.Gates
                .Where(gate => gate.Seconds >= stage.ReachedAt && gate.Seconds < stage.ReachedAt + stage.Seconds)
                .Select(gate => gate.Module.TypeId))));
        Sheet.PrintReports(bot);
    }
}
