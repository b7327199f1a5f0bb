using System.Diagnostics;
using System.Globalization;
using Kestrune.Bot;
using Kestrune.Client;
using Kestrune.Data;
using Kestrune.Engine;

// dotnet run --project tools/bot -c Release -- [MINUTES [FOLDER]]
// Plays the campaign from the first step and prints its pace. With a folder, ./play --data FOLDER goes on from there.
// Without arguments it checks the first twenty minutes.
const double FirstMinutes = 20;
double minutes = args.Length > 0 ? double.Parse(args[0], CultureInfo.InvariantCulture) : FirstMinutes;
string? folder = args.Length > 1 ? Path.GetFullPath(args[1]) : null;
PlayerPrefs.Open(folder == null ? null : Path.Combine(folder, "settings.json"));

using var game = new HeadlessGame(folder == null ? null : Path.Combine(folder, "server"));
var bot = new CampaignBot(game);
game.Enter();
var watch = Stopwatch.StartNew();
bot.Play(minutes * 60);

Console.WriteLine("reached    took  upgrades  lost rounds  lost bosses  boss stood  health left  stage");
foreach (StageRecord stage in bot.Stages)
{
    string name = MainStageConfigTable.Ins.Find(stage.StageId, 1)!.StageName;
    Console.WriteLine($"{Clock(stage.ReachedAt),7} {Clock(stage.Seconds),7} {stage.Upgrades,9} {stage.LostRounds,12} {stage.LostBosses,12} {stage.BossSeconds,9:F0} s {stage.LowestHealth,12:P0}  {name}");
}
StageRecord? wall = bot.Stages.Find(stage => stage.LostBosses > 0);
Console.WriteLine($"""
    first lost boss  {(wall == null ? "none" : $"in the stage reached at {Clock(wall.ReachedAt)}")}
    upgrades         {bot.Upgrades / minutes:F1} a minute, {bot.LongestWait:F0} s without one at most
    levels           {string.Join(", ", CampaignBot.Attributes.Select(key => $"{key} {PlayerMgr.Ins.GetAttrLevelByAttrKey(key)}"))}
    power            {AttrUtil.ConverBigAttrToDisplay(CampaignBot.Power, 1, 10)}
    refused          {game.Refusals} requests
    speed            {game.Seconds / watch.Elapsed.TotalSeconds:F0} times real time
    """);

if (args.Length > 0) return 0;

(string What, bool IsKept)[] promises =
[
    ("a new stage every minute at first", bot.Stages.Count(stage => stage.ReachedAt < 10 * 60) >= 10),
    ("the first boss who is too strong after ten to fifteen minutes", wall is { ReachedAt: > 10 * 60 and < 15 * 60 }),
    ("something to buy within a minute", bot.LongestWait < 60),
    ("after that boss it goes on", bot.Stages[^1] != wall),
    ("a server that believes an honest player", game.Refusals == 0),
];
foreach ((string what, bool isKept) in promises) Console.WriteLine($"  {(isKept ? "ok  " : "FAIL")} {what}");
return promises.All(promise => promise.IsKept) ? 0 : 1;

static string Clock(double seconds) => $"{(int)seconds / 60}:{(int)seconds % 60:D2}";
