/*
 * Plays the game from a list of text steps and takes pictures between them. Run enters the game as
 * the chosen sample player, then hands the words of the command line to Take one by one. Take cuts
 * a step into a verb and its arguments and passes them to the game driver, the bare pointer, the
 * photographer or a helper below. The steps share one game and one photographer, so their order
 * matters: a step starts from whatever the one before it left on the screen. ViewsCommand skips
 * Run, constructs the command with its own driver and calls Take with the steps of a Tour stop.
 */
using System.Numerics;
using static Kestrune.Studio.Arguments;

namespace Kestrune.Studio;

/// <summary>Plays a few steps of the real game as a sample player, and takes pictures on the way.</summary>
internal sealed class PlayCommand(GameDriver game, Photographer photographer)
{
    public const string Usage = """
        play [--player new|week|top] [--guided] [--size 720x1280] STEP...   plays the game. The steps:
              tap:PART  hold:PART=SECONDS  drag:PART=X,Y  type:PART=TEXT  key:Escape  wait:SECONDS  until:PART
              open:VIEW[=ARGUMENT,...]  close:VIEW  give:ITEM=COUNT  module:ID  quest:ID (done)  hours:N  days:N
              restart  still (holds the fight)  shot:FILE  text:PART  parts (lists what can be tapped)
              film:FILE=PICTURES,SECONDS (the field, so many seconds apart, on one sheet)
              group:ID (begins it)  guide[:FOLDER] (taps through the tutorial, with a picture a step)
              press:X,Y  move:X,Y  release:X,Y (the bare pointer on the canvas; no time passes, so pictures can follow a movement)
              A PART is a name in a template, a button's flag or a text on the screen; also 'Row[2]/ClaimBtn'.
        """;

    public static int Run(Arguments arguments)
    {
        (Sample sample, bool guided, var size) = (arguments.Player(), arguments.Flag("--guided"), arguments.Size());
        IReadOnlyList<string> steps = arguments.Words;
        // The two using declarations are disposed in reverse order, so the game goes first and the
        // photographer after it.
        using var photographer = new Photographer(size);
        using var game = new GameDriver();
        game.Enter(sample, guided);
        game.Settle();
        var command = new PlayCommand(game, photographer);
        // A step that throws ends the run, and the steps after it are not taken. Program turns a
        // UsageException or DriverException into its message and exit code 1.
        foreach (string step in steps) command.Take(step);
        return 0;
    }

    /// <summary>
    /// Splits twice: "hold:fight=2" gives the verb "hold" and the rest "fight=2", which in turn
    /// gives the name "fight" and the value "2". Steps with a single argument read rest instead of
    /// name, so an equals sign inside a part's text survives. A bare "restart" leaves the other
    /// three strings empty.
    /// </summary>
    public void Take(string step)
    {
        (string verb, string rest) = Split(step, ':');
        (string name, string value) = Split(rest, '=');
        switch (verb)
        {
            case "tap": game.Tap(rest); break;
            case "hold": game.Hold(name, Number<float>(value)); break;
            case "drag": game.Drag(name, ToWay(value)); break;
            case "press": PointerInput.Press(ToWay(rest)); break;
            case "move": PointerInput.Move(ToWay(rest)); break;
            case "release": PointerInput.Release(ToWay(rest)); break;
            case "type": game.Type(name, value); break;
            case "key": game.Press(Member<Key>(rest)); break;
            case "wait": game.Play(Number<float>(rest)); break;
            case "until": game.Until($"{rest} is shown", () => Sight.IsShown(rest)); break;
            case "open": game.Open(ViewNamed(name), ToValues(value)); break;
            // A view that is not open is passed over in silence, but a name that Views does not
            // know still throws.
            case "close": UIRoot.GetSingleUI(ViewNamed(rest).Name)?.Close(true); break;
            case "give": game.Give(Number<int>(name), Number<BigInteger>(value)); break;
            case "module": game.OpenModule(Number<int>(rest)); break;
            case "hours": game.Pass(TimeSpan.FromHours(Number<double>(rest))); break;
            case "days": game.Pass(TimeSpan.FromDays(Number<double>(rest))); break;
            case "quest": game.FinishMainQuest(Number<int>(rest)); break;
            case "restart": game.Restart(); break;
            case "still": game.HoldFight(); break;
            case "shot": photographer.Save(rest); break;
            // ToWay serves here for a pair that is no position: X is the number of pictures and Y
            // the seconds between them.
            case "film": Film(name, ToWay(value)); break;
            case "text": Console.WriteLine($"{rest}: {Sight.TextOf(rest)}"); break;
            case "parts": ListParts(); break;
            case "group": GuideMgr.Ins.SetGuideGroup(Number<int>(rest)); break;
            case "guide": FollowGuide(rest); break;
            default: throw new UsageException($"there is no step {step}");
        }
    }

