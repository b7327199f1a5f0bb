using Kestrune.Client;
using Kestrune.Driver;

namespace Kestrune.Bot;

/// <summary>Plays as somebody does who does not calculate: a few times a second, the first <see cref="Habit"/> that finds something to do does it.</summary>
public sealed class CampaignBot(GameDriver game)
{
    private const float TapInterval = 0.2f;

    private readonly Dictionary<Habit, double> _restsUntil = [];

    /// <summary>For a habit that has to tap or to wait.</summary>
    public GameDriver Game => game;

    public Diary Diary { get; } = new();
    public IReadOnlyList<Habit> Habits { get; } = [.. Every.One<Habit>().OrderBy(habit => habit.Order)];

    public void Play(double seconds)
    {
        game.AfterFrame += Diary.Watch;
        for (double end = Diary.Seconds + seconds; Diary.Seconds < end;)
        {
            game.Play(TapInterval);
            if (Diary.Stages.Count > 0 && Habits.Any(TakesTurn)) game.AwaitAnswers();
        }
        game.AfterFrame -= Diary.Watch;
    }

    private bool TakesTurn(Habit habit)
    {
        if (Diary.Seconds < _restsUntil.GetValueOrDefault(habit)) return false;
        if (habit.Module is { } module && !ModuleLockMgr.Ins.IsOpen(module)) return false;
        if (habit.Act(this)) return true;
        _restsUntil[habit] = Diary.Seconds + habit.Rest;
        return false;
    }
}
