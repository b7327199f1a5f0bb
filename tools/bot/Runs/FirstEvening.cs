/*
 * Plays a single long session and prints it stage by stage. Check plays two hours in three parts,
 * because some promises must be measured at twenty minutes and at one hour, before later play
 * changes the records. Show plays any length and judges faults alone. Both return what
 * Promise.Judge makes of the promises.
 */
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>A new player who likes the game and stays for two hours.</summary>
internal static class FirstEvening
{
    private const double Minute = 60;
    /// <summary>
    /// The party counts as worn once a main quest with an id above 16 has been handed out.
    /// </summary>
    private const int LastQuestToWear = 16, StagesToWarmUp = 20;
    private const int LongestStageMinutes = 15;

    public static int Show(double minutes, string? folder)
    {
        // A relative folder is resolved against the current directory; null stays null and reaches
        // the bot as no folder.
        using var bot = new CampaignBot(Adverts.None, folder == null ? null : Path.GetFullPath(folder), ago: TimeSpan.FromMinutes(minutes));
        bot.Play(minutes * Minute);
        Print(bot);
        return Promise.Judge(bot.Faults.Promises);
    }

    public static int Check(Adverts adverts)
    {
        using var bot = new CampaignBot(adverts);
        bot.Play(20 * Minute);
        // LongestWait only ever grows, so it is copied now, while it covers just the first twenty
        // minutes.
        double longestWait = bot.Diary.LongestWait;
        bot.Play(40 * Minute);
        // The list is filled at once, which fixes the state after one hour. Pace is judged only
        // without adverts.
        List<Promise> promises = [.. OfFirstHour(bot), .. adverts == Adverts.None ? OfPace(bot, longestWait) : []];
        bot.Play(60 * Minute);
        Print(bot);

        StageRecord longest = bot.Diary.Stages.MaxBy(stage => stage.Seconds)!;
        return Promise.Judge(
        [
            .. promises,
            new($"no stage of the evening takes longer than {LongestStageMinutes} minutes",
                longest.Seconds <= LongestStageMinutes * Minute, $"{longest.Name} {Sheet.Clock(longest.Seconds)}"),
            .. bot.Faults.Promises,
        ]);
    }

    private static IEnumerable<Promise> OfFirstHour(CampaignBot bot)
    {
        int brisk = bot.Diary.Stages.Count(stage => stage.ReachedAt < 10 * Minute);
        // If no such quest has come, the time is double.MaxValue and the promise fails.
        double party = bot.Milestones.Quests
            .FirstOrDefault(quest => quest.Id > LastQuestToWear, (Id: 0, Seconds: double.MaxValue)).Seconds;
        return
        [
            new("the first ten minutes bring twelve stages", brisk >= 12, $"{brisk}"),
            new("a weapon, a skill and a companion are drawn and worn within seven", party < 7 * Minute, $"{party:F0} s"),
            OpensOften(bot),
        ];
    }

    /// <summary>
    /// What adverts change: who watches one buys nothing meanwhile, and they renew the blessings, whose end is what first stops the others.
    /// </summary>
    private static IEnumerable<Promise> OfPace(CampaignBot bot, double longestWait)
    {
        List<StageRecord> stages = bot.Diary.Stages;
        // Without any stage past the twentieth the average is 0 instead of an exception, and the
        // promise fails.
        double stood = stages.Skip(StagesToWarmUp).Select(stage => stage.BossSeconds).DefaultIfEmpty().Average();
        List<StageRecord> lost = stages.FindAll(stage => stage.LostBosses + stage.LostRounds > 0);
        // The poorest draws leave one in forty a little short of an early great boss, and a few upgrades make up for it.
        bool hasStumbled = lost is [{ ReachedAt: < 20 * Minute, LostRounds: 0, LostBosses: 1 }, ..];
        // A forgiven early boss moves the wall to the next stage with a defeat. With one boss lost
        // on a stage reached at 12:00 and a defeat on one reached at 34:00, the wall is 34:00 and
        // the promise holds. ReachedAt is when the stage began, not when he fell.
        StageRecord? wall = lost.ElementAtOrDefault(hasStumbled ? 1 : 0);
        // No defeat at all leaves the wall null, which breaks its promise too. Diary.Stage + 1 is
        // the stage after the highest cleared one; at five stages a chapter, 36 opens chapter 8
        // and 75 closes chapter 15.
        return
        [
            new("something to buy within a minute, for twenty minutes", longestWait < Minute, $"{longestWait:F0} s without"),
            new("once he is warm, bosses stand for eight seconds on average", stood >= 8, $"{stood:F1} s"),
            new("the first defeat comes in the second half hour, but for one early boss who falls at the second call",
                wall is { ReachedAt: >= 30 * Minute }, wall == null ? "none in the first hour" : Sheet.Clock(wall.ReachedAt)),
            new("the hour ends in chapters 8 to 15", Diary.Stage + 1 is > 35 and <= 75, $"stage {Diary.Stage + 1}"),
        ];
    }

    public static Promise OpensOften(CampaignBot bot)
    {
        // The start and the thirtieth minute count as ends of a lull, so a late first gate or a
        // quiet finish shows as well.
        double lull = bot.Milestones.LongestLull(30 * Minute);
        return new("in the first half hour something opens at least every five minutes",
            lull <= 5 * Minute, $"nothing for {Sheet.Clock(lull)}");
    }

    private static void Print(CampaignBot bot)
    {
        // A gate belongs to the stage during which it opened; the end of that span is excluded, so
        // no gate appears in two rows.
        Sheet.Print("Stages", bot.Diary.Stages,
            ("stage", stage => stage.Name),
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