    /// <summary>
    /// Time passes before each picture, so the first one shows the game pace.Y seconds after the
    /// step began, not its start.
    /// </summary>
    private void Film(string file, Vector2 pace)
    {
        const int Columns = 4;
        int count = (int)pace.X;
        // Rounds the rows up: 9 pictures in 4 columns need (9 + 3) / 4 = 3 rows, while 8 need 2.
        using var strip = new Filmstrip(photographer, Columns, (count + Columns - 1) / Columns);
        for (int i = 0; i < count; i++)
        {
            game.Play(pace.Y);
            strip.Take();
        }
        strip.Save(file);
    }

    /// <summary>
    /// With an empty folder the loop is skipped and the driver's own FollowGuide does the work.
    /// With a folder, the loop takes one picture for each step it sees on the screen and taps until
    /// the step is over.
    /// </summary>
    private void FollowGuide(string folder)
    {
        GuideMgr guide = GuideMgr.Ins;
        game.Until("a group begins", () => guide.IsGuiding);
        while (folder.Length > 0 && guide.IsGuiding)
        {
            int step = guide.CurGuideId;
            // Compares with the id caught at the top of this round, so it turns true when the
            // guide moves to another step and also when the guide stops.
            bool IsOver() => guide.CurGuideId != step || !guide.IsGuiding;
            game.Until("a step is shown", () => IsOver() || Sight.IsShown("Hole") || Sight.IsShown("DialogBox"));
            // A step can end before anything of it is shown; then there is nothing to picture, and
            // the loop looks at the next id.
            if (IsOver()) continue;
            game.Settle();
            photographer.Save(Path.Combine(Directory.CreateDirectory(folder).FullName, $"{step}.png"));
            game.Until("the step ends", () =>
            {
                // Like a player, it taps again where the first tap came before he could have seen what it is for.
                if (!IsOver() && guide.GuideController.AwaitedTap != null) game.TapGuide();
                return IsOver();
            });
            if (guide.CurGuideId == 0) game.Play(1);
        }
        game.FollowGuide();
    }

    private static void ListParts()
    {
        foreach (GameObject part in Sight.Tappable())
            Console.WriteLine($"{Sight.Describe(part)}  {Sight.TextOf(part)}");
    }

    private static Type ViewNamed(string name) => Views.Named(name) ?? throw new UsageException($"no view is called {name}");

    /// <summary>
    /// Cuts at the first mark only, so later ones stay in the second half: "tap:a:b" gives "tap"
    /// and "a:b". Without a mark the whole text comes first and the second half is empty, not null.
    /// </summary>
    private static (string, string) Split(string text, char mark) =>
        text.Split(mark, 2) is [var first, var rest] ? (first, rest) : (text, "");

    private static Vector2 ToWay(string text)
    {
        (string x, string y) = Split(text, ',');
        return new Vector2(Number<float>(x), Number<float>(y));
    }

    /// <summary>
    /// Empty entries are dropped, so "open:VIEW" without arguments gives an empty array and not one
    /// empty text.
    /// </summary>
    private static object[] ToValues(string text) => [.. text.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(ToValue)];

    /// <summary>Numbers, truths and members such as OkBoxType.OK_CANCEL come as what they are, anything else as text.</summary>
    private static object ToValue(string text)
    {
        // The order decides the type: "7" becomes an int and "true" a bool before any enum is
        // looked for. What fits none of them, such as "1.5", stays text.
        if (int.TryParse(text, out int number)) return number;
        if (bool.TryParse(text, out bool truth)) return truth;
        (string kind, string name) = Split(text, '.');
        // Looks by the bare type name in the assembly that holds UIRoot, and the first enum of
        // that name wins. The member's name must match in case, or the text is passed on as it is.
        Type? type = typeof(UIRoot).Assembly.GetTypes().FirstOrDefault(type => type.IsEnum && type.Name == kind);
        return type != null && Enum.TryParse(type, name, out object? member) ? member : text;
    }
}
