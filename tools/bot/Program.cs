using System.Diagnostics;
using System.Globalization;
using Kestrune.Bot;
using Kestrune.Client;
using Kestrune.Data;
using Kestrune.Driver;
using Kestrune.Engine;

// dotnet run --project tools/bot -c Release -- [MINUTES [FOLDER]]
// Plays the campaign from the first step and prints its pace. With a folder, ./play --data FOLDER goes on from there.
// Without arguments it checks the first hour.
const double FirstMinutes = 60, BriskMinutes = 20;
double minutes = args.Length > 0 ? double.Parse(args[0], CultureInfo.InvariantCulture) : FirstMinutes;
string? folder = args.Length > 1 ? Path.GetFullPath(args[1]) : null;
PlayerPrefs.Open(folder == null ? null : Path.Combine(folder, "settings.json"));

int errors = 0;
Log.Written += (level, line) => errors += level == LogLevel.Error && !line.Contains(DungeonMgr.SettledLine) ? 1 : 0;
Chance.Seed(1);

// Five steps of the fight in a frame: the screen needs no more updates than that when nobody looks.
using var game = new GameDriver(folder == null ? null : Path.Combine(folder, "server")) { FrameSeconds = 0.1f };
game.Enter();
var bot = new CampaignBot(game);
Diary diary = bot.Diary;
var watch = Stopwatch.StartNew();
bot.Play(Math.Min(minutes, BriskMinutes) * 60);
double longestEarlyWait = diary.LongestWait;
int earlyQuest = QuestMgr.Ins.GetMainQuestId();
bot.Play((minutes - BriskMinutes) * 60);

Console.WriteLine("reached    took  upgrades  lost rounds  lost bosses  boss stood  health left  stage");
foreach (StageRecord stage in diary.Stages)
{
    string name = MainStageConfigTable.Ins.Find(stage.StageId, 1)!.StageName;
    Console.WriteLine($"{Clock(stage.ReachedAt),7} {Clock(stage.Seconds),7} {stage.Upgrades,9} {stage.LostRounds,12} {stage.LostBosses,12} {stage.BossSeconds,9:F0} s {stage.LowestHealth,12:P0}  {name}");
}
StageRecord? wall = diary.Stages.Find(stage => stage.LostBosses > 0);
Console.WriteLine($"""
    first lost boss  {(wall == null ? "none" : $"in the stage reached at {Clock(wall.ReachedAt)}")}
    upgrades         {diary.Upgrades / minutes:F1} a minute, {diary.LongestWait:F0} s without one at most
    power            {AttrUtil.ConverBigAttrToDisplay(Diary.Power, 1, 10)}
    refused          {game.Tips.Count} requests {string.Join(", ", game.Tips.Distinct().Select(tip => $"(tip {tip})"))}
    speed            {diary.Seconds / watch.Elapsed.TotalSeconds:F0} times real time
    """);
foreach (Habit habit in bot.Habits)
    if (habit.Report() is { } report) Console.WriteLine($"{habit.GetType().Name.Replace(nameof(Habit), "").ToLowerInvariant(),-16} {report}");

if (args.Length > 0) return 0;

(string What, bool IsKept)[] promises =
[
    ("a new stage every minute at first", diary.Stages.Count(stage => stage.ReachedAt < 10 * 60) >= 10),
    ("something to buy within a minute, for twenty minutes", longestEarlyWait < 60),
    ("by then the quests have had a weapon, a skill and a companion drawn and worn", earlyQuest > 16),
    ("the first boss who is too strong in chapter 5 or later, but within the hour", wall != null && diary.Stages.IndexOf(wall) >= 20),
    ("the hour ends between chapters 6 and 12", diary.Stages.Count is > 25 and <= 60),
    ("a server that believes an honest player", game.Tips.Count == 0),
    ("no error in the log", errors == 0),
];
foreach ((string what, bool isKept) in promises) Console.WriteLine($"  {(isKept ? "ok  " : "FAIL")} {what}");
return promises.All(promise => promise.IsKept) ? 0 : 1;

static string Clock(double seconds) => $"{(int)seconds / 60}:{(int)seconds % 60:D2}";
