using System.Numerics;

namespace Kestrune.Engine;

/// <summary>On a button, or around some, that hear sooner than others who taps on at one spot.</summary>
public interface IHearsTapsOn
{
    /// <summary>For so many seconds he still means the button before; none where this one is like any other.</summary>
    float? SecondsUntilMeant(GameObject button);
}

/// <summary>On rewards that move up under the finger as they are claimed: who taps on means each.</summary>
public sealed class OneByOne : Component, IHearsTapsOn
{
    public float? SecondsUntilMeant(GameObject button) => 0;
}

/// <summary>Inside a button that is paid for.</summary>
public interface IPrice;

/// <summary>
/// Whether a press was meant for the button that it hits. It must keep two rules:
/// <para>1. It counts for what was to be seen at that very point a fifth of a second before, since nobody answers faster. If that was
/// the same button, doing the same, it is heard, wherever the pointer came from; if a window, another row or nothing, it is not.
/// Who holds on may still hold what he sees by then.</para>
/// <para>2. Who taps on at one spot means the button that first heard him there. Another one hears him after a pause, or when he
/// has tapped at it for two seconds; only what <see cref="IHearsTapsOn"/> does so sooner, as rewards that move up, or a result
/// that he sends away.</para>
/// <code>
/// at 0.0 s he taps        which brings     then he taps at                which is heard
/// 升级                    nothing new      0.1, 0.2, 0.3                  each time
/// 邮件                    its window       0.2, 0.4, on 领取 in it        at 0.4: nobody has seen 领取 at 0.2
/// 邮件                    its window       0.2, 0.4, 0.6, at that spot    not before he pauses, or has gone on for two seconds
/// 刷新, for nothing       a price on it    0.2, 0.4, 0.6                  just so: it is another button now
/// 领取                    the next row     0.2, 0.4, 0.6                  at 0.4 and 0.6
/// 一键升级                its result       0.2, 0.4, 0.8, beside it       at 0.8: he can have read it
/// a switch                its other side   0.2, 0.4                       at 0.4: a double click throws it once
/// </code>
/// </summary>
public static partial class PointerInput
{
    private const float ReactionSeconds = 0.2f, LongestSeries = 2;

    /// <summary>
    /// How soon and how near a tap must follow the last one to go on with it. No hand keeps time, and where it would cost something
    /// one long pause among short ones must not count.
    /// </summary>
    private const float PauseSeconds = 0.5f, PauseBeforePaying = 0.7f, SpotSize = 24;

    /// <summary>Taps at one spot.</summary>
    /// <param name="Button">The one that heard the first of them; none once it has become another one.</param>
    /// <param name="Alone">When he last tapped there without hitting another one.</param>
    private readonly record struct Series(GameObject? Button, Vector2 At, double Alone, double Last);

    private static Series? _series;

    /// <summary>The switch that the last click threw.</summary>
    private static (GameObject? Button, double At) _thrown;

    /// <summary>Whether a press at this point would be swallowed just now.</summary>
    public static bool Swallows(Vector2 point) => !IsMeant(HitTest(point), point, Time.RealNow);

    /// <summary>What would hear a click at this point.</summary>
    public static GameObject? TargetAt(Vector2 point) => ButtonOf(HitTest(point));

    /// <summary>This window, or the button that has this part, is another one now, such as one that takes money.</summary>
    public static void Renew(GameObject part)
    {
        GameObject whole = ButtonAround(part) ?? part;
        whole.Rect.RenewedAt = Time.RealNow;
        if (_series is { Button: { } button } && IsWithin(button, whole)) _series = _series.Value with { Button = null };
        // The release that is yet to come would be a click on what it does now.
        if (IsDown && ButtonOf(_pressHit) is { } pressed && IsWithin(pressed, whole)) _outcome = Outcome.Nothing;
    }

    /// <summary>
    /// This switch was thrown. The second half of a double click does not throw it back, but who taps on does, or who comes back
    /// from another button.
    /// </summary>
    public static void NoteSwitched(GameObject part) => _thrown = (ButtonAround(part), Time.RealNow);

    /// <summary>The next press is no part of a series, however soon it comes.</summary>
    public static void ForgetLastClick() => _series = null;

    private static void ForgetIntent()
    {
        _series = null;
        _thrown = default;
        Glimpse.ForgetAll();
    }

    private static bool IsMeant(GameObject? hit, Vector2 point, double time)
    {
        if (ButtonOf(hit) is not { } button) return true;
        // Within one slow frame nobody can tell which came first, and who leaves wants nothing more here.
        if (Keyboard.WasPressed(Key.Escape)) return false;
        if (button == _thrown.Button && time - _thrown.At < DoubleClickTime) return false;
        return WasSeen(hit!, point, time - ReactionSeconds) && !IsForAnother(button, point, time);
    }

    private static bool WasSeen(GameObject hit, Vector2 point, double time) =>
        Glimpse.At(time) is { } glimpse && glimpse.From > WhenRenewed(hit) && glimpse.Shows(hit, point);

    private static bool IsForAnother(GameObject button, Vector2 point, double time) =>
        _series is { } series && GoesOn(series, button, point, time) && button != series.Button
        && time - series.Alone <= (button.GetComponentInParent<IHearsTapsOn>()?.SecondsUntilMeant(button) ?? LongestSeries);

    private static bool GoesOn(Series series, GameObject? button, Vector2 point, double time) =>
        Vector2.Distance(point, series.At) < SpotSize
        && time - series.Last <= (button?.GetComponentInChildren<IPrice>() != null ? PauseBeforePaying : PauseSeconds);

    /// <summary>Each that follows soon prolongs the series.</summary>
    private static void NotePress()
    {
        GameObject? button = ButtonOf(_pressHit);
        if (_series is not { } series || !GoesOn(series, button, Position, _time)) return;
        bool isAlone = button == null || button == series.Button;
        _series = series with { Alone = isAlone ? _time : series.Alone, Last = _time };
    }

    /// <summary>
    /// A press that nothing has heard, and that has lasted so long that he can have seen what he holds. A shorter one leaves no
    /// trace: a button that gave way and did nothing would be a riddle.
    /// </summary>
    private static void BeginHold()
    {
        if (Time.RealNow - _pressTime < ReactionSeconds || _dragged != null || Hovered != _pressHit) return;
        if (Handler<IPointerDown>(_pressHit)?.GetComponent<IPointerHold>() is not { WantsHold: true }) return;
        if (!IsMeant(_pressHit, Position, Time.RealNow)) return;
        _outcome = Outcome.Nothing;
        SendPress();
    }

    private static void NoteClick()
    {
        if (ButtonOf(_pressHit) is not { } button || button != ButtonOf(Hovered)) return;
        _series = new Series(button, _event.PressPosition, _time, _time);
        _thrown = default;
    }

    private static GameObject? ButtonOf(GameObject? hit) => Handler<IPointerClick>(hit) ?? Handler<IPointerDown>(hit);

    /// <summary>Whether or not it listens just now.</summary>
    internal static GameObject? ButtonAround(GameObject part) =>
        ((part.GetComponentInParent<IPointerClick>() ?? (object?)part.GetComponentInParent<IPointerDown>()) as Component)?.GameObject;

    private static double WhenRenewed(GameObject part)
    {
        double last = double.NegativeInfinity;
        for (Transform? at = part.Transform; at is RectTransform rect; at = at.Parent) last = Math.Max(last, rect.RenewedAt);
        return last;
    }

    private static bool IsWithin(GameObject part, GameObject whole)
    {
        Transform? at = part.Transform;
        while (at != null && at.GameObject != whole) at = at.Parent;
        return at != null;
    }
}
