namespace Kestrune.Data;

/// <summary>What a star of the star mine holds as time goes by. The screen counts with it and the server pays by it.</summary>
/// <param name="Stored">What lay there when the run began.</param>
/// <param name="Speed">What each whole period adds.</param>
/// <param name="Start">Server time; 0 while nobody works there.</param>
/// <param name="Period">Seconds. It holds for the whole run, so whoever changes it goes through <see cref="Rebased"/>.</param>
public readonly record struct StarRun(long Stored, long Speed, long Capacity, int Start, double Period)
{
    public static double PeriodOf(double timePerMining, bool isSpedUp) => isSpedUp ? timePerMining / 2 : timePerMining;

    public int Periods(double now) => (int)(Elapsed(now) / Period);

    public long Amount(double now) => Math.Min(Stored + Speed * Periods(now), Capacity);

    public bool IsFull(double now) => Amount(now) >= Capacity;

    /// <summary>How much of the running period is done, from 0 to 1.</summary>
    public double Share(double now) => Elapsed(now) % Period / Period;

    /// <summary>The same run with its output so far put into the store. Neither the amount nor the share jumps.</summary>
    public StarRun Rebased(int now, double period)
    {
        int done = IsFull(now) ? 0 : (int)(Elapsed(now) % Period * period / Period);
        // A start that lies ahead was set before the clock was set back, and the time until then has been paid.
        return this with { Stored = Amount(now), Start = Start == 0 || Start > now ? Start : now - done, Period = period };
    }

    private double Elapsed(double now) => Start == 0 ? 0 : Math.Max(0, now - Start);
}
