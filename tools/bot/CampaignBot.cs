using Kestrune.Client;
using Kestrune.Driver;
using Kestrune.Engine;

namespace Kestrune.Bot;

/// <summary>
/// A new player who does not calculate and never pays: a few times a second, the first <see cref="Habit"/> that finds
/// something to do does it.
/// </summary>
public sealed class CampaignBot : IDisposable
{
    private const float TapInterval = 0.2f;

    /// <summary>Five steps of the fight in a frame: the screen needs no more updates than that when nobody looks.</summary>
    private const float FrameSeconds = 0.1f;

    /// <summary>Another number is another player's luck in draws and fights.</summary>
    private static readonly int Luck = int.TryParse(Environment.GetEnvironmentVariable("KESTRUNE_LUCK"), out int luck) ? luck : 1;

    private readonly Dictionary<Habit, double> _restsUntil = [];

    /// <param name="folder">Where the player is kept, for <c>./play --data</c>.</param>
    /// <param name="ago">With a folder: for how long he will play, so that he ends today.</param>
    public CampaignBot(Adverts adverts, string? folder = null, TimeSpan ago = default)
    {
        PlayerPrefs.Open(folder == null ? null : Path.Combine(folder, "settings.json"));
        Chance.Seed((ulong)Luck);
        Game = new GameDriver(folder == null ? null : Path.Combine(folder, "server"), Luck, ago) { FrameSeconds = FrameSeconds };
        Game.Enter(guided: true, sdk: new DesktopSdk(keys: new KeyRing(folder)));
        Adverts = new AdvertViewer(Game, adverts);
        Habits = [.. Every.One<Habit>().OrderBy(habit => habit.Order)];
    }

    /// <summary>For a habit that has to tap or to wait.</summary>
    public GameDriver Game { get; }

    public AdvertViewer Adverts { get; }
    public IReadOnlyList<Habit> Habits { get; }

    public Diary Diary { get; } = new();
    public Ledger Ledger { get; } = new();
    public Milestones Milestones { get; } = new();
    public Faults Faults { get; } = new();
    public Requests Requests { get; } = new();

    public void Dispose() => Game.Dispose();

    public void Play(double seconds)
    {
        Game.AfterFrame += Diary.Watch;
        for (double end = Diary.Seconds + seconds; Diary.Seconds < end;)
        {
            Game.Play(TapInterval);
            Ledger.Watch();
            Milestones.Watch(Diary.Seconds);
            if (Diary.Stages.Count == 0) continue;
            Habit? acted = Habits.FirstOrDefault(TakesTurn);
            if (acted != null) Game.AwaitAnswers();
            // Most habits ask the managers, and the game would think him away.
            PointerInput.Move(PointerInput.Position);
            Faults.Watch(Game, acted, Diary.Seconds);
        }
        Game.AfterFrame -= Diary.Watch;
    }

    /// <summary>Closes the game, and comes back.</summary>
    public void Leave(TimeSpan away)
    {
        foreach (Habit habit in Habits.Where(IsOpen))
        {
            habit.BeforeLeaving(this);
            Game.AwaitAnswers();
            Faults.Watch(Game, habit, Diary.Seconds);
        }
        Game.Restart(away);
        // If he left in the middle of a raid, he is asked whether to go on with it.
        if (Sight.IsShown(nameof(DialogTipsBoxUIView))) Game.Tap("确定");
        _restsUntil.Clear();
    }

    private static bool IsOpen(Habit habit) => habit.Module is not { } module || ModuleLockMgr.Ins.IsOpen(module);

    private bool TakesTurn(Habit habit)
    {
        if (Diary.Seconds < _restsUntil.GetValueOrDefault(habit) || !IsOpen(habit)) return false;
        if (habit.Act(this)) return true;
        _restsUntil[habit] = Diary.Seconds + habit.Rest;
        return false;
    }
}
