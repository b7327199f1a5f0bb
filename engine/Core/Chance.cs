namespace Kestrune.Engine;

/// <summary>
/// The game's two streams. Whatever changes the course of a fight draws from <see cref="Fight"/>; sparks, offsets of
/// numbers and everything else that only looks draws from <see cref="Looks"/>, so that a replay stays the same.
/// </summary>
public static class Chance
{
    public static IRandom Fight { get; set; } = new RandomStream((ulong)Environment.TickCount64);
    public static IRandom Looks { get; set; } = new RandomStream((ulong)Environment.TickCount64 + 1);

    public static void Seed(ulong seed)
    {
        Fight = new RandomStream(seed);
        Looks = new RandomStream(~seed);
    }
}
