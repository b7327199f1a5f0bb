namespace Kestrune.Client;

/// <summary>
/// Counts down in the first text at or below it: to every day's or week's reset, or to an end that the view names.
/// It writes only when the second changes.
/// </summary>
public class CountdownClock : Component
{
    public enum Period { None, Day, Week }

    private const long NothingShown = -1;

    private Func<double?>? _secondsLeft;
    private Action? _ended;
    private long _shown = NothingShown;

    public Period Reset { get; set; }

    public CountdownFormat Format { get; set; }

    /// <summary>Words before the time.</summary>
    public string Prefix { get; set { field = value; _shown = NothingShown; } } = "";

    private double? SecondsLeft => _secondsLeft?.Invoke() ?? Reset switch
    {
        Period.Day => TimeUtil.GetServerRefreshTime(),
        Period.Week => TimeUtil.GetServerWeekEndTime(),
        _ => null,
    };

    /// <param name="serverTime">Seconds, as <see cref="TimeUtil.ServerTime"/>.</param>
    /// <param name="ended">Called once, when the time is up while the clock shows.</param>
    public void RunUntil(double serverTime, Action? ended = null) => Follow(() => Math.Ceiling(serverTime - TimeUtil.ServerTime), ended);

    /// <summary>For an end that may move: the seconds are asked for in every frame. Without any the text stays as it is.</summary>
    public void Follow(Func<double?> secondsLeft, Action? ended = null) =>
        (_secondsLeft, _ended, _shown) = (secondsLeft, ended, NothingShown);

    protected override void LateUpdate()
    {
        if (SecondsLeft is not { } left) return;
        Show((long)Math.Max(0, left));
        if (left > 0 || _ended is not { } ended) return;
        _ended = null;
        ended();
    }

    private void Show(long seconds)
    {
        if (seconds == _shown) return;
        _shown = seconds;
        GameObject.GetComponentInChildren<Text>()!.Write(Prefix, Format.Word(seconds, stackalloc char[TimeUtil.LongestText]));
    }
}
