using Kestrune.Data;

namespace Kestrune.Server;

/// <summary>
/// The machine's time, moved on to where play has already been. After an evening with the clock a year ahead, no new day, idle
/// reward or pickaxe would else come for a year. It moves by whole weeks, so that resets keep their hour and their weekday.
/// </summary>
internal sealed class OnwardTime(TimeProvider machine, TimeSpan lead) : TimeProvider
{
    /// <summary>So little is waited out: a clock that is put right by a minute may step back over a reset.</summary>
    private const int DaysToWait = 1;

    /// <summary>Leaves room for the ends of seasons and mails before the seconds overflow, in January 2038.</summary>
    private static readonly DateTimeOffset LastDate = new(2037, 12, 1, 0, 0, 0, TimeSpan.Zero);

    /// <summary>A game day beyond it was never played.</summary>
    public static int LastDay { get; } = (int)(LastDate - DateTimeOffset.UnixEpoch).TotalDays;

    /// <param name="lastDay">The latest game day that any player has begun, up to <see cref="LastDay"/>.</param>
    /// <exception cref="WrongClockException">Times would overflow, and be stored so.</exception>
    public static TimeProvider From(int lastDay, TimeProvider machine, ConfigTables tables)
    {
        if (machine.GetUtcNow() > LastDate) throw new WrongClockException(machine.GetUtcNow());

        int behind = lastDay - new GameClock(machine, tables).Today;
        if (behind <= DaysToWait) return machine;

        int weeks = (int)Math.Ceiling(behind / (double)GameClock.DaysInWeek);
        LogUtil.Warn($"this machine's clock is {behind} days behind the last play, so the game's runs {weeks} weeks ahead of it");
        return new OnwardTime(machine, TimeSpan.FromDays(weeks * GameClock.DaysInWeek));
    }

    public override DateTimeOffset GetUtcNow() => machine.GetUtcNow() + lead;
}
