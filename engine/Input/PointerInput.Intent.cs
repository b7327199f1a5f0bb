using System.Numerics;

namespace Kestrune.Engine;

/// <summary>On a control that only closes, switches or hands something over: a click too many does no harm there.</summary>
public interface ICostsNothing;

/// <summary>
/// Whether a press was meant for the button that it hits. Nobody means what he has not had the time to see, and who taps on at
/// one spot means the button that first heard him there. All else answers, however often he has tapped before.
/// <code>
/// at 0.0 s he taps        which brings     then he taps at                which is heard
/// 升级                    nothing new      0.1, 0.2, 0.3                  each time
/// 邮件                    its window       0.2, 0.4, on 领取 in it        at 0.4: nobody has seen 领取 at 0.2
/// 邮件                    its window       0.2, 0.4, 0.6, at that spot    not before he pauses, or has gone on for two seconds
/// 刷新, for nothing       a price on it    0.2, 0.4, 0.6                  just so: it is another button now
/// </code>
/// </summary>
public static partial class PointerInput
{
    /// <summary>Nobody answers faster to what he sees.</summary>
    private const float ReactionSeconds = 0.2f;

    /// <summary>How soon and how near a tap must follow the last one to go on with it.</summary>
    private const float PauseSeconds = 0.5f, SpotSize = 24;

    /// <summary>Who taps on for so long has seen what is there by then, and means it.</summary>
    private const float LongestSeries = 2;

    /// <summary>A click that a button has heard, and the last press that went on with it.</summary>
    /// <param name="Button">None once it has become another one.</param>
    private readonly record struct Taps(GameObject? Button, Vector2 At, double First, double Last);

    private static Taps? _taps;

    /// <summary>The button on which the pointer rests, and since when no other one has been there.</summary>
    private static (GameObject? Button, Vector2 At, double Since) _rest;

    /// <summary>Whether a press at this point would be swallowed just now.</summary>
    public static bool Swallows(Vector2 point) => !IsMeant(HitTest(point), point, Time.RealNow);

    /// <summary>What would hear a click at this point.</summary>
    public static GameObject? TargetAt(Vector2 point) => ButtonOf(HitTest(point));

    /// <summary>This part, or what holds it, now does something else than a moment ago, such as taking money for it.</summary>
    public static void Renew(GameObject part)
    {
        if (_taps is { Button: { } button } && Concerns(button)) _taps = _taps.Value with { Button = null };
        // The release that is yet to come would be a click on what it does now.
        if (IsDown && ButtonOf(_pressHit) is { } pressed && Concerns(pressed)) _isSwallowed = true;

        bool Concerns(GameObject it) => IsWithin(part, it) || IsWithin(it, part);
    }

    /// <summary>The next press is waited for, wherever and however soon it comes.</summary>
    public static void ForgetLastClick() => _taps = null;

    private static void ForgetIntent() => (_taps, _rest) = (null, default);

    private static bool IsMeant(GameObject? hit, Vector2 point, double time)
    {
        if (ButtonOf(hit) is not { } button) return true;
        // Within one slow frame nobody can tell which came first, and who leaves wants nothing more here.
        if (Keyboard.WasPressed(Key.Escape)) return false;
        if (_taps is { } taps && GoesOn(taps, point, time))
        {
            if (button == taps.Button) return true;
            bool isHarmless = button.GetComponent<ICostsNothing>() != null;
            if (time - taps.First <= (isHarmless ? PauseSeconds : LongestSeries)) return false;
        }
        return WhenSeen(hit!, point) + ReactionSeconds <= time;
    }

    private static bool GoesOn(Taps taps, Vector2 point, double time) =>
        Vector2.Distance(point, taps.At) < SpotSize && time - taps.Last <= PauseSeconds;

    /// <summary>It may have been shown alone or with its window, or have moved under the pointer.</summary>
    private static double WhenSeen(GameObject hit, Vector2 point)
    {
        int frame = hit.Rect.Graphic!.ShownInFrame;
        for (Transform? at = hit.Transform; at != null; at = at.Parent)
            if (at is RectTransform { Curtain: { } curtain }) frame = Math.Max(frame, curtain.SeenInFrame);
        double shown = Time.WhenSeen(frame);
        return point == _rest.At ? Math.Max(shown, _rest.Since) : shown;
    }

    /// <summary>Who moves the pointer sees where he goes.</summary>
    private static void FollowRest()
    {
        GameObject? button = ButtonOf(Hovered);
        if (Position != _rest.At) _rest = (button, Position, double.NegativeInfinity);
        else if (button != _rest.Button) _rest = (button, Position, _rest.Button == null ? _rest.Since : Time.RealNow);
    }

    /// <summary>Each that follows soon prolongs the series.</summary>
    private static void NotePress()
    {
        if (_taps is { } taps && GoesOn(taps, Position, _time)) _taps = taps with { Last = _time };
    }

    private static void NoteClick()
    {
        if (ButtonOf(_pressHit) is { } button) _taps = new Taps(button, _event.PressPosition, _time, _time);
    }

    private static GameObject? ButtonOf(GameObject? hit) => Handler<IPointerClick>(hit) ?? Handler<IPointerDown>(hit);

    private static bool IsWithin(GameObject part, GameObject whole)
    {
        Transform? at = part.Transform;
        while (at != null && at.GameObject != whole) at = at.Parent;
        return at != null;
    }
}
