using System.Text.RegularExpressions;

namespace Kestrune.Studio;

/// <summary>Saves a picture of every view, each as a sample player meets it, and names the texts that have no room.</summary>
internal static class ViewsCommand
{
    public const string Usage = "views FOLDER [PATTERN] [--player week] [--size 720x1280]   every view like 'Hero|Shop'";

    private const float OpeningSeconds = 1.2f;

    public static int Run(Arguments arguments)
    {
        (Sample sample, var size) = (arguments.Player(), arguments.Size());
        if (arguments.Words is not [var folder, ..] words) throw new UsageException(Usage);
        string pattern = words.ElementAtOrDefault(1) ?? "";
        List<Type> views = [.. Views.All.Where(view => Regex.IsMatch(view.Name, pattern, RegexOptions.IgnoreCase))];
        if (views.Count == 0) throw new UsageException("no view matches");

        using var photographer = new Photographer(size);
        using var game = new GameDriver();
        game.Enter(sample);
        foreach (Type view in views)
        {
            // What one view has opened or switched off must not be in the picture of the next.
            if (view != views[0]) game.Restart();
            var shown = game.Open(view);
            game.Play(OpeningSeconds);
            string file = Path.Combine(folder, view.Name + ".png");
            photographer.Save(file);
            Console.WriteLine(file);
            if (shown.transform is { } root)
                foreach (string fault in Sight.CutOffTexts(root.GameObject)) Console.WriteLine($"  {fault}");
        }
        return 0;
    }
}
