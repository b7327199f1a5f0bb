using System.Numerics;

namespace Kestrune.Engine;

/// <summary>On a control that only closes its window or hands something over: a click too many does no harm there.</summary>
public interface ICostsNothing;

/// <summary>
/// Whether a press was meant for what it hits. Nobody means what he has not had the time to see: a window that is not drawn yet,
/// a button that has just come under the pointer. And who clicks on at one spot means what he first clicked there.
/// </summary>
public static partial class PointerInput
{
    /// <summary>Nobody answers faster to what he sees.</summary>
    private const float ReactionSeconds = 0.2f;

    /// <summary>How soon and how near a click must follow the last one to belong to it.</summary>
    private const float EchoSeconds = 0.5f, EchoDistance = 24;

    /// <summary>Who clicks on for so many times as long has seen what is there by then, and means it.</summary>
    private const int LongestSeries = 4;

    /// <summary>Clicks at one spot. All of them are for what the first one hit.</summary>
    /// <param name="Target">Without one, all that lies there has come since.</param>
    /// <param name="Gap">Seconds within which the next one belongs to them.</param>
    /// <param name="IsSwitch">The next one would undo the first.</param>
    private readonly record struct Series(
        GameObject? Target, Vector2 At, double First, double Last, float Gap, bool IsSwitch = false);

    private static Series? _series;

    /// <summary>What a click would hit where the pointer stands, and since when it lies there instead of something else.</summary>
    private static (bool IsHit, GameObject? Target, Vector2 At, double Since) _aim;

    /// <summary>Whether a press at this point would be swallowed just now.</summary>
    public static bool Swallows(Vector2 point) => !IsMeant(HitTest(point), point, Time.RealNow);

    /// <summary>What would hear a click at this point.</summary>
    public static GameObject? TargetAt(Vector2 point) => TargetOf(HitTest(point));

    /// <summary>This part, or what holds it, now does something else than a moment ago, such as taking money for it.</summary>
    public static void Renew(GameObject part)
    {
        if (_series is { Target: { } target } && (IsWithin(part, target) || IsWithin(target, part)))
            _series = _series.Value with { Target = null };
    }

    /// <summary>Another click on this part would undo the last one, and a double click shall not do both.</summary>
    public static void NoteSwitched(GameObject part)
    {
        if (_series is { Target: { } target } && target == part) _series = _series.Value with { IsSwitch = true };
    }

    /// <summary>The next press is waited for, wherever and however soon it comes.</summary>
    public static void ForgetLastClick() => _series = null;

    private static void ForgetIntent() => (_series, _aim) = (null, default);

    private static bool IsMeant(GameObject? hit, Vector2 point, double time)
    {
        if (hit == null) return true;
        // Within one slow frame nobody can tell which came first, and who leaves wants nothing more here.
        if (Keyboard.WasPressed(Key.Escape)) return false;
        return Math.Max(WhenSeen(hit), WhenAimed(hit, point, time)) + ReactionSeconds <= time && !IsEcho(hit, point, time);
    }

    private static double WhenSeen(GameObject hit)
    {
        int frame = hit.Rect.Graphic!.ShownInFrame;
        for (Transform? at = hit.Transform; at != null; at = at.Parent)
            if (at is RectTransform { Curtain: { } curtain }) frame = Math.Max(frame, curtain.SeenInFrame);
        return Time.WhenSeen(frame);
    }

    /// <summary>
    /// A button may also move into the place of another, or be uncovered there. Who moves the pointer sees where he goes, and who
    /// clicks on means the button that a wait has covered for a moment.
    /// </summary>
    private static double WhenAimed(GameObject hit, Vector2 point, double time)
    {
        GameObject? target = TargetOf(hit);
        bool clicksOn = _series is { Target: { } clicked } clicks && clicked == target
            && Vector2.Distance(point, clicks.At) < EchoDistance && time - clicks.Last <= clicks.Gap;
        if (clicksOn || point != _aim.At) return double.NegativeInfinity;
        return _aim.IsHit && _aim.Target != target ? Time.RealNow : _aim.Since;
    }

    private static void FollowAim()
    {
        GameObject? target = TargetOf(Hovered);
        double since = Position != _aim.At ? double.NegativeInfinity
            : target == _aim.Target ? _aim.Since
            : _aim.IsHit ? Time.RealNow : double.NegativeInfinity;
        _aim = (Hovered != null, target, Position, since);
    }

    private static bool IsEcho(GameObject hit, Vector2 point, double time)
    {
        if (_series is not { } clicks || Vector2.Distance(point, clicks.At) >= EchoDistance) return false;
        GameObject? target = TargetOf(hit);
        if (clicks.Target.Exists() && clicks.Target == target) return clicks.IsSwitch && time - clicks.First <= clicks.Gap;
        bool isHarmless = target?.GetComponent<ICostsNothing>() != null;
        return time - (isHarmless ? clicks.First : clicks.Last) <= clicks.Gap && time - clicks.First <= LongestSeries * clicks.Gap;
    }

    private static void NoteClick() => Begin(TargetOf(_pressHit), _event.PressPosition);

    /// <summary>Each that follows soon prolongs the series.</summary>
    private static void NoteSwallowed(GameObject hit)
    {
        if (IsEcho(hit, Position, _time)) _series = _series!.Value with { Last = _time };
        else Begin(null, Position);
    }

    /// <summary>A click that nothing has heard may be tried again soon, if not as soon as the second half of a double click.</summary>
    private static void Begin(GameObject? target, Vector2 at) =>
        _series = new Series(target, at, _time, _time, target == null ? DoubleClickTime : EchoSeconds);

    private static GameObject? TargetOf(GameObject? hit) => Handler<IPointerClick>(hit) ?? Handler<IPointerDown>(hit);

    private static bool IsWithin(GameObject part, GameObject whole)
    {
        Transform? at = part.Transform;
        while (at != null && at.GameObject != whole) at = at.Parent;
        return at != null;
    }
}
