using System.Diagnostics;
using System.Numerics;
using Kestrune.Client;
using Kestrune.Data;
using Kestrune.Engine;
using Kestrune.GamePlay;
using SkiaSharp;

namespace Kestrune.Desktop;

/// <summary>Plays the first steps in the real window, as a new player would, looks at the result, and opens every entrance.</summary>
internal sealed class SelfCheck
{
    /// <summary>Seconds for each step. They are the game's, which run slower than the clock where the machine is busy.</summary>
    private const double Patience = 60;

    /// <summary>Where the picture of a failure goes.</summary>
    private const string Evidence = "check-failed.png";

    /// <summary>Of the grid at which the picture is looked at.</summary>
    private const int Columns = 36, Rows = 64;

    private readonly Window _window;
    private readonly List<string> _errors = [];
    private double _nextTap;

    private SelfCheck(Window window) => _window = window;

    public static int Run(Window window) => new SelfCheck(window).Run();

    /// <summary>Only starts and enters, and says how long that took.</summary>
    public static int TimeStart(Window window)
    {
        var check = new SelfCheck(window);
        if (!check.Until(CanBeTapped)) return 1;
        Console.WriteLine($"{SecondsSinceStart():F2} s until the login screen can be tapped");
        var sinceTap = Stopwatch.StartNew();
        if (!check.Until(check.TapIntoTheGame) || !check.Until(ShowsTheFight)) return 1;
        Console.WriteLine($"{sinceTap.Elapsed.TotalSeconds:F2} s from the tap to the fight");
        return 0;
    }

    private int Run()
    {
        Log.Written += (level, line) =>
        {
            if (level == LogLevel.Error) _errors.Add(line);
        };
        bool passed = Expect("the login screen can be tapped", CanBeTapped)
            && Expect("a tap leads into the game", TapIntoTheGame)
            && Expect("the main screen is open", () => UIRoot.GetSingleUI(nameof(MainUIView)) is { HasLoad: true })
            && Expect("the guide greets him and lets him go", TapsThroughTheGreeting)
            && Expect("the hero fights", HasHitSomebody)
            && Expect("his coins buy an upgrade", BuysAnUpgrade)
            && Expect("the window shows it", ShowsAPicture)
            && Expect("and it moves", Moves)
            && new EntranceCheck(Expect).Run();
        if (!passed || _errors.Count > 0)
        {
            _window.SaveScreenshot(Evidence);
            Console.WriteLine($"  what the window showed: {Path.GetFullPath(Evidence)}");
        }
        return passed && _errors.Count == 0 ? 0 : 1;
    }

    private bool Expect(string what, Func<bool> condition)
    {
        bool passed = Until(condition);
        Console.WriteLine($"  {(passed ? "ok  " : "FAIL")} {what}");
        return passed;
    }

    private bool Until(Func<bool> condition)
    {
        double end = Time.UnscaledNow + Patience;
        bool met = false;
        _window.Run(() => !(met = condition()) && Time.UnscaledNow < end);
        return met;
    }

    private static double SecondsSinceStart() => (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds;

    // ---- The steps

    /// <summary>A tap counts once a player has had the time to see the screen.</summary>
    private static bool CanBeTapped() =>
        LoginMgr.Ins.HasGameNotice && TcpNetworkMgr.Ins.IsDisconnect && !PointerInput.Swallows(default);

    private bool TapIntoTheGame()
    {
        if (StageManager.Ins.GetCurStage()?.Name() == "MainStage") return true;
        UIRoot.CloseSingleUI<NoticeUIView>(true);
        Tap(default);
        return false;
    }

    private static bool ShowsTheFight() =>
        GameRules.HasInit && UIRoot.GetSingleUI<MainUIView>() is { HasLoad: true } && UIRoot.GetSingleUI<LoadingFadeUIView>() == null;

    private bool TapsThroughTheGreeting()
    {
        if (GuideMgr.Ins.GuideController.AwaitedTap is { } at) Tap(at);
        return GuideMgr.Ins.IsCompleteGuide(GuideUnlockConfigTable.StartGuideId);
    }

    private bool BuysAnUpgrade()
    {
        if (PlayerMgr.Ins.GetAttrLevelByAttrKey("attack") > 1) return true;
        if (UIRoot.GetSingleUI<MainUIView>()?.transform?.Find("attackItem") is RectTransform card) Tap(card.CanvasArea.Center);
        return false;
    }

    /// <summary>At most every other second, or answers on their way would cross the next tap.</summary>
    private void Tap(Vector2 at)
    {
        if (Time.UnscaledNow < _nextTap) return;
        _nextTap = Time.UnscaledNow + 2;
        PointerInput.Press(at);
        PointerInput.Release(at);
    }

    private static bool HasHitSomebody()
    {
        foreach (Combat enemy in UnitManager.GetAllEnemies(true))
            if (enemy.GetHealthPercent() < 1) return true;
        return false;
    }

    /// <summary>Each quarter has many colours, none of which covers half of it.</summary>
    private bool ShowsAPicture()
    {
        var quarters = Look().Index().GroupBy(spot => (spot.Index % Columns * 2 / Columns, spot.Index / Columns * 2 / Rows), spot => spot.Item);
        return quarters.All(quarter =>
        {
            int[] shares = [.. quarter.CountBy(colour => colour).Select(colour => colour.Value)];
            return shares.Length > 20 && shares.Max() < shares.Sum() / 2;
        });
    }

    private SKColor[]? _before;

    private bool Moves()
    {
        SKColor[] now = Look();
        _before ??= now;
        return now.Zip(_before).Count(pair => pair.First != pair.Second) > now.Length / 50;
    }

    /// <summary>Colours at the crossings of a grid, which leaves out the bars beside the game.</summary>
    private SKColor[] Look()
    {
        using SKBitmap picture = _window.Capture();
        Box view = Screen.Viewport;
        float density = picture.Width / (view.Width + 2 * view.X);
        var spots = new SKColor[Columns * Rows];
        for (int i = 0; i < spots.Length; i++)
            spots[i] = picture.GetPixel(MiddleOf(i % Columns, Columns, view.X, view.Width), MiddleOf(i / Columns, Rows, view.Y, view.Height));
        return spots;

        int MiddleOf(int cell, int cells, float start, float length) => (int)((start + (cell + 0.5f) * length / cells) * density);
    }
}
