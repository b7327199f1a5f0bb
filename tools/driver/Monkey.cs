using System.Numerics;
using Kestrune.GamePlay;

namespace Kestrune.Driver;

/// <summary>
/// A player without a plan or patience: taps, holds and drags whatever can be hit, on a line that is slow at times and breaks,
/// while the days go by. The same seed does the same.
/// </summary>
public sealed class Monkey(GameDriver game, int seed)
{
    private const int MostStepsHome = 200;

    /// <summary>Seconds between two deeds: within one frame, while a window moves, when it stands, after an answer.</summary>
    private static readonly float[] Pauses = [0, 0.02f, 0.06f, 0.14f, 0.3f, 0.4f, 0.4f, 0.6f, 1.2f];

    private static readonly float[] Delays = [0, 0, 0.1f, 0.5f, 1.5f, 4];

    private readonly Random _chance = new(seed);
    private readonly Dictionary<string, int> _tried = [];

    /// <summary>Nothing covers the campaign's main screen.</summary>
    public static bool IsHome => GameRules.GameMode is MainGameMode && !GuideMgr.Ins.IsGuiding
        && Sight.CanTap("MainUIView/OpenPersonal") && Sight.CanTap("MainUIView/attackItem");

    /// <summary>A tab's second child is its chosen look.</summary>
    private static GameObject? ChosenTab =>
        Sight.All("MainUIView/donwItems").FirstOrDefault(tab => tab.Transform.GetChild(1).GameObject.ActiveSelf);

    public void Romp(int deeds)
    {
        (int Weight, Action Do)[] habits =
        [
            (700, Tap), (40, TapTwice), (30, TapAnywhere), (30, Hold), (40, Drag), (40, Escape), (20, () => game.Play(9)),
            (20, () => game.Line.Delay = Note("slows the line", Pick(Delays))), (5, Cut), (3, Sleep),
            (2, () => ComeBack("restarts", () => game.Restart())), (2, () => ComeBack("logs out", game.LogOutAndIn)),
        ];
        Action[] lots = [.. habits.SelectMany(habit => Enumerable.Repeat(habit.Do, habit.Weight))];
        for (int deed = 0; deed < deeds; deed++)
        {
            Pick(lots)();
            game.Play(Pick(Pauses));
        }
    }

    /// <summary>Leaves by Escape or by its tab what can be left so, and tries the buttons of all else.</summary>
    public void GoHome()
    {
        game.Line.Delay = 0;
        game.Play(Delays.Max());
        for (int steps = 0; !IsHome; steps++)
        {
            if (steps == MostStepsHome)
                throw new DriverException($"no way leads back to the main screen; it shows {string.Join(", ", Sight.Roots())}");
            if (!Changes(Escape) && !Changes(CloseTab)) Changes(Tap);
        }
    }

    private bool Changes(Action deed)
    {
        GameObject[] before = [.. Sight.Roots()];
        deed();
        game.Play(0.6f);
        return IsHome || !Sight.Roots().SequenceEqual(before);
    }

    private static void CloseTab()
    {
        if (ChosenTab is { } tab && Reach.Of(tab) is { Obstacle: null } reach) Click(Note("closes the tab", reach.Point));
    }

    // ---- Deeds

    private void Tap() => Click(Note("taps", Aim()));

    private void TapAnywhere() => Click(Note("taps", Anywhere()));

    private void TapTwice()
    {
        Vector2 at = Note("taps twice", Aim());
        Click(at);
        game.Play(Pick(Pauses[..4]));
        Click(at);
    }

    private void Hold()
    {
        Vector2 at = Note("holds", Aim());
        PointerInput.Press(at);
        game.Play(_chance.NextSingle() * 3);
        PointerInput.Release(at);
    }

    private void Drag()
    {
        const int steps = 6;
        Vector2 from = Note("drags from", Aim()), to = Note("to", Anywhere());
        PointerInput.Press(from);
        for (int step = 1; step <= steps; step++)
        {
            PointerInput.Move(Vector2.Lerp(from, to, (float)step / steps));
            game.Frame(game.FrameSeconds);
        }
        PointerInput.Release(to);
    }

    private void Escape() => Keyboard.Press(Note("presses", Key.Escape));

    private void Cut() => Note("cuts", game.Line).Cut();

    private void Sleep() => game.Clock.Advance(Note("sleeps", TimeSpan.FromHours(Pick([1, 13, 24, 24 * 7, 24 * 31]))));

    private void ComeBack(string how, Action leaveAndReturn)
    {
        game.Line.Delay = Note(how, 0);
        leaveAndReturn();
    }

    private static void Click(Vector2 at)
    {
        PointerInput.Press(at);
        PointerInput.Release(at);
    }

    // ---- Choices

    /// <summary>Of a few things in reach the one he knows least, so that he gets beyond the first windows.</summary>
    private Vector2 Aim()
    {
        if (GuideMgr.Ins.GuideController.AwaitedTap is { } shown && _chance.Next(2) == 0) return shown;
        GameObject[] parts = [.. Sight.Roots().SelectMany(Sight.Below).Where(Reach.TakesTaps)];
        _chance.Shuffle(parts);
        IEnumerable<GameObject> few = parts.Where(it => Reach.Of(it).Obstacle == null).Take(4);
        if (few.MinBy(it => _tried.GetValueOrDefault(Sight.Describe(it))) is not { } part) return Anywhere();
        string name = Note("aims at", Sight.Describe(part));
        _tried[name] = _tried.GetValueOrDefault(name) + 1;
        return Reach.Of(part).Point;
    }

    private Vector2 Anywhere() => new((_chance.NextSingle() - 0.5f) * Screen.Width, (_chance.NextSingle() - 0.5f) * Screen.Height);

    private T Pick<T>(T[] choices) => choices[_chance.Next(choices.Length)];

    /// <summary>His deeds stand in the log, between what they caused.</summary>
    private static T Note<T>(string deed, T what)
    {
        Log.Debug($"monkey {Time.UnscaledNow:F2} {deed} {what}");
        return what;
    }
}
