using System.Text.RegularExpressions;

namespace Kestrune.Driver;

/// <summary>
/// What a player sees. A part is named by its name in the template, by the flag of its button or by the text it shows;
/// "Row[2]/ClaimBtn" looks below the third row. Only what is shown counts, and the view in front comes first.
/// </summary>
public static partial class Sight
{
    public static IEnumerable<GameObject> All(string path)
    {
        // A text such as "3/10" is no path.
        IEnumerable<GameObject> whole = Roots().SelectMany(Below).Where(part => Reads(part, path));
        string[] steps = path.Split('/');
        IEnumerable<GameObject> found = Select(Roots().SelectMany(Below), steps[0]);
        foreach (string step in steps[1..]) found = Select(found.SelectMany(part => Below(part).Skip(1)), step);
        return found.Concat(whole).Distinct();
    }

    public static bool IsShown(string path) => All(path).Any();

    public static bool CanTap(string path) => All(path).Any(part => Reach.Of(part).Obstacle == null);

    public static GameObject Find(string path) => All(path).FirstOrDefault() ?? throw Missing(path);

    /// <summary>The part's text without its tags; of a part with several, all of them with a space between.</summary>
    public static string TextOf(string path) => TextOf(Find(path));

    public static string TextOf(GameObject part) => string.Join(' ', Below(part).Select(Reading).Where(text => text.Length > 0));

    public static bool IsOpen<TView>() where TView : UIContainer =>
        UIRoot.GetSingleUI<TView>()?.transform is { GameObject.ActiveInHierarchy: true };

    /// <summary>The short message that flies over the screen just now.</summary>
    public static string? Tip => IsOpen<FlyTipsUIView>() ? TextOf(nameof(FlyTipsUIView)) : null;

    /// <summary>All that the pointer can get at.</summary>
    public static IEnumerable<GameObject> Tappable() =>
        Roots().SelectMany(Below).Where(part => Reach.TakesTaps(part) && Reach.Of(part).Obstacle == null);

    /// <summary>Where letters reach beyond their rectangle, although they were made smaller.</summary>
    public static IEnumerable<string> CutOffTexts(GameObject view) => view.GetComponentsInChildren<Text>().Where(IsCutOff)
        .Select(text => $"{Describe(text.GameObject)} has no room for \"{text.Content}\"");

    /// <summary>The roots of all that is shown, the front one first.</summary>
    public static IEnumerable<GameObject> Roots() =>
        Canvas.All.Reverse<Canvas>().Where(canvas => canvas.Shown).SelectMany(canvas => ShownChildren(canvas.GameObject).Reverse());

    /// <summary>The part and all that is shown in it, in the order of the template.</summary>
    public static IEnumerable<GameObject> Below(GameObject part)
    {
        var waiting = new Stack<GameObject>([part]);
        while (waiting.TryPop(out GameObject? next))
        {
            yield return next;
            foreach (GameObject child in ShownChildren(next).Reverse()) waiting.Push(child);
        }
    }

    /// <summary>A part with its view and its line of the template, for messages.</summary>
    public static string Describe(GameObject part)
    {
        Transform view = part.Transform;
        while (view.Parent is { } parent && parent.GameObject.GetComponent<Canvas>() == null) view = parent;
        string name = part.GetComponent<FlagButton>() is { Flag: [_, ..] flag } ? flag : part.Name;
        return $"{view.GameObject.Name}/{name}" + (part.Node is { } node ? $" ({node.File}:{node.Line})" : "");
    }

    internal static DriverException Missing(string path) =>
        new($"nothing on the screen is called {path}; it shows {string.Join(", ", Roots())}");

    private static bool IsCutOff(Text text)
    {
        // Lines are taller than their letters.
        Box area = text.Rect.Area, room = new(area.X - 3, area.Y - 12, area.Width + 6, area.Height + 24);
        return text.Layout.Glyphs.Select(text.BoxOf)
            .Any(letter => letter.X < room.X || letter.Right > room.Right || letter.Y < room.Y || letter.Top > room.Top);
    }

    private static IEnumerable<GameObject> ShownChildren(GameObject part) => part.Transform.Children
        .Select(child => child.GameObject)
        .Where(child => child.Exists() && child.ActiveInHierarchy && child.GetComponent<Canvas>() == null);

    private static IEnumerable<GameObject> Select(IEnumerable<GameObject> parts, string step)
    {
        Match numbered = Numbered().Match(step);
        string name = numbered.Success ? numbered.Groups[1].Value : step;
        var found = parts.Where(part => part.Name == name || part.GetComponent<FlagButton>()?.Flag == name || Reads(part, name));
        return numbered.Success ? found.Skip(int.Parse(numbered.Groups[2].Value)).Take(1) : found;
    }

    private static bool Reads(GameObject part, string text) => text.Length > 0 && Reading(part) == text;

    private static string Reading(GameObject part) =>
        part.GetComponent<Text>() is { Enabled: true } text ? text.Rich ? RichText.Strip(text.Content) : text.Content : "";

    [GeneratedRegex(@"^(.+)\[(\d+)\]$")]
    private static partial Regex Numbered();
}
