using Kestrune.Data;

namespace Kestrune.Server;

/// <summary>
/// The machine's time, moved on to where play has already been. After an evening with the clock a year ahead, no new day, idle
/// reward or pickaxe would else come for a year. It moves by whole weeks, so that resets keep their hour and their weekday.
/// When the clock is set in play, the lead is reckoned anew, as the next start would. One that is set back gets some minutes first:
/// if it was only wrong for a moment, nothing has happened.
/// </summary>
internal sealed class OnwardTime : TimeProvider
{
    /// <summary>So little is waited out: a clock that is put right by a minute may step back over a reset.</summary>
    private static readonly TimeSpan Wait = TimeSpan.FromDays(1);

    /// <summary>A night's sleep of the machine is time that has passed. Only a longer leap could take a week off the lead.</summary>
    private static readonly TimeSpan Week = TimeSpan.FromDays(GameClock.DaysInWeek);

    /// <summary>A clock before it, when the game was not yet made, has lost its time, and mostly hears it soon after the start.</summary>
    private static readonly DateTimeOffset Lost = new(2026, 1, 1, 0, 0, 0, TimeSpan.Zero);

    private static readonly TimeSpan Hearing = TimeSpan.FromMinutes(10);

    /// <summary>Leaves room for the ends of seasons and mails before the seconds overflow, in January 2038.</summary>
    private static readonly DateTimeOffset LastDate = new(2037, 12, 1, 0, 0, 0, TimeSpan.Zero);

    private readonly TimeProvider _machine;
    private DateTimeOffset _read;  // the machine's time when it was last asked
    private DateTimeOffset _hearsUntil = DateTimeOffset.MaxValue;
    private TimeSpan _lead;

    private OnwardTime(TimeProvider machine, DateTimeOffset played)
    {
        (_machine, _read) = (machine, machine.GetUtcNow());
        var behind = played - _read;
        if (behind <= Wait) return;

        if (_read < Lost) Hear(behind, _read);
        else Reckon(behind);
    }

    /// <summary>A game day beyond it was never played.</summary>
    public static int LastDay { get; } = (int)(LastDate - DateTimeOffset.UnixEpoch).TotalDays;

    /// <param name="lastDay">The latest game day that any player has begun, up to <see cref="LastDay"/>.</param>
    /// <exception cref="WrongClockException">Times would overflow, and be stored so.</exception>
    public static TimeProvider From(int lastDay, TimeProvider machine, ConfigTables tables)
    {
        if (machine.GetUtcNow() > LastDate) throw new WrongClockException(machine.GetUtcNow());
        return new OnwardTime(machine, DateTimeOffset.FromUnixTimeSeconds(new GameClock(machine, tables).StartOf(lastDay)));
    }

    /// <summary>Never steps back by more than <see cref="Wait"/>. Asked by one thread at a time, as all rules are.</summary>
    public override DateTimeOffset GetUtcNow()
    {
        var now = _machine.GetUtcNow();
        var (passed, behind) = (now - _read, _read + _lead - now);
        if (passed < -Wait) Hear(behind, now);
        else if (passed >= Week || now >= _hearsUntil) Reckon(behind);
        _read = now;
        return now + _lead;
    }

    /// <summary>
    /// The last day goes on meanwhile: one that began now could lie ahead of the right time, and each time would add to that.
    /// </summary>
    private void Hear(TimeSpan behind, DateTimeOffset now) => (_lead, _hearsUntil) = (behind, now + Hearing);

    private void Reckon(TimeSpan behind)
    {
        _hearsUntil = DateTimeOffset.MaxValue;
        // A clock that was put right by hand lacks the minutes for which it was wrong. They are not to cost a week.
        var lead = behind <= TimeSpan.Zero ? TimeSpan.Zero : behind <= Wait ? behind : Math.Ceiling((behind - Hearing) / Week) * Week;
        if (lead != _lead && lead > Wait)
            LogUtil.Warn($"the game's time runs {lead.Days} days ahead of this machine's, to go on from the last play");
        _lead = lead;
    }
}
