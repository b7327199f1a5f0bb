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
        List<string> stops = [.. Tour.Stops.Where(stop => Regex.IsMatch(stop, pattern, RegexOptions.IgnoreCase))];
        if (stops.Count == 0) throw new UsageException("no view matches");

        using var photographer = new Photographer(size);
        using var sheets = new ContactSheets(folder);
        foreach (string stop in stops)
        {
            // What one way has spent or switched off must not be in the picture of the next.
            using var game = new GameDriver();
            game.Enter(sample);
            if (sample == Sample.New) OpenGates(game);
            string file = Path.Combine(folder, stop + ".png");
            Console.WriteLine(file);
            Walk(new PlayCommand(game, photographer), stop);
            game.Play(OpeningSeconds);

            photographer.Save(file);
            using SKBitmap picture = SKBitmap.Decode(file);
            sheets.Add(stop, picture);
            foreach (string fault in Sight.Roots().SelectMany(Sight.CutOffTexts)) Console.WriteLine($"  {fault}");
        }
        return 0;
    }

    /// <summary>All but that of the sign-in, whose window would cover every other. What lies behind them comes with the login.</summary>
    private static void OpenGates(GameDriver game)
    {
        game.OpenModule([.. ModuleConfigTable.Ins.Rows.Select(module => module.TypeId).Where(id => id != ModuleId.SignIn)]);
        game.Restart();
    }

    /// <summary>Not every player can go every way: a new one has no season behind him. His picture shows where he got to.</summary>
    private static void Walk(PlayCommand play, string stop)
    {
        try { Array.ForEach(Tour.WayTo(stop), play.Take); }
        catch (DriverException e) { Console.WriteLine($"  not reached: {e.Message}"); }
    }
}
