using System.Text.RegularExpressions;
using SkiaSharp;

namespace Kestrune.Studio;

/// <summary>
/// Saves a picture of every stop of the <see cref="Tour"/>, as a sample player meets it with all gates open, puts them side
/// by side on sheets, and names the texts that have no room.
/// </summary>
internal static class ViewsCommand
{
    public const string Usage = "views FOLDER [PATTERN] [--player week] [--size 720x1280]   every view like 'Hero|Shop', and sheets";

    private const float OpeningSeconds = 1.2f;

    public static int Run(Arguments arguments)
    {
        (Sample sample, var size) = (arguments.Player(), arguments.Size());
        if (arguments.Words is not [var folder, ..] words) throw new UsageException(Usage);
        string pattern = words.ElementAtOrDefault(1) ?? "";
        var stops = Tour.Stops(sample).Where(stop => Regex.IsMatch(stop.Name, pattern, RegexOptions.IgnoreCase)).ToList();
        if (stops.Count == 0) throw new UsageException("no view matches");

        using var photographer = new Photographer(size);
        using var sheets = new ContactSheets(folder);
        bool hasReachedAll = true;
        foreach ((string stop, string[] steps) in stops)
        {
            // What one way has spent or switched off must not be in the picture of the next.
            using var game = new GameDriver();
            game.Enter(sample);
            if (sample == Sample.New) OpenGates(game);
            string file = Path.Combine(folder, stop + ".png");
            Console.WriteLine(file);
            hasReachedAll &= Walk(new PlayCommand(game, photographer), steps);
            game.Play(OpeningSeconds);

            photographer.Save(file);
            using SKBitmap picture = SKBitmap.Decode(file);
            sheets.Add(stop, picture);
            foreach (string fault in Sight.Roots().SelectMany(Sight.CutOffTexts)) Console.WriteLine($"  {fault}");
        }
        return hasReachedAll ? 0 : 1;
    }

    /// <summary>The sign-in stays shut: its window would cover every other.</summary>
    private static void OpenGates(GameDriver game)
    {
        var modules = ModuleConfigTable.Ins.Rows.Select(module => module.TypeId);
        game.OpenModule([.. modules.Except([ModuleId.SignIn, ModuleId.IdleReward])]);
        // Quests and seasons come with the login, while the idle reward must hear its gate open.
        game.Restart();
        game.OpenModule(ModuleId.IdleReward);
    }

    /// <summary>A way that breaks off spoils no other picture; its own shows where it ended.</summary>
    private static bool Walk(PlayCommand play, string[] steps)
    {
        try
        {
            Array.ForEach(steps, play.Take);
            return true;
        }
        catch (DriverException e)
        {
            Console.WriteLine($"  not reached: {e.Message}");
            return false;
        }
    }
}
