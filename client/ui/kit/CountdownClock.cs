namespace Kestrune.Client;

/// <summary>Counts down on the server's clock: to a moment that the view names, or to every day's or week's reset.</summary>
public sealed class CountdownClock : Component
{
    public enum Period { None, Day, Week }

    private double? _end;
    private Action? _ended;
    private int _shown = -1;

    public Period Reset { get; set; }

    /// <summary>Words before the time.</summary>
    public string Prefix { get; set { field = value; _shown = -1; } } = "";

    /// <param name="serverTime">Seconds, as <see cref="TimeUtil.ServerTime"/>.</param>
    /// <param name="ended">Called once, when the time is up while the clock shows.</param>
    public void RunUntil(double serverTime, Action? ended = null) => (_end, _ended, _shown) = (serverTime, ended, -1);

    private int? SecondsLeft => (_end, Reset) switch
    {
        ({ } end, _) => (int)Math.Max(0, Math.Ceiling(end - TimeUtil.ServerTime)),
        (_, Period.Day) => TimeUtil.GetServerRefreshTime(),
        (_, Period.Week) => TimeUtil.GetServerWeekEndTime(),
        _ => null,
    };

    protected override void LateUpdate()
    {
        if (SecondsLeft is not { } seconds || seconds == _shown) return;
        _shown = seconds;
        GameObject.GetComponentInChildren<Text>()!.Content = Prefix + TimeUtil.ToTimeFormat(seconds);
        if (seconds > 0 || _ended is not { } ended) return;
        _ended = null;
        ended();
    }
}
